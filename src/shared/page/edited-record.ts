import { inject } from '@angular/core';
import { NotificationService } from '#core/feedback/notification.service';
import { type Keeper, partsToSave, type RecordVersions } from '#core/functions/parts-to-save';
import { truncateToDifference } from '#core/functions/texts';

/** How much of each version the question shows: both must fit on a phone. */
const LONGEST_VERSION = 180;

/** What the question calls a part, and a version of it in a few words, such as a total or a name. */
export interface PartInWords {
  title: string;
  text: string;
}

/**
 * A stored record while a form edits it. It decides what is saved when somebody else has saved the same record in the
 * meantime: nobody's work is lost without a question. Create it in an injection context, for each record anew.
 */
export class EditedRecord<Parts extends object> {
  private readonly alerts = inject(NotificationService);
  /** What the form held each time that it was saved. It may be stored even if no reply came. */
  private readonly sent: Parts[] = [];

  /**
   * @param inWords Describes one of the given parts for the question. `others` is the version to tell it from.
   * @param created What the form held when it created the record, if no reply came to that.
   */
  constructor(
    private readonly inWords: (part: keyof Parts, parts: Parts, others: Parts) => PartInWords,
    created?: Parts,
  ) {
    if (created) this.sent.push(created);
  }

  /**
   * The parts to save. Call it before `send`, whose loader would cover the question. Resolves with nothing if the user
   * closes that: then nothing must be sent.
   */
  async partsToSave(versions: Omit<RecordVersions<Parts>, 'sent'>): Promise<Parts | undefined> {
    const parts = await partsToSave({ ...versions, sent: this.sent }, (part) =>
      this.askWhoseToKeep(part, versions),
    );
    if (parts) this.sent.push(versions.entered);
    return parts;
  }

  private askWhoseToKeep(
    part: keyof Parts,
    { entered, now }: Pick<RecordVersions<Parts>, 'entered' | 'now'>,
  ): Promise<Keeper | undefined> {
    const [mine, theirs] = [this.inWords(part, entered, now), this.inWords(part, now, entered)];
    const brief = ({ text }: PartInWords, other: PartInWords) =>
      truncateToDifference(text, other.text, LONGEST_VERSION) || '–';
    return this.alerts.choose(
      {
        header: mine.title,
        subHeader: 'Somebody else has changed this, too. Which version is to be saved?',
        message: `Theirs: ${brief(theirs, mine)}\nMine: ${brief(mine, theirs)}`,
      },
      { theirs: 'Theirs', mine: 'Mine' },
    );
  }
}
