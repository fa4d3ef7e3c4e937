import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { test } from 'vitest';
import { newWidgetLists } from '../../../model/widgets/new-widget-lists.ts';
import { buildInputs } from '../../../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { simulatorPicture } from '../../../testing/run-simulator.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { buildAllFiles } from '../../build-all-files.ts';
import { noImages } from '../build-context.ts';
import { createDefaultSystemSettings } from '../../../model/project/system-settings.ts';

const lvgl = '/root/.local/share/tarnwick/external/lvgl/8.3.11/lvgl-8.3.11';

function image(name: string, w: number, h: number, color: (x: number, y: number) => number[]) {
  const bytes = [];
  for (let y = 0; y < h; y++) for (let x = 0; x < w; x++) bytes.push(...color(x, y));
  const content = `#include "lvgl.h"\nstatic const uint8_t map[] = {${bytes.join(',')}};\nconst lv_img_dsc_t ${name} = {.header.always_zero = 0, .header.w = ${w}, .header.h = ${h}, .data_size = sizeof(map), .header.cf = LV_IMG_CF_TRUE_COLOR_ALPHA, .data = map};\n`;
  return { relativePath: `generated/image/${name}.c`, content };
}
async function gifFile(name: string) {
  const raw = Buffer.alloc(40 * 40 * 3);
  for (let i = 0; i < 1600; i++) raw[i * 3 + (i % 40 > 20 ? 1 : 0)] = 200;
  const gif = await sharp(raw, { raw: { width: 40, height: 40, channels: 3 } }).gif().toBuffer();
  const content = `#include "lvgl.h"\nstatic const uint8_t map[] = {${[...gif].join(',')}};\nconst lv_img_dsc_t ${name} = {.header.always_zero = 0, .header.w = 40, .header.h = 40, .data_size = sizeof(map), .header.cf = LV_IMG_CF_RAW, .data = map};\n`;
  return { relativePath: `generated/image/${name}.c`, content };
}

test('x', { timeout: 200000 }, async () => {
  let n = 0;
  const lv = (type: string, w: number, h: number, fields = {}) => ({ ...newWidgetLists(`lv_${type}`), ...aWidget(`lv_${type}`, { id: `${type}_${n++}`, w, h, ...fields }) });
  const st = (part: string, property: string, value: string | number, state = 'default') => ({ part, state, property, value });
  const label = (text: string, slot = 0) => aWidget('lv_label', { id: `l${n++}`, properties: { text }, parentSlot: slot, x: 5, y: 40, w: 90, h: 20 });
  const cols = 5;
  const all = [
    lv('tabview', 190, 120, { properties: { dir: 'LEFT', tab_size: 60 }, tabPages: [{ id: '1', name: 'Home', content: 'hi "x" */' }, { id: '2', name: 'Home_label', content: '' }, { id: '3', name: ' ', content: 'no' }], children: [label('in Home'), label('in 2', 1), label('none', 2)] }),
    lv('tabview', 190, 120, { properties: { dir: 'BOTTOM' } }),
    lv('tileview', 190, 120, { properties: { dir: 'HORIZONTAL', scrollbar_mode: 'ON' }, tilePages: [' one ', 'two'], children: [label('in tile')] }),
    lv('menu', 190, 120, { properties: { title: 'Menu' }, menuItems: ['a', 'a', 'Ü'], children: [label('page a')], styleChanges: [st('title', 'text_color', '#f00'), st('title', 'bg_color', '#ff0'), st('title', 'bg_opa', 255), st('buttonBox', 'border_color', '#00f'), st('buttonBox', 'border_width', 1), st('items', 'text_color', '#080')] }),
    lv('menu', 190, 120, { properties: { title: ' ' }, menuItems: [] }),
    lv('win', 190, 120, { properties: { title: 'Win "1"', content: 'content\n2' }, children: [label('child')], winButtons: [{ id: '1', type: 'SYMBOL', symbol: '\uF00D', width: 30, height: 30 }, { id: '2', type: 'IMAGE', imageSrc: 'a.png', width: 30, height: 30 }, { id: '3', type: 'IMAGE', imageSrc: 'no*/.png', width: 20, height: 20 }] }),
    lv('line', 190, 120, { linePoints: [{ x: 5, y: 5 }, { x: 180, y: 10 }, { x: 100, y: 110 }] }),
    lv('line', 190, 120, { properties: { points: '0,0; 50,100; x,1; 100,20', y_invert: true }, styleChanges: [st('main', 'line_width', 5), st('main', 'line_color', '#0a0')] }),
    lv('chart', 190, 120, { properties: { type: 'BAR' }, chartAxes: [] }),
    lv('chart', 190, 120, { properties: { type: 'SCATTER', zoom_x: 300 }, chartSeries: [{ name: 's', color: '#f00', valuesText: '10,50,90', xValuesText: '10,30,80' }], chartAxes: [{ axis: 'bottom', rangeMin: 0, rangeMax: 100, enableTick: false }], chartCursors: [{ color: '#00f', mode: 'point', pointId: 1, dir: 'hor' }, { color: '#0f0', x: 40, y: 30 }] }),
    lv('meter', 120, 120, { meterScales: [], meterIndicators: [] }),
    lv('meter', 120, 120, { meterIndicators: [{ kind: 'arc', scaleIndex: 0, startValue: 60, endValue: 100, width: 6, color: '#f00', rMod: 0 }, { kind: 'scale_lines', scaleIndex: 3, startValue: 0, endValue: 40, color: '#00f', secondaryColor: '#0f0', widthMod: 2, localGrad: true }, { kind: 'needle_img', scaleIndex: 0, imageSrc: 'a.png', posX: 5, posY: 20, value: 30 }, { kind: 'needle_img', scaleIndex: 0, imageSrc: '*/', value: 30 }] }),
    lv('canvas', 190, 120, { properties: { bg_color: '#eef' }, canvasShapes: [
      { id: '1', type: 'RECT', x: 5, y: 5, w: 50, h: 30, color: '#f00', opacity: 255, radius: 8, borderWidth: 2, gradDir: 'HOR', gradColor: '#ff0' },
      { id: '2', type: 'ARC', x: 90, y: 30, color: '#00f', startAngle: -90, endAngle: 90, arcRadius: 25 },
      { id: '3', type: 'TEXT', x: 5, y: 45, color: '#000', text: 'Text "a"\nb', fontSize: 20 },
      { id: '4', type: 'IMAGE', x: 130, y: 5, imageSrc: 'a.png' }, { id: '5', type: 'IMAGE', x: 0, y: 0 },
      { id: '6', type: 'LINE', x: 0, y: 0, color: '#0a0', points: [{ x: 5, y: 110 }, { x: 80, y: 90 }, { x: 100, y: 115 }], roundedEnd: true, lineWidth: 6 },
      { id: '7', type: 'LINE', x: 0, y: 0, points: [{ x: 1, y: 1 }] },
      { id: '8', type: 'POLYGON', x: 0, y: 0, color: '#80f', points: [{ x: 120, y: 60 }, { x: 180, y: 60 }, { x: 150, y: 110 }], borderWidth: 2 },
      { id: '9', type: 'POLYGON', x: 0, y: 0, color: '#80f', points: [[50, 0], [61, 35], [98, 35], [68, 57], [79, 91], [50, 70], [21, 91], [32, 57], [2, 35], [39, 35]].map(([x, y]) => ({ x, y })) },
    ] }),
    lv('qrcode', 190, 100, { properties: { data: 'https://tarnwick.example/"x"', dark_color: '#008', light_color: '#ffe' } }),
    lv('img', 40, 40, { properties: { src: 'a.png' } }),
    lv('img', 40, 40, { properties: { src: 'a.png', angle: 45, zoom: 400 } }),
    lv('img', 40, 40, { properties: { src: 'no*/.png', angle: 45 } }),
    lv('imgbtn', 40, 40, { properties: { src_released: 'a.png', src_checked_pressed: 'b', text: 'OK' } }),
    lv('animimg', 40, 40, { animImgSrc: ['a.png', 'no', 'b.png', ' '] }),
    lv('animimg', 40, 40, { animImgSrc: Array.from({ length: 300 }, () => 'a.png') }),
    lv('gif', 40, 40, { properties: { src: 'g.gif' } }),
    lv('gif', 100, 60, { properties: { src: 'g.gif' } }),
    lv('gif', 100, 60, { properties: { src: 'none.gif' } }),
  ].map((widget, i) => ({ ...widget, x: (i % cols) * 200 + 4, y: Math.floor(i / cols) * 160 + 20 }));
  const files = [image('img_a', 40, 40, (x, y) => (Math.abs(x - 20) < y / 2 ? [0, 0, 255, 255] : [0, 220, 220, 120])), image('img_b', 40, 40, (x) => [x * 6, 0, 0, 255]), await gifFile('gif_g')];
  const images = { ...noImages, files, imageNameByPath: new Map([['a.png', 'img_a'], ['b.png', 'img_b'], ['gif:g.gif', 'gif_g|40|40']]) };
  const project = aProject({ screens: [aScreen({ widgets: all })], display: { width: 1000, height: 800, colorDepth: 32 }, systemSettings: createDefaultSystemSettings() });
  const lvConfTemplate = readFileSync(join(lvgl, 'lv_conf_template.h'), 'utf8');
  const out = buildAllFiles(buildInputs(project, { lvConfTemplate, images }));
  writeFiles('/tmp/wgen/a', Object.fromEntries(out.map((f) => [f.relativePath, f.content])));
  const picture = await simulatorPicture(project, { inputs: { images } });
  await sharp(picture.pixels, { raw: { width: picture.width, height: picture.height, channels: 3 } }).png().toFile('/tmp/wgen/sim.png');
});
