import { isCIdentifier } from '../components/component-names.ts';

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

/** What the headers of C and LVGL replace by something else, wherever it stands. */
const macroNames =
  /^(?:NULL|EOF|BUFSIZ|errno|std(?:in|out|err)|U?INT[A-Z_]*\d*_(?:MIN|MAX)|SIZE_MAX|(?:PRI|SCN)[diouxX][A-Z]*\d*|SEEK_\w+|LV_(?:COLOR|CONF|DPI|FONT|HOR_RES|IMG|MEM|SIZE|SYMBOL|USE|VER_RES)(?:_\w+)?)$/;

/** Whether something in C can have this name. */
export function isCName(name: string): boolean {
  return isCIdentifier(name) && !cKeywords.has(name) && !macroNames.test(name);
}

/** Whether C or LVGL has a type of this name with "_t" behind it, as the struct of a screen has. */
export function isTypeName(name: string): boolean {
  return cTypes.test(name) || lvglTypes.has(name);
}

const cTypes =
  /^(?:u?int(?:(?:_fast|_least)?(?:8|16|32|64)|max|ptr)|[rs]?size|ptrdiff|wchar|time|off|fpos|errno|max_align)$/;

/** Those of one word. */
const lvglTypes = new Set(
  (
    'align anim animimg arc arclabel area bar barcode btn btnmatrix button buttonmatrix ' +
    'calendar canvas chart checkbox color color1 color16 color16a color32 color8 colorwheel ' +
    'coord dir disp display dropdown event font fpoint fragment gif grad group image ' +
    'imagebutton img imgbtn indev intptr key keyboard label layer layout led line ll matrix ' +
    'menu meter msgbox obj observer opa palette part point qrcode res result roller scale ' +
    'slider span spangroup spinbox spinner state style subject switch table tabview textarea ' +
    'theme tileview timer uintptr vaformat win'
  )
    .split(' ')
    .map((word) => `lv_${word}`),
);
