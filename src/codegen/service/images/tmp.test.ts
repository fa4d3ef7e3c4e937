/*
 * Draws one round image in many kinds of widget on a single screen and saves the simulator's
 * picture, enlarged, for someone to look at. It compares nothing, so only an error makes it fail.
 * The names and paths that the conversion assigns are printed on the way.
 */
import { writeFileSync } from 'node:fs';
import sharp from 'sharp';
import { encodePng } from '../../../resources/images/encode/encode-png.ts';
import { imageOfWords } from '../../../resources/images/decoded-image.ts';
import { anImageFolder, convertedImages, convertImagesHere } from '../../../testing/converted-images.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { simulatorPicture, testWithSimulator } from '../../../testing/run-simulator.ts';

const N = 30;
const face = imageOfWords(N, N, Uint32Array.from({ length: N * N }, (_, i) => {
  // The half pixel puts the origin in the exact middle: columns 0 and 29 lie at -14.5 and 14.5.
  const x = (i % N) - N / 2 + 0.5, y = Math.floor(i / N) - N / 2 + 0.5; const r = Math.hypot(x, y);
  if (r > 14) return 0;
  // A dark ring runs from radius 11 to 14 around two halves of different colours, which makes
  // cropping, mirroring and stretching easy to see.
  return r > 11 ? 0xff203080 : (x < 0 ? 0xffffc020 : 0xffe04020);
}));
/**
 * Red grows with the column and green with the row, each from 160 to 223. The `>>> 0` is there
 * because bitwise operators give a signed number, negative once the alpha is set.
 */
const bg = imageOfWords(64, 64, Uint32Array.from({ length: 64 * 64 }, (_, i) => (0xff000000 | ((160 + (i % 64)) << 16) | ((160 + (i >> 6)) << 8) | 0xd0) >>> 0));
const style = (property: string, value: string, part = 'main') => ({ property, value, part, state: 'default' });

testWithSimulator('x', async () => {
  // The face is stored as a file on the medium `sd`, which the project below has to declare under
  // the same id. The background has no settings.
  const projectDir = anImageFolder({ 'face.png': encodePng(face), 'bg.png': encodePng(bg) }, { 'face.png': { storage: { source: 'file', fileFormat: 'png', media: 'sd', path: 'face.png' } } });
  const p = { src: 'face.png' };
  // Nearly all of these show the same file, but in different sizes and fill modes, so that several
  // copies of it are needed. The casts to `never` let incomplete records pass the type check.
  const widgets = [
    aWidget('lv_img', { id: 'a', x: 5, y: 5, w: 60, h: 60, properties: p }),
    aWidget('lv_img', { id: 'b', x: 70, y: 5, w: 60, h: 60, properties: { ...p, fill_mode: 'CENTER' } }),
    aWidget('lv_img', { id: 'c', x: 135, y: 5, w: 60, h: 60, properties: { ...p, fill_mode: 'TILE' } }),
    aWidget('lv_imgbtn', { id: 'd', x: 200, y: 5, w: 60, h: 60, properties: { src_released: 'face.png', text: 'OK' } }),
    aWidget('lv_animimg', { id: 'e', x: 265, y: 5, w: 40, h: 60, animImgSrc: ['face.png', 'face.png'] }),
    aWidget('lv_obj', { id: 'f', x: 5, y: 70, w: 90, h: 60, styleChanges: [style('bg_img_src', 'face.png')] }),
    aWidget('lv_obj', { id: 'g', x: 100, y: 70, w: 90, h: 60, styleChanges: [style('bg_img_src', 'face.png'), style('bg_img_fill_mode', 'TILE')] }),
    aWidget('lv_list', { id: 'h', x: 195, y: 70, w: 120, h: 100, listItems: [{ type: 'image', text: 'One', imageSrc: 'face.png', imageW: 16, imageH: 16 }, { type: 'image', text: 'Two', imageSrc: 'face.png' }], styleChanges: [style('bg_img_src', 'face.png', 'item_btn')] }),
    aWidget('lv_canvas', { id: 'i', x: 5, y: 135, w: 90, h: 60, canvasShapes: [{ type: 'IMAGE', x: 5, y: 5, imageSrc: 'face.png' }] as never }),
    aWidget('lv_meter', { id: 'j', x: 100, y: 135, w: 90, h: 90, meterIndicators: [{ kind: 'needle_img', scaleIndex: 0, value: 50, imageSrc: 'face.png', sizeEnabled: true, sizeW: 40, sizeH: 6 }] as never }),
    aWidget('lv_win', { id: 'k', x: 195, y: 175, w: 120, h: 60, winButtons: [{ type: 'IMAGE', imageSrc: 'face.png', width: 40, height: 40 }] as never }),
  ];
  const project = aProject({ display: { width: 320, height: 240, colorDepth: 32 }, storageMedia: [{ id: 'sd', name: 'SD', letter: 'S', rootDir: 'ui' }], screens: [aScreen({ widgets, backgroundImage: 'bg.png' })] });
  // This result is only printed. The picture comes from a conversion of its own below.
  const c = await convertImagesHere({ project, projectDir, isDryRun: true });
  console.log(c.errors, c.images.imageNameByPath, c.images.filePathBySymbol);
  const pic = await simulatorPicture(project, await convertedImages(project, projectDir));
  // Raw pixels carry no size, so sharp has to be told it. Enlarging by 3 to the nearest pixel
  // gives 960 by 720 with hard edges, and each run overwrites the last picture.
  writeFileSync('/tmp/p.png', await sharp(pic.pixels, { raw: { width: pic.width, height: pic.height, channels: 3 } }).resize({ width: pic.width * 3, kernel: 'nearest' }).png().toBuffer());
});
