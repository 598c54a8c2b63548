import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { MenuOption } from '#core/models/menu-option';
import { Viewport } from '#core/platform/viewport';
import { MenuService } from '#shared/services/menu.service';
import { NvEllipsisMenuComponent } from './ellipsis-menu.component';

describe('NvEllipsisMenuComponent', () => {
  const mail: MenuOption = { value: 1, text: 'E-mail', icon: 'mail-o' };
  const edit: MenuOption = { value: 9, text: 'Edit' };

  it.each([
    ['a phone', false, [mail, edit], 1, [mail, edit]],
    ['a wide screen', true, [mail, edit], 2, [edit]],
    ['a wide screen with icons only', true, [mail], 1, undefined],
  ])('on %s', async (_, isDesktop, data, buttonCount, inMenu) => {
    const open = vi.fn().mockResolvedValue(edit);
    TestBed.configureTestingModule({
      providers: [
        { provide: Viewport, useValue: { isDesktop: signal(isDesktop) } },
        { provide: MenuService, useValue: { open } },
      ],
    });
    const fixture = TestBed.createComponent(NvEllipsisMenuComponent);
    fixture.componentRef.setInput('data', data);
    fixture.componentRef.setInput('iconMenu', true);
    await fixture.whenStable();
    const told: MenuOption[] = [];
    fixture.componentInstance.changed.subscribe((option) => told.push(option));

    const buttons = (fixture.nativeElement as HTMLElement).querySelectorAll('button');
    expect(buttons).toHaveLength(buttonCount);
    [...buttons].at(-1)?.click();
    await fixture.whenStable();
    await Promise.resolve();
    expect(open.mock.calls[0]?.[1]).toEqual(inMenu && { data: inMenu });
    expect(told).toEqual([inMenu ? edit : mail]);
  });
});
