import { expect, test } from 'vitest';
import { needleImageSize } from './meter-contents.ts';

test('a needle image has a size of its own only when it is switched on and above 0', () => {
  const needle = {
    kind: 'needle_img',
    scaleIndex: 0,
    sizeEnabled: true,
    sizeW: 9.5,
    sizeH: 4,
  } as const;
  expect(needleImageSize(needle)).toEqual({ width: 10, height: 4 });
  expect(needleImageSize({ ...needle, sizeEnabled: false })).toBeUndefined();
  expect(needleImageSize({ ...needle, sizeH: 0.4 })).toBeUndefined();
});
