/** The service sends the same id sometimes as a number and sometimes as text; compare with `sameId`. */
export type Id = string | number;
