type TextField = Pick<
  HTMLTextAreaElement,
  'value' | 'selectionStart' | 'selectionEnd' | 'setSelectionRange'
>;

/** Puts another version of a text into its field. The caret stays between the same letters. */
export function replaceText(field: TextField, text: string): void {
  const { value, selectionStart, selectionEnd } = field;
  const shorter = Math.min(value.length, text.length);
  let start = 0;
  while (start < shorter && value[start] === text[start]) start++;
  let rest = 0;
  while (rest < shorter - start && value.at(-1 - rest) === text.at(-1 - rest)) rest++;

  const placeAfter = (place: number) => {
    const isBehind = place > start && place >= value.length - rest;
    return isBehind ? place + text.length - value.length : Math.min(place, text.length - rest);
  };
  field.value = text;
  field.setSelectionRange(placeAfter(selectionStart), placeAfter(selectionEnd));
}
