import type { PointGroup } from 'signature_pad';
import { expect, it } from 'vitest';
import { fitted } from './signatories';

it.each([
  [{ width: 800, height: 300 }, [600, 100]],
  [{ width: 300, height: 300 }, [300, 50]],
  [{ width: 800, height: 25 }, [150, 25]],
])('fits a signature into a pad of %o without stretching it', (size, end) => {
  const points = [
    { x: -4, y: 0 },
    { x: 600, y: 100 },
  ];
  const last = fitted([{ points } as PointGroup], size)[0]?.points[1];
  expect([last?.x, last?.y]).toEqual(end);
});
