/** By widget type, then by text property or list field: which C setter a translated text goes to. */
type SetterTable<Kind extends string> = Readonly<Record<string, Readonly<Record<string, Kind>>>>;

/** The text properties that can be bound to a translation key. */
export const textSetterTable = setterTable({
  lv_label: { text: 'label' },
  lv_btn: { text: 'btn_label' },
  lv_imgbtn: { text: 'btn_label' },
  lv_checkbox: { text: 'checkbox' },
  lv_textarea: { text: 'textarea', placeholder: 'textarea_placeholder' },
  lv_win: { title: 'win_title', content: 'win_content' },
  lv_msgbox: { title: 'msgbox_title', text: 'msgbox_text' },
  lv_menu: { title: 'menu_title' },
});

/** The lists whose items can be bound. */
export const listTextSetterTable = setterTable({
  lv_dropdown: { dropdownOptions: 'dropdown_options' },
  lv_roller: { rollerOptions: 'roller_options' },
  lv_msgbox: { msgboxButtons: 'msgbox_buttons' },
  lv_btnmatrix: { btnMatrixMap: 'btnmatrix_map' },
  lv_list: { listItems: 'list_items' },
  lv_table: { tableCells: 'table_cells' },
  lv_span: { spanItems: 'span_items' },
  lv_tabview: { tabPages: 'tabview_tabs', tabPageContents: 'tabview_contents' },
  lv_menu: { menuItems: 'menu_items' },
});

export type TextSetterKind = KindOf<typeof textSetterTable>;
export type ListTextSetterKind = KindOf<typeof listTextSetterTable>;

type KindOf<Table> = Table extends SetterTable<infer Kind> ? Kind : never;

/** Lets the compiler gather the kinds from the rows. */
function setterTable<Kind extends string>(rows: SetterTable<Kind>): SetterTable<Kind> {
  return rows;
}
