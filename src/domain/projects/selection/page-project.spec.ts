import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { HttpService } from '#core/http/http.service';
import { ProjectService } from '../project.service';
import { pageProject } from './page-project';

@Component({ template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class TestPage {
  readonly project = pageProject();
}

describe('pageProject', () => {
  const open = () => {
    const fixture = TestBed.createComponent(TestPage);
    const page = fixture.nativeElement as HTMLElement;
    page.id = ''; // by its id the next page would remove it
    const tell = (event: string) => page.dispatchEvent(new Event(event));
    tell('ionViewWillEnter');
    return {
      project: fixture.componentInstance.project,
      show: () => tell('ionViewWillEnter'),
      cover: () => tell('ionViewWillLeave'),
      close: () => fixture.destroy(),
    };
  };
  let projects: ProjectService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [{ provide: HttpService, useValue: {} }] });
    projects = TestBed.inject(ProjectService);
  });

  it('is selected again when its page is shown again, with what was added to it', () => {
    const below = open();
    below.project.select({ Id: 'a' });
    projects.changeSelectedProject('a', { Name: 'A' });
    below.cover();
    const above = open();
    above.project.select({ Id: 'b' });
    expect(below.project.record()).toEqual({ Id: 'a', Name: 'A' });
    above.cover();
    above.close();
    below.show();
    expect(projects.selectedProject).toEqual({ Id: 'a', Name: 'A' });
  });

  it('keeps what was added to it while its page was covered', () => {
    const page = open();
    page.project.select({ Id: 'a' });
    page.cover();
    projects.changeSelectedProject('a', { Name: 'A' });
    page.show();
    expect(projects.selectedProject).toEqual({ Id: 'a', Name: 'A' });
  });

  it('ends the selection with its page, unless the page below is about the same project', () => {
    const [below, above] = [open(), open()];
    below.project.select({ Id: 'a' });
    below.cover();
    above.project.select({ Id: 'a' });
    below.show();
    above.cover();
    above.project.release();
    expect(projects.selectedProject?.Id).toBe('a');
    below.cover();
    below.project.release();
    expect(projects.selectedProject).toBeUndefined();
  });

  it('leaves the selection alone when it arrives late', () => {
    const [covered, closed, shown] = [open(), open(), open()];
    covered.cover();
    closed.close();
    shown.project.select({ Id: 'shown' });
    covered.project.select({ Id: 'covered' });
    closed.project.select({ Id: 'closed' });
    expect(projects.selectedProject?.Id).toBe('shown');
    covered.show();
    expect(projects.selectedProject?.Id).toBe('covered');
  });
});
