/** A tab that leads to a section of a long screen. */
export interface AnchorButton {
  /** Id of the element that starts the section. */
  elementId: string;
  text: string;
  /** Shown in brackets when it isn't 0. */
  count?: number;
  selected?: boolean;
}
