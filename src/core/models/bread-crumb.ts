/** An open page in the breadcrumbs; hidden entries stand for pages without a title. */
export interface BreadCrumb {
  name: string;
  id: string;
  hide: boolean;
}
