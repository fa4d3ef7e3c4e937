type Rows = readonly (readonly string[])[];

const defaultRows: Rows = [['Btn1', 'Btn2', 'Btn3']];

/** The rows without blank buttons: LVGL takes an empty text for the end of the map. */
export function buttonRowsOrDefault(rows: Rows): Rows {
  const named = rows
    .map((row) => row.map((text) => text.trim()).filter((text) => text))
    .filter((row) => row.length > 0);
  return named.length > 0 ? named : defaultRows;
}
