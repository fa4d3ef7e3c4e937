import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { createFolders } from '../../../platform/folders/folders.ts';
import { childProcesses } from '../../../platform/processes/child-processes.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { simulatorPicture, testWithSimulator } from '../../../testing/run-simulator.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { hostFsFiles } from '../../core/simulator/host-fs-files.ts';
import { listFiles } from '../files/list-files.ts';
import { convertFonts } from './convert-fonts.ts';

testWithSimulator('x', async () => {
  const style = (value: string) => [{ property: 'text_font', part: 'main', state: 'default', value }];
  const noto = 'preset:NotoSansCJKsc-Regular.otf';
  const vector = { language: '', fontFile: noto, renderMode: 'vector' as const };
  const project = aProject({
    display: { width: 400, height: 200, colorDepth: 32 },
    settings: { useMultiLanguage: true },
    i18n: { languages: ['en', 'zh-CN'].map((code) => ({ code, displayName: code })), fallbackLanguage: 'en', entries: [{ key: 'hi', values: { en: 'Hello', 'zh-CN': '你好' } }] },
    typographies: [
      { id: 'Title', variants: [{ language: '', fontFile: 'preset:Montserrat-Medium.ttf', size: 40 }, { language: 'zh-CN', fontFile: noto, size: 20 }] },
      { id: 'File', variants: [{ ...vector, size: 30, vectorSource: 'file' }] },
      { id: 'Virtual', variants: [{ ...vector, size: 40, vectorSource: 'virtual', vectorMacro: 'F_DATA' }] },
    ],
    macros: ['F_DATA', 'F_SIZE'].map((name) => ({ name, value: '1', kind: 'user' as const })),
    screens: [aScreen({ widgets: [
      aWidget('lv_label', { id: 'a', x: 5, y: 5, w: 300, h: 50, properties: { text: 'x' }, textKeys: { text: 'hi' }, styleChanges: style('typo:Title') }),
      aWidget('lv_label', { id: 'b', x: 5, y: 60, w: 300, h: 50, properties: { text: '文件 File' }, styleChanges: style('typo:File') }),
      aWidget('lv_label', { id: 'c', x: 5, y: 120, w: 300, h: 70, properties: { text: '地址 Flash' }, styleChanges: style('typo:Virtual') }),
    ] })],
  });
  const projectDir = aTempFolder();
  const { fonts, errors, hostFonts } = await convertFonts({ folders: createFolders(process.env, process.cwd()), processes: childProcesses })({ project, projectDir, isDryRun: false });
  console.log(errors, hostFonts);
  const read = (p: string) => readFileSync(join(projectDir, p), 'utf8');
  const paths = [...(await listFiles(projectDir, 'generated/font')), ...(await listFiles(projectDir, 'simulator'))];
  const storage = (await listFiles(projectDir, 'generated/storage_export')).map((p) => [p, readFileSync(join(projectDir, p))]);
  console.log(paths, storage.map(([p]) => p));
  const inputs = { fonts, customFiles: [...paths.map((relativePath) => ({ relativePath, content: read(relativePath) })), ...hostFsFiles('v8', hostFonts)] };
  for (const language of ['en', 'zh-CN']) {
    const { width, height, pixels } = await simulatorPicture(project, { inputs, language, storageFiles: Object.fromEntries(storage) });
    await sharp(Buffer.from(pixels), { raw: { width, height, channels: 3 } }).toFile(`/tmp/pics/lang-${language}.png`);
  }
});
