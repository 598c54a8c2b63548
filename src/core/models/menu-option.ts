/** An entry of a menu beside a tapped icon. */
export interface MenuOption<T = number> {
  value: T;
  text: string;
  /** Name of an icon of the icon font, without its prefix. */
  icon?: string;
  disable?: boolean;
}
