import { ChangeDetectionStrategy, Component, computed, ElementRef, inject } from '@angular/core';
import { TranslatePipe } from '#core/translation/translate.pipe';
import { SlideDotsComponent } from '#domain/projects/slides/slide-dots.component';
import { SlidesComponent } from '#domain/projects/slides/slides.component';
import { audioOfActivity } from '#domain/tasks/call-log';
import { NvTaskComponent } from '#domain/tasks/task-card/task.component';
import { NvAudioComponent } from '#shared/ui/audio/audio.component';
import { CallLogs, NEW_TASK } from '../state/call-logs';

/** The calls that belong to no task, one to a slide, each with the tasks to link it to. */
@Component({
  selector: 'app-call-logs',
  imports: [NvAudioComponent, NvTaskComponent, SlideDotsComponent, SlidesComponent, TranslatePipe],
  templateUrl: './call-logs.component.html',
  styleUrl: './call-logs.component.scss',
  host: { class: 'nv-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CallLogsComponent {
  protected readonly logs = inject(CallLogs);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly NEW_TASK = NEW_TASK;

  protected readonly items = computed(() =>
    this.logs.calls().map((call) => ({ call, audio: audioOfActivity(call) })),
  );

  /** The recording stops when its slide is left. */
  protected pauseRecordings(): void {
    this.element.querySelectorAll('audio').forEach((player) => player.pause());
  }
}
