/*
 * Supplies the colours for highlighted code, one fixed set per theme.
 */
import type { CodeColors } from '../../model/code/highlight.ts';
import { useDesign } from '../state/use-design.ts';

/**
 * Shared by both sets: these tokens take the text colour around them.
 */
const ofTheme = { punct: 'inherit', default: 'inherit' } as const;

const codeColorsDark: CodeColors = {
  comment: '#6a9955',
  string: '#ce9178',
  preproc: '#c586c0',
  keyword: '#569cd6',
  type: '#4ec9b0',
  func: '#dcdcaa',
  number: '#b5cea8',
  key: '#9cdcfe',
  jsonBool: '#569cd6',
  ...ofTheme,
};

const codeColorsLight: CodeColors = {
  comment: '#008000',
  string: '#a31515',
  preproc: '#af00db',
  keyword: '#0000ff',
  type: '#267f99',
  func: '#795e26',
  number: '#098658',
  key: '#0451a5',
  jsonBool: '#0000ff',
  ...ofTheme,
};

export function useCodeColors(): CodeColors {
  // Any theme other than 'light' gets the dark set. Fixed objects keep the result identical
  // between renders.
  return useDesign(({ theme }) => (theme === 'light' ? codeColorsLight : codeColorsDark));
}
