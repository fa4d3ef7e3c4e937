import montserrat from '@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf';
import notoSansKr from '@expo-google-fonts/noto-sans-kr/400Regular/NotoSansKR_400Regular.ttf';
import notoSansSc from '@expo-google-fonts/noto-sans-sc/400Regular/NotoSansSC_400Regular.ttf';
import { type CSSProperties, useEffect } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { glyphsOf } from '../../../design-kit/text/font-glyphs.ts';
import { expandWildcardRanges } from '../../../model/typographies/extra-chars.ts';
import {
  defaultPresetFont,
  isPresetFont,
  koreanFont,
  presetFontFileName,
} from '../../../model/typographies/preset-fonts.ts';
import { countFileChange } from '../../state/file-changes.ts';
import { hostApi } from '../../state/host-api.ts';
import { PageCache } from '../page-cache.ts';
import { useLoaded, useSame } from '../use-loaded.ts';
import { useProjectDir } from '../use-project-dir.ts';

/** The family name of a font value, once the page can draw with it. */
export function useCanvasFont(fontValue: string | undefined): string | undefined {
  return useCanvasFonts(fontValue ? [fontValue] : []).get(fontValue ?? '');
}

/** Around widgets, for letters that their own font lacks. */
export function useCanvasFontCss(): CSSProperties {
  const cjk = useCanvasFonts([defaultPresetFont, koreanFont.value]);
  return {
    '--kz54-canvas-font-latin': useCanvasFont('preset:Montserrat-Medium.ttf'),
    '--kz54-canvas-font-cjk': [...cjk.values()].join(', ') || undefined,
  } as CSSProperties;
}

/** The family names of several; those that aren't loaded are missing. */
export function useCanvasFonts(fontValues: readonly string[]): ReadonlyMap<string, string> {
  const projectDir = useProjectDir();
  const keyOf = (value: string) => fontAddress(value, projectDir);
  const urls = useLoaded(fontUrls, fontValues, keyOf, useStore(fontChanges));
  useEffect(() => {
    for (const [value, url] of urls) registerFontFace(fontFaceFamilyName(value), url);
  }, [urls]);
  return useSame(new Map([...urls.keys()].map((value) => [value, fontFaceFamilyName(value)])));
}

/** Goes up when files may have come, gone or been replaced. */
const fontChanges = createStore<number>(() => 0);

/** For whoever has changed the font files of the project. */
export function reloadCanvasFonts(): void {
  fontUrls.forgetAll();
  fontChanges.setState((changes) => changes + 1, true);
  countFileChange();
}

/** Whether some text may still be drawn with another font than its own. */
export function isFontLoadPending(): boolean {
  return fontUrls.isLoading || document.fonts.status === 'loading';
}

/** Users give names such as 黑体.ttf, or A.ttf beside a.ttf, which are one family for CSS. */
function fontFaceFamilyName(fontValue: string): string {
  const name = isPresetFont(fontValue)
    ? fontValue.replace(/[^A-Za-z0-9]/g, '')
    : fontValue.replace(/[^a-z0-9]/g, (char) => `_${char.charCodeAt(0).toString(16)}_`);
  return `kz54-canvas-font-${name}`;
}

/** The value of a shipped font, or the path of a project's font. */
function fontAddress(fontValue: string, projectDir: string | undefined): string | undefined {
  if (isPresetFont(fontValue)) return fontValue;
  return projectDir && `${projectDir}/assets/fonts/${fontValue}`.replaceAll('\\', '/');
}

const fontUrls: PageCache<string> = new PageCache(
  async (address) => fontUrls.peek(address) ?? pageFont(address) ?? (await hostFont(address)),
);

/** The large fonts come with the page: as data URLs they would take seconds. */
function pageFont(address: string): string | undefined {
  const fileName = isPresetFont(address) ? presetFontFileName(address) : undefined;
  return pageFonts.get(fileName);
}

const pageFonts: ReadonlyMap<string | undefined, string> = new Map([
  ['NotoSansCJKsc-Regular.otf', notoSansSc],
  ['NotoSansKR-Regular.ttf', notoSansKr],
  ['Montserrat-Medium.ttf', montserrat],
]);

async function hostFont(address: string): Promise<string | undefined> {
  const request = isPresetFont(address) ? { presetValue: address } : { filePath: address };
  const answer = await hostApi()?.fontGetDataUrl(request);
  return answer?.dataUrl || undefined;
}

/** Another project may have another font of that name, which then takes its place. */
function registerFontFace(fontFamily: string, url: string): void {
  if (registeredUrls.get(fontFamily) === url) return;
  registeredUrls.set(fontFamily, url);
  const selector = `style[data-kz54-font-face="${fontFamily}"]`;
  const style = document.querySelector<HTMLElement>(selector) ?? document.createElement('style');
  style.dataset.kz54FontFace = fontFamily;
  const face = (src: string, rest = '') =>
    `@font-face { font-family: '${fontFamily}'; src: url('${src}'); ${rest} }`;
  const lent = url === notoSansSc ? face(montserrat, `unicode-range: ${lentLetters()};`) : '';
  style.textContent = face(url) + lent;
  document.head.append(style);
}

/** What the default font lacks, such as ź. The browser would put it together from z and an accent. */
function lentLetters(): string {
  const glyphOf = glyphsOf(defaultPresetFont);
  return [...expandWildcardRanges('C0-24F, 1E00-1EFF')]
    .filter((letter) => glyphOf(letter)?.font === 'Montserrat-Medium.ttf')
    .map((letter) => `U+${letter.charCodeAt(0).toString(16)}`)
    .join();
}

const registeredUrls = new Map<string, string>();
