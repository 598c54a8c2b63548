import { compareCodes } from './gallery';

/** What determines a document's place in a list. */
export interface OrderedFile {
  Title?: string | null;
  IsFeature?: boolean;
  OrderNo?: number;
}

/** Documents as lists show them: the featured ones as they came, then the others by number and by first letter. */
export function inFileOrder<T extends OrderedFile>(files: readonly T[]): T[] {
  const others = files
    .filter((file) => !file.IsFeature)
    .sort((a, b) => (a.OrderNo ?? 0) - (b.OrderNo ?? 0) || compareCodes(initial(a), initial(b)));
  return [...files.filter((file) => file.IsFeature), ...others];
}

function initial({ Title }: OrderedFile): string {
  return (Title ?? '').trim().charAt(0).toLowerCase();
}
