/** Gives the text of a translation key, as `translate` of `TranslationService` does. */
export type Translate = (key: string) => string;
