/*
 * Checks that the side along the bars follows from data and scale while the other side stays free,
 * and that patches which need no fitting come back as they are.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { fitBarcodeGeometry } from './barcode-size.ts';

// START, four pairs, check symbol, stop pattern and quiet zones: 99 modules.
const data = '12345678';
const barcode = aWidget('lv_barcode', { w: 160, h: 60, properties: { data, scale: 3 } });

test('a barcode is as long as its bars, whatever size it is given', () => {
  // 99 modules of 3 pixels make 297, which replaces the 500.
  expect(fitBarcodeGeometry(barcode, { w: 500, h: 80 })).toEqual({ w: 297, h: 80 });
});

test('a barcode without a scale has two pixels a module', () => {
  const properties = { data };
  expect(fitBarcodeGeometry(barcode, { properties })).toEqual({ properties, w: 198, h: 60 });
});

test('a barcode that is turned swaps its sides', () => {
  const properties = { data, scale: 1, direction: 'VER' };
  // The old height of 60 becomes the width, and 99 modules of 1 pixel become the height.
  expect(fitBarcodeGeometry(barcode, { properties })).toEqual({ properties, w: 60, h: 99 });
});

test('other changes, other widgets and data without a barcode leave the size alone', () => {
  const resize = { w: 500 };
  const rename = { varName: 'code' };
  const badData = { properties: { data: 'café' } };
  expect(fitBarcodeGeometry(barcode, rename)).toBe(rename);
  // The é has no symbol, so there is no length to fit. toBe asks for the same object, not a copy.
  expect(fitBarcodeGeometry(barcode, badData)).toBe(badData);
  expect(fitBarcodeGeometry(aWidget('lv_btn'), resize)).toBe(resize);
});
