import { profileIdOf } from '../lvgl/versions.ts';
import { isValidMacroName } from '../macros/macro-rules.ts';
import { isCIdentifier } from '../naming/c-identifier.ts';
import { lvglNames } from './lvgl-names.ts';

/** Up to C23, as compilers differ in what they take by default. */
const cKeywords = new Set(
  (
    'alignas alignof asm auto bool break case char const constexpr continue default do double ' +
    'else enum extern false float for goto if inline int long nullptr register restrict return ' +
    'short signed sizeof static static_assert struct switch thread_local true typedef typeof ' +
    'typeof_unqual union unsigned void volatile while _Alignas _Alignof _Atomic _BitInt _Bool ' +
    '_Complex _Decimal32 _Decimal64 _Decimal128 _Generic _Imaginary _Noreturn _Static_assert ' +
    '_Thread_local'
  ).split(' '),
);

/** What compilers, and the headers of C and LVGL, replace by something else, wherever it stands. */
const macroNames =
  /^(?:linux|unix|WIN(?:32|64|NT)|ID_GLOBAL|LVGL_H|LV_\w+_H|NULL|EOF|BUFSIZ|errno|std(?:in|out|err)|U?INT[A-Z_]*\d*_(?:MIN|MAX)|SIZE_MAX|(?:PRI|SCN)[diouxX][A-Z]*\d*|SEEK_\w+|LV_(?:COLOR|CONF|DPI|FONT|HOR_RES|IMG|MEM|SIZE|SYMBOL|USE|VER_RES)(?:_\w+)?)$/;

/** Whether something in C can have this name. */
export function isCName(name: string): boolean {
  return isCIdentifier(name) && !cKeywords.has(name) && !macroNames.test(name);
}

/** Whether a macro can have it, and leave C as it is: LVGL has members called x and id. */
export function isDefinableName(name: string): boolean {
  return isValidMacroName(name) && isCName(name);
}

/** Whether a screen of this name would meet a type or a function that every project has. */
export function isTakenByHeaders(name: string, lvglVersion: string | undefined): boolean {
  return (
    isTypeOfC(name) || generatedTypes.test(name) || lvglNames[profileIdOf(lvglVersion)].has(name)
  );
}

// Types stand here without the "_t" that the struct of a screen has as well.

/** Whether the headers that LVGL includes have such a type. */
export function isTypeOfC(name: string): boolean {
  return /^(?:u?int(?:(?:_fast|_least)?(?:8|16|32|64)|max|ptr)|[rs]?size|ptrdiff|wchar|wint|wctype|imaxdiv|l{0,2}div|locale|time|off|fpos|errno|max_align)$/.test(
    name,
  );
}

const generatedTypes = /^(?:font_node|key_id|lang_type|orv_language|ui_manager)$/;

/**
 * Whether a header has such a type that only own code may include, such as <time.h>, and on some
 * chips <stdio.h>. Without it a screen can have the name.
 */
export function isTypeOfSystem(name: string): boolean {
  return /^(?:blkcnt|blksize|caddr|clock|clockid|daddr|dev|fsblkcnt|fsfilcnt|fsid|gid|id|ino|key|loff|mode|nlink|pid|pthread|quad|register|sig|sigevent|siginfo|sigset|sigval|stack|s?useconds|timer|ucontext|uid)$/.test(
    name,
  );
}
