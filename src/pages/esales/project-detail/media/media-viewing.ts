import { inject, Injectable } from '@angular/core';
import { MediaType } from '#core/constants/project-codes';
import { galleryOf } from '#core/functions/gallery';
import { fileViewerLink } from '#core/navigation/links';
import { PageNavigator } from '#core/navigation/page-navigator';
import { Viewport } from '#core/platform/viewport';
import { ExternalApps } from '#core/sharing/external-apps';
import { galleryLink } from '#domain/projects/project-links';
import { ProjectDetailState } from '../project-detail-state';
import type { MediaSlide } from './media-slides';

/** The value for all media of the project. */
export const ALL_MEDIA = { type: -1 } as const;

/** Shows a project's media larger. */
@Injectable()
export class MediaViewing {
  private readonly detail = inject(ProjectDetailState);
  private readonly navigator = inject(PageNavigator);
  private readonly apps = inject(ExternalApps);
  private readonly viewport = inject(Viewport);

  /** Opens a slide: the gallery or the viewer, or for a tour its own page. */
  opengallery(slide: MediaSlide | typeof ALL_MEDIA): void {
    this.detail.report('PROJECTGALLERY');
    if (slide.type === MediaType.T360) void this.apps.openWebPage(slide.path);
    else if (slide.type === ALL_MEDIA.type || this.isPhonePicture(slide)) this.openGalleryPage();
    else this.openViewer(slide.path);
  }

  private isPhonePicture({ type }: MediaSlide): boolean {
    return type === MediaType.Image && !this.viewport.isDesktop();
  }

  private openGalleryPage(): void {
    void this.navigator.open(galleryLink);
  }

  private openViewer(path: string): void {
    const project = this.detail.selectedProject();
    if (!project) return;
    const gallery = galleryOf(project);
    void this.navigator.open(fileViewerLink, {
      files: gallery.collectiveFiles,
      options: {
        menuIcon: true,
        index: gallery.collectiveFiles.findIndex(({ Url }) => Url === path),
        projectName: project.Name,
        projectId: project.Id,
        categorizedData: gallery.categorizedData,
      },
    });
  }
}
