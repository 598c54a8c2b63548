import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { FormMode } from '#core/constants/form-codes';
import { InfoMessageType } from '#core/constants/layout';
import type { DocumentSlot } from '#core/models/document-slot';
import type { MenuOption } from '#core/models/menu-option';
import { Viewport } from '#core/platform/viewport';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { TranslationService } from '#core/translation/translation.service';
import { NvEllipsisMenuComponent } from '#shared/ui/ellipsis-menu/ellipsis-menu.component';
import { InfoMessageComponent } from '#shared/ui/info-message/info-message.component';
import { type DocumentSlotRemoval, type DocumentSlotUpload, isOn } from '../slots';
import { FilePicker } from './file-picker';
import { iconOfType, SlotAction, slotActions } from './slot-menu';

/**
 * The card of one document slot. It emits the user's actions; its host sends the request and passes in the new slot.
 */
@Component({
  selector: 'app-nv-upload-file',
  imports: [InfoMessageComponent, NvEllipsisMenuComponent, TranslatePipe],
  templateUrl: './upload-file.component.html',
  styleUrl: './upload-file.component.scss',
  host: { role: 'group', '[attr.aria-label]': 'fileConfig().Title' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvUploadFileComponent {
  private readonly translation = inject(TranslationService);
  private readonly viewport = inject(Viewport);
  private readonly card = inject(DestroyRef);
  protected readonly picker = inject(FilePicker);

  readonly fileConfig = input.required<DocumentSlot>();
  readonly screenMode = input<FormMode>(FormMode.Create);
  /** On a wide screen, an empty slot of a view says what it waits for. */
  readonly desktop = input(false, { transform: booleanAttribute });
  /** A stored document has a menu. */
  readonly showOptions = input(true, { transform: booleanAttribute });

  /** A file was chosen, or a picture taken. */
  readonly onUpload = output<DocumentSlotUpload>();
  readonly onOpenDoc = output<DocumentSlot>();
  readonly onGenerateBookingDoc = output<DocumentSlot>();
  readonly onSigningDocument = output<DocumentSlot>();
  readonly onManageVersion = output<DocumentSlot>();
  readonly onRemoveDoc = output<DocumentSlotRemoval>();

  private readonly chooser = viewChild.required<ElementRef<HTMLInputElement>>('chooser');
  private readonly actions = computed(() => slotActions(this.fileConfig(), this.screenMode()));

  protected readonly InfoMessageType = InfoMessageType;
  protected readonly isView = computed(() => this.screenMode() === FormMode.View);
  protected readonly isWide = computed(() => this.desktop() && this.viewport.isDesktop());
  protected readonly canUpload = computed(() => isOn(this.fileConfig().AllowUpload));
  protected readonly canGenerate = computed(() => isOn(this.fileConfig().AllowGenerate));
  protected readonly icon = computed(() => iconOfType(this.fileConfig().DocType));
  protected readonly title = computed(() => {
    const { Title, Required, RequiredInfo } = this.fileConfig();
    return Required || RequiredInfo ? `${Title} *` : Title;
  });
  protected readonly origin = computed(() => {
    const { SubTitle, Date } = this.fileConfig();
    return [SubTitle, Date].filter(Boolean).join(' - ');
  });
  /** The address of a picture that the browser couldn't draw. */
  protected readonly brokenUrl = signal<string | undefined>(undefined);
  /** None for a file that isn't a picture: that shows an icon instead. */
  protected readonly picture = computed(() => {
    const { Url } = this.fileConfig();
    return this.icon() === 'owicon-photo' && Url !== this.brokenUrl() ? Url : undefined;
  });
  protected readonly menu = computed(() =>
    this.actions().map((key, value) => ({ value, text: this.translation.translate(key) })),
  );

  protected pick(): void {
    this.picker.start(this.chooser().nativeElement, (picture) => this.report(picture));
  }

  protected report(file: File | undefined): void {
    if (file && !this.card.destroyed)
      this.onUpload.emit({ fileId: this.fileConfig().Id ?? '', file });
  }

  protected act({ value }: MenuOption): void {
    const slot = this.fileConfig();
    switch (this.actions()[value]) {
      case SlotAction.Sign:
        return this.onSigningDocument.emit(slot);
      case SlotAction.Generate:
        return this.onGenerateBookingDoc.emit(slot);
      case SlotAction.Replace:
        return this.pick();
      case SlotAction.Versions:
        return this.onManageVersion.emit(slot);
      case SlotAction.Remove:
        return this.onRemoveDoc.emit({
          fileId: slot.Id ?? '',
          defaultDocId: slot.DefaultDocId ?? '',
        });
    }
  }
}
