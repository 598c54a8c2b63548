import {
  createEnvironmentInjector,
  EnvironmentInjector,
  runInInjectionContext,
} from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { LoadingService } from '#core/feedback/loading.service';
import { delay } from '#core/functions/promises';
import { WidgetState } from './widget-state';

/** A widget on a page that can be closed, with the requests that it has sent. */
function widgetOnPage() {
  TestBed.configureTestingModule({ providers: [{ provide: LoadingService, useValue: {} }] });
  const page = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
  const requests: Subject<string>[] = [];
  const request = () => {
    requests.push(new Subject());
    return requests.at(-1)!;
  };
  const read = (reply: string) => JSON.parse(reply) as number;
  const isEmpty = (data: number) => !data;
  const widget = runInInjectionContext(
    page,
    () => new WidgetState({ wait: 200, request, read, isEmpty }),
  );
  const reply = (index: number, text: string) => {
    requests[index]?.next(text);
    return vi.advanceTimersByTimeAsync(0);
  };
  const state = () => ({ loading: widget.loading(), error: widget.error(), data: widget.data() });
  return { page, widget, requests, reply, state };
}

describe('WidgetState', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('shows only the reply to its newest request, and nothing old until then', async () => {
    const { widget, requests, reply, state } = widgetOnPage();
    expect(state().loading).toBe(true);
    widget.run();
    widget.run();
    await vi.advanceTimersByTimeAsync(199);
    expect(requests).toHaveLength(0);
    await vi.advanceTimersByTimeAsync(1);
    await reply(1, '2');
    await reply(0, '1');
    expect(state()).toEqual({ loading: false, error: false, data: 2 });

    widget.run();
    expect(state()).toEqual({ loading: true, error: false, data: undefined });
    await vi.advanceTimersByTimeAsync(200);
    await reply(2, 'rubbish');
    expect(state()).toEqual({ loading: false, error: true, data: undefined });
  });

  it('keeps its section while it loads again, and leaves it out only when there is nothing', async () => {
    const { widget, reply } = widgetOnPage();
    const shown = [widget.isShown()];
    for (const [index, text] of ['7', 'rubbish', '0', '7'].entries()) {
      widget.run();
      shown.push(widget.isShown());
      await vi.advanceTimersByTimeAsync(200);
      await reply(index, text);
      shown.push(widget.isShown());
    }
    const [loaded, failed, empty] = [true, true, false];
    expect(shown).toEqual([false, false, loaded, true, failed, true, empty, false, loaded]);
  });

  it.each([
    { above: 1000, wait: 1000 },
    { above: 60_000, wait: 3000 },
  ])('waits for widgets above it, but no longer than 3 s: $above ms', async ({ above, wait }) => {
    const { widget, reply, state } = widgetOnPage();
    void widget.load(delay(200 + above));
    await vi.advanceTimersByTimeAsync(200);
    await reply(0, '1');
    await vi.advanceTimersByTimeAsync(wait - 1);
    expect(state().loading).toBe(true);
    await vi.advanceTimersByTimeAsync(1);
    expect(state().data).toBe(1);
  });

  it('cancels its request when the page closes, and posts none that still waited', async () => {
    const { page, widget, requests } = widgetOnPage();
    widget.run();
    await vi.advanceTimersByTimeAsync(200);
    widget.run();
    page.destroy();
    await vi.advanceTimersByTimeAsync(200);
    expect(requests.map(({ observed }) => observed)).toEqual([false]);
  });
});
