import { spawn } from 'node:child_process';
import { expect } from '@playwright/test';
import { freePort } from '../../tools/demo-organisation.mjs';
import type { WebKitPage } from './webkit-page';

/** A page in Debian's WebKit, which speaks the WebDriver protocol. */
export class DebianWebKit implements WebKitPage {
  private constructor(
    /** The address of its WebDriver session. */
    private readonly session: string,
    /** Ends the browser. */
    readonly close: () => void,
  ) {}

  /** Starts the browser on a screen of its own, with a window of about a phone's size. */
  static async open(): Promise<DebianWebKit> {
    const port = await freePort();
    const screen = ['--auto-servernum', '--server-args=-screen 0 1280x1024x24'];
    const driver = spawn('xvfb-run', [...screen, 'WebKitWebDriver', `--port=${port}`], {
      detached: true, // makes it a process group, which ends as a whole
      stdio: 'ignore',
    });
    const close = () => {
      process.off('exit', close);
      process.kill(-driver.pid!);
    };
    process.on('exit', close);
    const address = `http://127.0.0.1:${port}`;
    await expect(() => call('GET', `${address}/status`)).toPass();
    const { sessionId } = await call<{ sessionId: string }>('POST', `${address}/session`, {
      capabilities: {},
    });
    const page = new DebianWebKit(`${address}/session/${sessionId}`, close);
    await page.command('window/rect', { width: 390, height: 844 });
    return page;
  }

  readonly mouse = {
    click: (x: number, y: number) =>
      this.act({
        type: 'pointer',
        id: 'mouse',
        actions: [
          { type: 'pointerMove', duration: 0, x, y },
          { type: 'pointerDown', button: 0 },
          { type: 'pointerUp', button: 0 },
        ],
      }),
  };

  readonly keyboard = {
    type: (text: string) => {
      const actions = [...text].flatMap((value) => [
        { type: 'keyDown', value },
        { type: 'keyUp', value },
      ]);
      return this.act({ type: 'key', id: 'keyboard', actions });
    },
  };

  async goto(url: string): Promise<void> {
    await this.command('url', { url });
  }

  async goBack(): Promise<void> {
    await this.command('back');
  }

  evaluate<R, A>(run: (value: A) => R, value: A): Promise<R> {
    const script = `return (${run.toString()})(arguments[0])`;
    return this.command('execute/sync', { script, args: [value] });
  }

  async addresses(): Promise<string[]> {
    const own = await call<string>('GET', `${this.session}/window`);
    const found: string[] = [];
    for (const handle of await call<string[]>('GET', `${this.session}/window/handles`)) {
      await this.command('window', { handle });
      found.push(await call('GET', `${this.session}/url`));
    }
    await this.command('window', { handle: own });
    return found;
  }

  private async act(source: object): Promise<void> {
    await this.command('actions', { actions: [source] });
  }

  private command<T>(name: string, body: object = {}): Promise<T> {
    return call('POST', `${this.session}/${name}`, body);
  }
}

async function call<T>(method: string, address: string, body?: object): Promise<T> {
  const reply = await fetch(address, { method, body: body && JSON.stringify(body) });
  const { value } = (await reply.json()) as { value: T };
  if (!reply.ok) throw new Error(`${address}: ${JSON.stringify(value)}`);
  return value;
}
