/**
 * Keeps what a function makes of a record, which never changes, until one of its other arguments is
 * another one.
 */
export function oncePerRecord<Source extends object, Others extends readonly unknown[], Result>(
  make: (source: Source, ...others: Others) => Result,
): (source: Source, ...others: Others) => Result {
  const made = new WeakMap<Source, { readonly others: Others; readonly result: Result }>();
  return (source, ...others) => {
    const known = made.get(source);
    if (known?.others.every((other, index) => other === others[index])) return known.result;
    const result = make(source, ...others);
    made.set(source, { others, result });
    return result;
  };
}
