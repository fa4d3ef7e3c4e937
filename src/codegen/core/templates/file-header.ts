import { nowIso } from '../../../base/clock.ts';

const rightsHolder = 'Tarnwick';

/** The comment that every generated C file begins with. */
export function buildFileHeader(fileName: string): string {
  return `/*!
    \\file    ${fileName}
*/

/*
Copyright (c) ${nowIso().slice(0, 4)} ${rightsHolder}

You may use, change and distribute this file as part of your own product.
*/`;
}

/** Where the comment of a file names the year. */
export const copyrightYear = new RegExp(`(?<=^Copyright \\(c\\) )\\d{4}(?= ${rightsHolder}$)`, 'm');
