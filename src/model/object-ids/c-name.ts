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

/** Whether something in C can have this name. */
export function isCName(name: string): boolean {
  return isCIdentifier(name) && !cKeywords.has(name);
}
