import * as amounts from '#core/functions/amounts';
import * as colours from '#core/functions/colours';
import * as comparators from '#core/functions/comparators';
import * as bindings from '#core/functions/custom-form/bindings';
import * as checks from '#core/functions/custom-form/checks';
import * as payload from '#core/functions/custom-form/payload';
import * as dates from '#core/functions/dates';
import { type GalleryData, galleryOf, groupFiles } from '#core/functions/gallery';
import * as ids from '#core/functions/ids';
import * as lists from '#core/functions/lists';
import { delay } from '#core/functions/promises';
import * as routes from '#core/functions/routes';
import * as texts from '#core/functions/texts';
import * as validation from '#core/functions/validation';
import type { ProjectMedia } from '#core/models/project-media';

/** Operations that depend only on their arguments; the plain functions have the details. */
export class PlainOperations {
  readonly emailRegEx = validation.emailRegEx;
  readonly phoneRegEx = validation.phoneRegEx;
  readonly validateEmail = validation.isEmail;
  readonly validatePhone = validation.isPhone;

  readonly roundToDecimals = amounts.roundTo;

  readonly convertDateToString = dates.formatDayAndTime;
  readonly convertDateToStringFormat = dates.formatDateAs;
  readonly convertDateUsingFormat = dates.readDay;
  readonly getFormattedDate = dates.readDayAndTime;
  readonly getMinutesBetweenDates = dates.minutesBetween;

  readonly OrdinalNumber = texts.ordinal;
  readonly getCallDirection = texts.callDirection;
  readonly getLanguage = texts.languageOfCode;
  readonly getStringWithoutSpecialChars = texts.lettersAndDigits;
  readonly getExtension = texts.fileExtension;
  readonly getFileNameWithUnit = texts.fileNameOfUnit;
  readonly isLetter = texts.isLetter;
  readonly getGUID = ids.newGuid;
  readonly getParsedGUID = ids.leadingGuid;
  readonly getRandom5DigitNumber = ids.randomFiveDigits;

  readonly secondaryColors = colours.secondaryColors;
  readonly getRandomColor = colours.randomColour;
  readonly getFontColorBasedOnBgColor = colours.textColourOn;

  readonly getClone = lists.deepCopy;
  readonly getModifiedArray = <T>(list: readonly T[]): T[] => [...list];
  readonly getUniqueValues = lists.uniqueBy;
  readonly getIndexArray = lists.indexList;
  readonly getSum = lists.sum;
  readonly convertArrayToString = lists.joined;
  readonly convertArrayToObjects = lists.mergeFirstFields;
  readonly isObjectEmpty = lists.isEmptyRecord;
  readonly filterItems = lists.fieldValue;

  readonly getCustomSortFunction = comparators.byRule;
  readonly getCustomSortFunctionThenByAsc = comparators.byRuleThenText;
  readonly getSortByThenByAsc = comparators.byTexts;
  readonly getSortByThenByDesc = comparators.byTextBackwardsThenText;

  readonly getCategorizeData = groupFiles;
  readonly getFormattedRoute = routes.fillRoute;
  readonly getRouteForHomePage = routes.homeRoute;

  readonly repairFormFieldData = checks.drawableFields;
  readonly validateCustomFormHasValue = checks.hasAnyValue;
  readonly checkFormFilesValid = checks.checkDocuments;
  readonly resetBindingValue = bindings.emptyBindings;
  readonly getValueFromCustomFields = payload.requestValues;
  readonly setFormWithValue = payload.writeUpdate;

  readonly delay = delay;

  /** A project's media in groups, as the gallery shows them; false without a project. */
  getFormatedGalleryData(project: ProjectMedia | null | undefined): GalleryData | false {
    return project ? galleryOf(project) : false;
  }
}
