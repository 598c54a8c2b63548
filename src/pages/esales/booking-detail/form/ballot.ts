import { CustomFieldType } from '#core/constants/form-codes';
import type { FieldSetting } from '#core/models/field-setting';
import type { Id } from '#core/models/id';
import type { Translate } from '#core/models/translate';
import { FieldRecord } from '#domain/booking-ui/input/field-record';

/** A ballot, as a search result or a stored booking names it. */
export interface NamedBallot {
  BallotNumber?: string | null;
  BallotDetailId?: Id | null;
}

/** The ballot from which the booking comes, in a project that asks for one. */
export class BookingBallot {
  /** Shows the ballot's number; a tap on it opens the search. */
  readonly ballotField: FieldSetting;
  readonly ballotFieldBinding = new FieldRecord({ BallotNumber: '', BallotDetailId: '' });

  constructor(
    readonly enableBallot: boolean,
    translate: Translate,
  ) {
    this.ballotField = {
      FieldName: 'BallotNumber',
      Label: translate('lbl_BallotNumber'),
      Required: true,
      Type: CustomFieldType.SelectOnlyField,
      ReadOnly: true,
      DisplayOrder: 0,
    };
  }

  /** The chosen ballot; its id is empty while there is none. */
  get chosen(): NamedBallot {
    return this.ballotFieldBinding.values();
  }

  choose({ BallotNumber, BallotDetailId }: NamedBallot): void {
    this.ballotFieldBinding.replace({
      BallotNumber: BallotNumber ?? '',
      BallotDetailId: BallotDetailId ?? '',
    });
  }

  requestValues(): Pick<NamedBallot, 'BallotDetailId'> {
    return this.enableBallot ? { BallotDetailId: this.chosen.BallotDetailId } : {};
  }
}
