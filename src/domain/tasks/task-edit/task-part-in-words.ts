import { inject } from '@angular/core';
import { TaskType } from '#core/constants/task-codes';
import { formatDateAs } from '#core/functions/dates';
import { GlobalService } from '#core/state/global.service';
import { TranslationService } from '#core/translation/translation.service';
import type { PartInWords } from '#shared/page/edited-record';
import type { TaskParts } from '../task-forms';
import { readTaskTime } from '../task-times';

/** Returns what describes a part of a task when two people have changed it. Call it in an injection context. */
export function taskPartInWords(): (part: keyof TaskParts, task: TaskParts) => PartInWords {
  const globals = inject(GlobalService);
  const { translate } = inject(TranslationService);
  return (part, task) => {
    switch (part) {
      case 'Type':
        return { title: translate('lbl_ActivityType'), text: globals.getTaskName(task.Type) };
      case 'schedule':
        return { title: translate('txt_Date'), text: scheduleText(task) };
      case 'Title':
        return { title: translate('lbl_TaskTitle'), text: task.Title };
      default:
        return { title: translate('lbl_Remarks'), text: task.Details };
    }
  };
}

function scheduleText({ Type, schedule: { Date, StartTime, EndTime } }: TaskParts): string {
  const times = (Type === TaskType.Appointment ? [StartTime, EndTime] : [StartTime])
    .map(readTaskTime)
    .flatMap((time) => (time ? formatDateAs(time, 'h:mm a') : []));
  return [Date, times.join(' – ')].join(', ');
}
