import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslationService } from './translation.service';

/** The text of a translation key in the user's language. */
@Pipe({
  name: 'translate',
  pure: false, // the key stays the same when the language changes
})
export class TranslatePipe implements PipeTransform {
  private readonly translation = inject(TranslationService);

  transform(key: string): string {
    return this.translation.translate(key);
  }
}
