/** An organisation that the user belongs to. */
export interface OrgOption {
  /** The code to sign in with. */
  Key: string;
  /** The name to show. */
  Value: string;
}
