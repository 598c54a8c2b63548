import {
  DefaultUrlSerializer,
  PRIMARY_OUTLET,
  type UrlSegmentGroup,
  type UrlTree,
} from '@angular/router';

/** Treats an address that the router can't parse, such as "/%" or "/a(b:c)", as that of the first screen. */
export class ForgivingUrlSerializer extends DefaultUrlSerializer {
  override parse(url: string): UrlTree {
    try {
      const tree = super.parse(url);
      if (!namesOutlet(tree.root)) return tree;
    } catch {
      // Half an encoded letter, or a bracket that never closes.
    }
    return super.parse('/');
  }
}

/** Brackets in an address name further router outlets, and the app has none. */
function namesOutlet({ children }: UrlSegmentGroup): boolean {
  return Object.entries(children).some(
    ([outlet, group]) => outlet !== PRIMARY_OUTLET || namesOutlet(group),
  );
}
