import { Pipe, type PipeTransform } from '@angular/core';
import { truncate } from '#core/functions/texts';

/** Cuts a long text: `{{ name | truncate: 21 }}` shows 18 characters and "...". */
@Pipe({ name: 'truncate' })
export class TruncatePipe implements PipeTransform {
  transform(text: string | null | undefined, limit: number): string | null | undefined {
    return text && truncate(text, limit);
  }
}
