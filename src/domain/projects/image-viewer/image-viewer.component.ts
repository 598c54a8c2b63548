import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { MediaKind } from '#core/constants/project-codes';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { ProjectService } from '../project.service';
import { PictureDirective } from '../slides/picture.directive';

/** A plan that can be looked at. */
export interface PlanImage {
  ImageUrl?: string | null;
  Name?: string | null;
}

/** A plan in a frame; a tap shows it full screen. */
@Component({
  selector: 'app-nv-image-viewer',
  imports: [PictureDirective],
  template: `
    @if (imageViewer()?.ImageUrl; as address) {
      <button
        type="button"
        class="frame {{ customClass() }}"
        (click)="viewFile(address, imageViewer()?.Name)"
      >
        <img appPicture [src]="address" [alt]="imageViewer()?.Name ?? ''" />
        <i class="badge owicon-fullscreen" aria-hidden="true"></i>
      </button>
    } @else {
      <div class="frame {{ customClass() }}">
        <p>
          <i class="owicon-floorplan" aria-hidden="true"></i>
          Floorplan not available
        </p>
      </div>
    }
  `,
  styleUrl: './image-viewer.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NvImageViewerComponent {
  readonly imageViewer = input<PlanImage | null>();
  /** "no-border" leaves only a line below. */
  readonly customClass = input('');

  private readonly navigator = inject(PageNavigator);
  private readonly projects = inject(ProjectService);

  /** Shows a plan full screen; it can be shared for the selected project. */
  viewFile(url?: string | null, name?: string | null): void {
    if (!url) return;
    const project = this.projects.selectedProject;
    void this.navigator.open(fileViewerLink, {
      files: [{ Title: name ?? '', Url: url, type: MediaKind.IMAGE }],
      options: project && { menuIcon: true, projectName: project.Name, projectId: project.Id },
    });
  }
}
