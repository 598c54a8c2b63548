import { randomUUID } from 'node:crypto';
import type { SentFile } from '../contract/kinds';

/** Types that a browser may show on the spot; anything else is a download. */
const SHOWN: Record<string, string> = {
  'image/png': 'png',
  'image/jpeg': 'jpg',
  'image/gif': 'gif',
  'image/webp': 'webp',
  'application/pdf': 'pdf',
};

/** Files that users sent, kept in memory and given back byte for byte. */
export class Uploads {
  private readonly files = new Map<string, SentFile>();

  /** Keeps a file and returns its address, which nobody can guess: the file may be an identity card. */
  keep(file: SentFile): string {
    const ending = SHOWN[file.type] ?? 'bin';
    const id = randomUUID();
    this.files.set(id, {
      ...file,
      type: SHOWN[file.type] ? file.type : 'application/octet-stream',
    });
    return `/media/upload/${id}.${ending}`;
  }

  /** The file behind the last part of its address, whatever its ending. */
  find(name: string): SentFile | undefined {
    return this.files.get(name.replace(/\.\w+$/, ''));
  }
}
