import type { Page } from '@playwright/test';

/** What the app asked a plug-in to do. */
export interface PluginCall {
  plugin: string;
  method: string;
  options?: unknown;
}

type Options = Record<string, string> | undefined;
type Answer = (options: Options) => unknown;
/** Answers by plug-in and method; null for a plug-in that the phone lacks. */
export type PhoneAnswers = Record<string, Record<string, Answer> | null>;

const done: Answer = () => ({});
const always =
  (reply: object): Answer =>
  () =>
    reply;
const fileAt: Answer = (options) => ({ uri: `file:///phone/${options?.['path']}` });

/** A phone on which everything works and the user allows everything. */
const goodPhone: PhoneAnswers = {
  App: { exitApp: done },
  AppLauncher: { openUrl: always({ completed: true }) },
  Browser: { open: done },
  Camera: {
    getPhoto: always({
      path: 'file:///phone/photo.jpeg',
      webPath: '/_capacitor_file_/phone/photo.jpeg',
      format: 'jpeg',
    }),
    checkPermissions: always({ camera: 'granted', photos: 'granted' }),
  },
  // A download ends when the test emits `downloadCompleted` or `downloadFailed` with its id.
  CapacitorDownloader: { download: done },
  CapacitorHttp: { get: always({ status: 200, data: {}, headers: {}, url: '' }) },
  Clipboard: { write: done },
  Contacts: {
    checkPermissions: always({ contacts: 'granted' }),
    requestPermissions: always({ contacts: 'granted' }),
    getContacts: always({ contacts: [] }),
    createContact: always({ contactId: '1' }),
  },
  Device: { getId: always({ identifier: 'simulated-phone' }) },
  FileTransfer: { downloadFile: (options) => ({ path: options?.['path'] }) },
  FileViewer: { openDocumentFromLocalPath: done },
  Filesystem: {
    stat: always({ type: 'directory' }),
    mkdir: done,
    deleteFile: done,
    requestPermissions: always({ publicStorage: 'granted' }),
    getUri: fileAt,
    writeFile: fileAt,
  },
  FirebaseCrashlytics: {
    setEnabled: done,
    didCrashOnPreviousExecution: always({ crashed: false }),
  },
  FirebaseMessaging: {
    requestPermissions: always({ receive: 'granted' }),
    getToken: always({ token: 'simulated-token' }),
  },
  Haptics: { vibrate: done },
  Keyboard: { setResizeMode: done },
  Media: {
    getAlbums: always({ albums: [{ name: 'Norvale', identifier: 'album-1' }] }),
    createAlbum: done,
    savePhoto: done,
    saveVideo: done,
  },
  Mute: { isMuted: always({ value: false }) },
  Network: { getStatus: always({ connected: true, connectionType: 'wifi' }) },
  ScreenOrientation: { lock: done, unlock: done },
  Share: { share: always({ activityType: '' }) },
  SplashScreen: { hide: done },
  StatusBar: { setOverlaysWebView: done, setBackgroundColor: done, setStyle: done },
};

const refuse: Answer = () => {
  throw new Error('not implemented');
};
/** What the plug-ins offer on the other system only. */
const refused: Record<'android' | 'ios', PhoneAnswers> = {
  android: { Keyboard: { setResizeMode: refuse } },
  ios: { App: { exitApp: refuse } },
};

/** A simulated phone around the page: it takes the place of the native shell and its plug-ins. */
export class Phone {
  /** All calls of the app so far, in order. */
  readonly calls: PluginCall[] = [];

  private constructor(private readonly page: Page) {}

  /** Puts the page into a phone; to be called before the app opens. `answers` replace those of a good phone. */
  static async around(
    page: Page,
    platform: 'android' | 'ios',
    answers: PhoneAnswers = {},
  ): Promise<Phone> {
    const phone = new Phone(page);
    const present = Object.entries(goodPhone).filter(([plugin]) => answers[plugin] !== null);
    const methods = present.map(([plugin, good]) => {
      return [plugin, { ...good, ...refused[platform][plugin], ...answers[plugin] }] as const;
    });
    const table = Object.fromEntries(methods);
    await page.exposeFunction('askPhone', ({ plugin, method, options }: PluginCall) => {
      phone.calls.push({ plugin, method, options });
      return table[plugin]?.[method]?.(options as Options);
    });
    const headers = methods.map(([name, known]) => ({ name, methods: Object.keys(known) }));
    await page.addInitScript(install, { platform, headers });
    return phone;
  }

  /** The options of each call of one method. */
  askedFor(plugin: string, method: string): unknown[] {
    return this.calls
      .filter((call) => call.plugin === plugin && call.method === method)
      .map(({ options }) => options);
  }

  /** Emits an event of a plug-in, such as `Network`, `networkStatusChange`, as soon as the app listens to it. */
  async tell(plugin: string, eventName: string, event: object = {}): Promise<void> {
    const told: PluginEvent = { plugin, eventName, event };
    await this.page.waitForFunction(
      (detail) => !dispatchEvent(new CustomEvent('phone', { detail, cancelable: true })),
      told,
    );
  }

  /** Presses the back key. */
  async pressBack(): Promise<void> {
    await this.page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  }
}

interface PluginEvent {
  plugin: string;
  eventName: string;
  event: unknown;
}

interface Shell {
  platform: string;
  headers: { name: string; methods: string[] }[];
}

/** Runs in the page, before the app: the part of the native bridge that the plug-ins use. */
function install({ platform, headers }: Shell): void {
  const { askPhone } = window as unknown as { askPhone: (call: PluginCall) => Promise<unknown> };
  const listeners = new Map<string, (event: unknown) => void>();
  let heard = 0;
  const listen = (
    plugin: string,
    options: { eventName: string },
    tell: (event: unknown) => void,
  ) => {
    const id = `${plugin} ${options.eventName} ${++heard}`;
    listeners.set(id, tell);
    return id;
  };
  const promised = (name: string) => ({ name, rtype: 'promise' });

  addEventListener('phone', (message) => {
    const { plugin, eventName, event } = (message as CustomEvent<PluginEvent>).detail;
    for (const [id, tell] of listeners) {
      if (!id.startsWith(`${plugin} ${eventName} `)) continue;
      message.preventDefault(); // somebody has heard it
      tell(event);
    }
  });
  Object.assign(window, {
    // The plug-ins detect the kind of phone by these.
    ...(platform === 'android'
      ? { androidBridge: {} }
      : { webkit: { messageHandlers: { bridge: {} } } }),
    Capacitor: {
      isNativePlatform: () => true,
      convertFileSrc: (path: string) => path.replace('file://', '/_capacitor_file_'),
      PluginHeaders: headers.map(({ name, methods }) => ({
        name,
        methods: [
          ...methods.map(promised),
          promised('removeListener'),
          { name: 'addListener', rtype: 'callback' },
        ],
      })),
      nativePromise: (plugin: string, method: string, options: { callbackId?: string }) => {
        if (method !== 'removeListener') return askPhone({ plugin, method, options });
        listeners.delete(options.callbackId ?? '');
        return Promise.resolve();
      },
      nativeCallback: (
        plugin: string,
        _method: string,
        options: { eventName: string },
        tell: (event: unknown) => void,
      ) => Promise.resolve(listen(plugin, options, tell)),
    },
  });
}
