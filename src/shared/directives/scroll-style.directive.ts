import { Directive } from '@angular/core';

/** Gives a scrolling content slim scroll bars. */
@Directive({ selector: '[appNvScrollStyle]', host: { class: 'nv-slim-scrollbar' } })
export class NvScrollStyleDirective {}
