import { DOCUMENT, inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { MediaType } from '../../../../core/constants/project-codes';
import { RoutePaths } from '../../../../core/constants/route-paths';
import { UiUtilService } from '../../../../core/utility/ui-util.service';
import { OpenProject } from '../open-project';
import type { MediaSlide } from './media-slides';

/** Stands for all media of the project. */
export const ALL_MEDIA = { type: -1 } as const;

/** Shows a project's media larger. */
@Injectable()
export class MediaViewing {
  private readonly open = inject(OpenProject);
  private readonly router = inject(Router);
  private readonly ui = inject(UiUtilService);
  private readonly page = inject(DOCUMENT);

  /** Opens a slide: the gallery or the viewer, or for a tour its own page. */
  opengallery(slide: MediaSlide | typeof ALL_MEDIA): void {
    this.open.report('PROJECTGALLERY');
    if (slide.type === MediaType.T360) this.openTour(slide.path);
    else if (slide.type === ALL_MEDIA.type || this.isPhonePicture(slide)) this.openGalleryPage();
    else this.openViewer(slide.path);
  }

  private isPhonePicture({ type }: MediaSlide): boolean {
    return type === MediaType.Image && !this.ui.isDesktop();
  }

  private openGalleryPage(): void {
    void this.router.navigate([RoutePaths.GALLERY], {
      state: { ...this.open.selectedProject() },
    });
  }

  private openViewer(path: string): void {
    const project = this.open.selectedProject();
    const gallery = this.ui.getFormatedGalleryData(project);
    if (!project || !gallery) return;
    void this.ui.viewFile(gallery.collectiveFiles, {
      menuIcon: true,
      index: gallery.collectiveFiles.findIndex(({ Url }) => Url === path),
      projectName: project.Name,
      projectId: project.Id,
      categorizedData: gallery.categorizedData,
    });
  }

  /** The address comes from whoever filled in the project: it may be a web page and nothing else. */
  private openTour(path: string): void {
    const link = this.page.createElement('a');
    link.href = path;
    if (/^https?:$/.test(link.protocol)) void this.ui.openInApp(link.href);
  }
}
