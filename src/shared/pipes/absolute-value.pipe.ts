import { Pipe, type PipeTransform } from '@angular/core';

/** A number without its sign; 0 for anything but a number. */
@Pipe({ name: 'absoluteValue' })
export class AbsoluteValuePipe implements PipeTransform {
  transform(value: unknown): number {
    return Math.abs(Number(value)) || 0;
  }
}
