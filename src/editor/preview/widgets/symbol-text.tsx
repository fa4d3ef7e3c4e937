import '../text-line.css';

/** One of LVGL's symbols, on the line that its text stands on. */
export function SymbolText({ children }: { readonly children: string }) {
  return <span className="text-line">{children}</span>;
}
