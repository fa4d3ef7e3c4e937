import type { ReactNode } from 'react';
import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { componentInstanceType } from '../../model/widgets/widget-node.ts';

const solid = { fill: 'currentColor', stroke: 'none' } as const;

const sun = <circle cx="8.5" cy="9" r="1.5" />;
const hill = <path d="m4 17 5-5 4 4 3-3 4 4" />;
const gauge = <path d="M4.2 18.5a9 9 0 1 1 15.6 0" />;
const box = <rect x="3" y="4" width="18" height="16" rx="2" />;
const field = <rect x="2" y="7" width="20" height="10" rx="2" />;
const bottomlessArc = 'M3 17a9 9 0 0 1 18 0';

/** Line drawings on a grid of 24 units. */
export const widgetDrawings: Readonly<
  Record<WidgetType | typeof componentInstanceType, ReactNode>
> = {
  lv_btn: (
    <>
      <rect x="2" y="7" width="20" height="10" rx="5" />
      <path d="M9 12h6" />
    </>
  ),
  lv_label: <path d="M5 7V5h14v2M12 5v14M9.5 19h5" />,
  lv_img: (
    <>
      {box}
      {sun}
      {hill}
    </>
  ),
  lv_gif: (
    <>
      {box}
      <path
        {...solid}
        fillRule="evenodd"
        d="M12 7.2a4.8 4.8 0 1 0 0 9.6a4.8 4.8 0 0 0 0-9.6zm-1.4 2.3 3.9 2.5-3.9 2.5z"
      />
    </>
  ),
  lv_imgbtn: (
    <>
      <rect x="3" y="4" width="18" height="16" rx="6" />
      {sun}
      <path d="m5 18 4-5 4 4 3-3 3.5 3.5" />
    </>
  ),
  lv_animimg: (
    <>
      <path d="M5 9l-3 3 3 3" />
      <rect x="8" y="5" width="14" height="14" rx="2" />
      <path d="m9 17 4-4 3 3 2-2 3 3" />
    </>
  ),
  lv_slider: (
    <>
      <path d="M2 12h10M18 12h4" />
      <circle cx="15" cy="12" r="3" />
    </>
  ),
  lv_switch: (
    <>
      <rect x="2" y="6" width="20" height="12" rx="6" />
      <circle cx="8" cy="12" r="2.6" />
    </>
  ),
  lv_checkbox: (
    <>
      <rect x="3" y="3" width="18" height="18" rx="4" />
      <path d="m8 12 3 3 5-6" />
    </>
  ),
  lv_textarea: (
    <>
      <rect x="4" y="2" width="16" height="20" rx="3" />
      <path d="M8 8h8M8 12h8M8 16h4" />
    </>
  ),
  lv_bar: (
    <>
      <rect x="2" y="8" width="20" height="8" rx="4" />
      <rect {...solid} x="2" y="8" width="12" height="8" rx="4" />
    </>
  ),
  lv_arc: <path d="M7 19.5a9 9 0 1 1 10 0M12 7v5l3 2" />,
  lv_chart: <path d="M4 4v16h16M7 15l4-5 3 3 5-7" />,
  lv_obj: (
    <>
      <rect x="3" y="3" width="18" height="18" rx="3" />
      <path d="M7 8h10M7 12h10M7 16h5" />
    </>
  ),
  lv_tabview: (
    <>
      {box}
      <path d="M3 9h18M9 4v5M15 4v5" />
    </>
  ),
  lv_btnmatrix: (
    <path d="M3 6h4v4H3zM10 6h4v4h-4zM17 6h4v4h-4zM3 14h4v4H3zM10 14h4v4h-4zM17 14h4v4h-4z" />
  ),
  lv_span: (
    <>
      <path d="M4 6h16M19 12h1M4 18h12" />
      <path strokeWidth="4" d="M5 12h9" />
    </>
  ),
  lv_dropdown: (
    <>
      {field}
      <path d="M5.5 12H11M14.5 7v10M17 11l1.3 1.7 1.3-1.7" />
    </>
  ),
  lv_msgbox: (
    <>
      {box}
      <path d="M3 8.5h18M7 12h10M7 16h3M14 16h3" />
    </>
  ),
  lv_table: (
    <>
      {box}
      <path d="M3 9.3h18M3 14.7h18M9 4v16M15 4v16" />
    </>
  ),
  lv_list: (
    <>
      {box}
      <path d="M7.5 9.5h.01M11 9.5h6M7.5 14.5h.01M11 14.5h6" />
    </>
  ),
  lv_calendar: (
    <>
      <rect x="3" y="5" width="18" height="16" rx="2" />
      <path d="M8 3v4M16 3v4M3 10h18" />
      <path {...solid} d="M6 13h3v3H6zM10.5 13h3v3h-3zM15 13h3v3h-3z" />
    </>
  ),
  lv_tileview: (
    <>
      <rect x="3" y="3" width="7.5" height="7.5" rx="2" />
      <rect x="13.5" y="3" width="7.5" height="7.5" rx="2" />
      <rect x="3" y="13.5" width="7.5" height="7.5" rx="2" />
      <rect x="13.5" y="13.5" width="7.5" height="7.5" rx="2" />
    </>
  ),
  lv_menu: <path d="M4 6h16M4 12h16M4 18h9" />,
  lv_keyboard: (
    <>
      <rect x="2" y="6" width="20" height="12" rx="2" />
      <path d="M6 10h1M11.5 10h1M17 10h1M8 14h8" />
    </>
  ),
  lv_canvas: (
    <>
      <path d="M12 4H5a2 2 0 0 0-2 2v13a2 2 0 0 0 2 2h13a2 2 0 0 0 2-2v-7" />
      <path d="m9 15 1-4 8.5-8.5L21.5 5.5 13 14z" />
    </>
  ),
  lv_line: (
    <>
      <path d="M6 18 18 6" />
      <circle {...solid} cx="5.5" cy="18.5" r="2.5" />
      <circle {...solid} cx="18.5" cy="5.5" r="2.5" />
    </>
  ),
  lv_colorwheel: (
    <>
      <circle cx="12" cy="12" r="9" />
      <circle cx="12" cy="12" r="4" />
      <path d="M12 3v5M12 16v5M3 12h5M16 12h5" />
    </>
  ),
  lv_win: (
    <>
      {box}
      <path d="M3 9h18M6 6.5h.01M9 6.5h.01M12 6.5h.01" />
    </>
  ),
  lv_roller: (
    <>
      <rect x="6" y="2" width="12" height="20" rx="3" />
      <path d="M6 9h12M6 15h12M10.3 6.3 12 4.7l1.7 1.6M10.3 17.7l1.7 1.6 1.7-1.6" />
    </>
  ),
  lv_spinbox: (
    <>
      {field}
      <path d="M6 12h6M16 10l2 2-2 2" />
    </>
  ),
  lv_meter: (
    <>
      {gauge}
      <path d="m12 14 4-5" />
      <circle {...solid} cx="12" cy="14" r="2" />
    </>
  ),
  lv_scale: (
    <>
      {gauge}
      <path d="M12 5v3M5.6 7.6l2.1 2.1M18.4 7.6l-2.1 2.1M12 16v-4" />
    </>
  ),
  lv_arclabel: (
    <>
      <path opacity="0.35" d={bottomlessArc} />
      <path strokeWidth="3.5" strokeLinecap="butt" strokeDasharray="4 4.09" d={bottomlessArc} />
    </>
  ),
  lv_barcode: (
    <>
      <path strokeLinecap="butt" d="M7.5 5v14M10.5 5v14M17.5 5v14" />
      <path strokeLinecap="butt" strokeWidth="3" d="M4 5v14M14 5v14M21 5v14" />
    </>
  ),
  lv_led: <path d="M9 16a5 5 0 1 1 6 0zM9.5 19h5M10.5 22h3M12 2v2M5 5l1.4 1.4M19 5l-1.4 1.4" />,
  lv_spinner: (
    <>
      <circle opacity="0.35" cx="12" cy="12" r="8" />
      <path strokeWidth="3.5" d="M12 4a8 8 0 0 1 8 8" />
    </>
  ),
  lv_qrcode: (
    <>
      <rect x="2.5" y="2.5" width="19" height="19" rx="2" />
      <path {...solid} d="M5.5 5.5h5v5h-5zM13.5 5.5h5v5h-5zM5.5 13.5h5v5h-5z" />
      <path
        {...solid}
        d="M13.5 13.5h2v2h-2zM16.5 16.5h2v2h-2zM16.5 13.5h2v2h-2zM13.5 16.5h2v2h-2z"
      />
    </>
  ),
  ui_component: (
    <path d="m12 2.5 3.3 3.3L12 9.1 8.7 5.8zM18.2 8.7l3.3 3.3-3.3 3.3-3.3-3.3zM12 14.9l3.3 3.3-3.3 3.3-3.3-3.3zM5.8 8.7 9.1 12l-3.3 3.3L2.5 12z" />
  ),
};
