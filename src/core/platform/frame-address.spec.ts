import { SecurityContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DomSanitizer } from '@angular/platform-browser';
import { FrameAddress } from './frame-address';

it.each([
  ['https://tours.example/360?id=1', true],
  ['/media/plan.pdf', true],
  ['blob:https://app.example/5f0c', true],
  ['file:///data/plan.pdf', false], // A browser has no files of a device.
  ['javascript:alert(1)', false],
  [' JavaScript:alert(1)', false],
  ['data:text/html,<script>alert(1)</script>', false],
  ['http://', false],
  [undefined, false],
])('lets a frame show %s: %s', (address, shown) => {
  const trusted = TestBed.inject(FrameAddress).trust(address);
  const source = TestBed.inject(DomSanitizer).sanitize(SecurityContext.RESOURCE_URL, trusted);
  expect(source).toBe(shown ? address : 'about:blank');
});
