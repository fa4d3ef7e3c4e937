import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { test } from 'vitest';
import { buildInputs } from '../../../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { buildAllFiles } from '../../build-all-files.ts';
import { createDefaultSystemSettings } from '../../../model/project/system-settings.ts';
const lvgl = '/root/.local/share/tarnwick/external/lvgl/8.3.11/lvgl-8.3.11';
test('x', { timeout: 200000 }, () => {
  for (let run = 0; run < 4; run++) {
    let seed = 17 + run * 1000;
    const rnd = () => (seed = (seed * 1103515245 + 12345) % 2147483648) / 2147483648;
    const pick = (list: any[]) => list[Math.floor(rnd() * list.length)];
    const num = () => pick([0, 1, 2, -1, 3, 5, 10, 50, 100, 255, 256, 360, -90, 720, 1000, 40000, -40000, 1e9, 3e9, 0.5, 12.7, undefined, null, 'x', '7', NaN]);
    const small = () => pick([0, 1, 2, -1, 5, 10, 50, 90, 120, undefined]);
    const col = () => pick(['#f00', '#00f', 'x', undefined, 5]);
    const many = (f: () => any, max = 4) => Array.from({ length: Math.floor(rnd() * (max + 1)) }, f);
    const bool = () => pick([true, false, undefined, 'x");']);
    const props = () => Object.fromEntries('min max value point_count div_line_count_h div_line_count_v zoom_x zoom_y range_min range_max bg_opa tab_size header_height duration repeat_count angle zoom pivot_x pivot_y'.split(' ').flatMap((k) => { const v = num(); return typeof v === 'number' && Number.isFinite(v) && Math.abs(v) < 30000 && rnd() > 0.5 ? [[k, v]] : []; }));
    const point = () => ({ x: small(), y: small() });
    const make: Record<string, () => any> = {
      chart: () => ({ properties: { ...props(), type: pick(['BAR', 'SCATTER', 'LINE']) }, chartSeries: many(() => ({ name: 's', color: col(), axis: pick(['left', 'right', undefined]), valuesText: many(() => pick([1, 50, 99999, -99999, 'x', 8191]), 12).join(), xValuesText: many(num, 12).join() })), chartAxes: many(() => ({ axis: pick(['left', 'right', 'bottom', 'top', 'x']), rangeMin: num(), rangeMax: num(), enableTick: bool(), enableLabel: bool(), majorLen: num(), minorLen: num(), majorCount: num(), minorCount: num(), drawSize: small() })), chartCursors: many(() => ({ color: col(), dir: pick(['hor', 'x', 'top']), mode: pick(['point', 'pos']), x: num(), y: num(), seriesIndex: num(), pointId: num() })) }),
      meter: () => ({ properties: props(), meterScales: many(() => ({ ticksCount: num(), ticksWidth: small(), ticksHei: num(), tickColor: col(), majorNth: num(), majorWidth: small(), majorHei: num(), majorTickColor: col(), labelGap: num(), min: num(), max: num(), angleRange: num(), rotation: num(), rangeEnabled: bool(), majorEnabled: bool() })), meterIndicators: many(() => ({ kind: pick(['needle_line', 'needle_img', 'arc', 'scale_lines', 'x']), scaleIndex: num(), value: num(), startValue: num(), endValue: num(), width: num(), color: col(), secondaryColor: col(), widthMod: num(), localGrad: bool(), rMod: num() })) }),
      canvas: () => ({ properties: props(), canvasShapes: many(() => ({ type: pick(['RECT', 'ARC', 'TEXT', 'IMAGE', 'LINE', 'POLYGON', 'X']), x: num(), y: num(), color: col(), opacity: num(), w: num(), h: num(), radius: num(), borderWidth: num(), borderColor: col(), gradDir: pick(['NONE', 'HOR', 'VER', undefined]), gradColor: col(), gradMainStop: num(), gradStop: num(), arcRadius: num(), startAngle: num(), endAngle: num(), arcWidth: num(), maxWidth: num(), text: 'Tex t\nx', fontSize: num(), points: pick([undefined, many(point, 9), many(point, 20)]), lineWidth: num(), roundedEnd: bool() }), 8) }),
      line: () => ({ linePoints: many(() => ({ x: num(), y: num() }), 6), properties: props() }),
      tabview: () => ({ properties: { ...props(), dir: pick(['LEFT', 'RIGHT', 'TOP', 'BOTTOM']) }, tabPages: many(() => ({ name: pick(['a', 'a', ' ', 'b', '\n', undefined]), content: pick(['', 'x']) })) }),
      tileview: () => ({ properties: { dir: pick(['HORIZONTAL', 'VERTICAL']) }, tilePages: many(() => pick(['a', ' ', 'b'])) }),
      menu: () => ({ properties: { title: pick(['', 'x']) }, menuItems: many(() => pick(['a', ' ', 'b'])) }),
      win: () => ({ properties: props(), winButtons: many(() => ({ type: pick(['SYMBOL', 'IMAGE']), symbol: pick(['', undefined, '\uF00D', 'x']), width: small(), height: small() })) }),
      qrcode: () => ({ properties: { data: pick(['', 'x'.repeat(50), 'y'.repeat(3000)]) } }),
      img: () => ({ properties: { src: 'x', ...props() } }),
      animimg: () => ({ properties: { src: 'x', ...props() } }),
      imgbtn: () => ({ properties: { text: 'x', ...props() } }),
    };
    const counts: Record<string, number> = { chart: 40, meter: 40, canvas: 60 };
    const widgets = Object.entries(make).flatMap(([type, f]) => Array.from({ length: counts[type] ?? 8 }, (_, i) => aWidget(`lv_${type}`, { id: `${type}${i}`, x: Math.floor(rnd() * 900), y: Math.floor(rnd() * 900), w: pick([0, 1, 20, 100, 100.5, 200]), h: pick([0, 1, 20, 100, 99.5, 150]), ...f() })));
    const settings = createDefaultSystemSettings();
    const project = aProject({ screens: [aScreen({ widgets })], display: { width: 1000, height: 1000, colorDepth: 32 }, systemSettings: { ...settings, lvgl: { ...settings.lvgl, memSizeKb: 65536 } } });
    const lvConfTemplate = readFileSync(join(lvgl, 'lv_conf_template.h'), 'utf8');
    const out = buildAllFiles(buildInputs(project, { lvConfTemplate }));
    writeFiles(`/tmp/wgen/f${run}`, Object.fromEntries(out.map((f) => [f.relativePath, f.content])));
  }
});
