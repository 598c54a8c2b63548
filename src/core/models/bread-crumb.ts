/** An open page in the breadcrumbs; hidden entries are pages without a title. */
export interface BreadCrumb {
  name: string;
  id: string;
  hide: boolean;
}
