// @ts-check
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

/** The script files of a build, and what they import. */
export class Chunks {
  /** @param {string} folder */
  constructor(folder) {
    const names = readdirSync(folder).filter((name) => name.endsWith('.js'));
    this.code = new Map(names.map((name) => [name, readFileSync(join(folder, name), 'utf8')]));
  }

  /** The file that the app starts with. */
  get main() {
    return this.find('main', (name) => name.startsWith('main-'));
  }

  /**
   * The file with a page.
   * @param {string} selector of its component
   */
  page(selector) {
    const mark = new RegExp(`\\[\\[.${selector}.\\]\\]`);
    return this.find(selector, (_name, code) => mark.test(code));
  }

  /**
   * The file that exports a service to dynamic imports.
   * @param {string} service
   */
  lazy(service) {
    return this.find(service, (_name, code) => code.includes(`as ${service}}`));
  }

  /**
   * A file with all its static imports.
   * @param {string} name
   */
  withImports(name) {
    const needed = new Set([name]);
    // Iterating a set includes the entries added during the loop.
    for (const each of needed)
      for (const [, imported = ''] of (this.code.get(each) ?? '').matchAll(
        /(?:from|import) ?"\.\/([^"]+)"/g,
      ))
        needed.add(imported);
    return needed;
  }

  /**
   * @param {string} sought
   * @param {(name: string, code: string) => boolean} isMeant
   */
  find(sought, isMeant) {
    const [name] = [...this.code].find(([name, code]) => isMeant(name, code)) ?? [];
    if (name) return name;
    throw new Error(`The build lacks "${sought}". If you renamed it, rename it in tools/, too.`);
  }
}
