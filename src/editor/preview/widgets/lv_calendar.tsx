/*
 * Draws a calendar as a header above a button matrix with a row of day names and six weeks. The
 * date is read once and goes to both, so that they agree on the month. `dayStyles` derives the
 * looks of names, days inside and outside the month and the marked day, and `dayRows` gives each
 * cell one of them.
 */
import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { colorWithOpa } from '../styles/css-colors.ts';
import { previewPalette } from '../styles/preview-palette.ts';
import { borderCss } from '../styles/side-css.ts';
import { filterColors, stateFilter } from '../styles/state-filters.ts';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { ButtonMatrix } from './button-matrix.tsx';
import { calendarDays } from './calendar-days.ts';
import { CalendarHeader, headerHeight } from './calendar-header.tsx';
import { innerLook, styledLook, styleOf } from './derived-looks.ts';

export function CalendarPreview({ widget, look }: PreviewProps) {
  const date = shownDate(widget);
  const { x, y, w, h } = contentBox(look);
  // The header keeps its height even in a low calendar; the matrix shrinks down to 0 instead.
  const matrix = { x, y: y + headerHeight, w, h: Math.max(0, h - headerHeight) };
  return (
    <PreviewBox look={look} style={{ overflow: 'hidden' }}>
      <CalendarHeader look={look} box={{ x, y, w, h: headerHeight }} {...date} />
      <div style={look.placed(matrix)}>
        <ButtonMatrix
          look={innerLook(look, 'lv_calendar@btnmatrix', matrix, { items: 'items' })}
          rows={dayRows(look, date)}
        />
      </div>
    </PreviewBox>
  );
}

interface CalendarDate {
  readonly year: number;
  readonly month: number;
  readonly day: number;
}

function shownDate(widget: WidgetNode): CalendarDate {
  const { year, month, day } = propsOf(widget, 'lv_calendar');
  // A month of 0 becomes 1, and 13 becomes 12. Year and day pass unchanged.
  return { year, month: Math.min(12, Math.max(1, month)), day };
}

function dayRows(look: WidgetLook, { year, month, day }: CalendarDate) {
  const { names, inside, outside, marked } = dayStyles(look);
  const days = calendarDays(year, month);
  // LVGL counts on from the first day, also beyond the end of the month.
  const markedIndex = days.findIndex((some) => some.isOfMonth) + day - 1;
  // February 2026 begins at index 0, so day 30 marks index 29, the cell of 2 March. An index that
  // no cell has marks nothing. The mark is spread last, as its border must win over the missing
  // one of outside days.
  const buttons = days.map((some, index) => ({
    text: String(some.day),
    css: { ...(some.isOfMonth ? inside : outside), ...(index === markedIndex && marked) },
  }));
  const weeks = [0, 1, 2, 3, 4, 5].map((week) => buttons.slice(7 * week, 7 * (week + 1)));
  return [dayNames.map((text) => ({ text, css: names })), ...weeks];
}

/**
 * Begins with Sunday, as the cells of `calendarDays` do; both orders must stay the same.
 */
const dayNames = ['Su', 'Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa'];

function dayStyles(look: WidgetLook) {
  const textColor = look.value('text_color') ?? previewPalette.text;
  // The text colour of the calendar is set for the buttons first, so that all styles below start
  // from it.
  const days = styledLook(look, styleOf('items', { text_color: textColor }));
  // The names, and the days of other months, are disabled buttons without background and border.
  const names: CSSProperties = {
    ...greyed(days),
    ...borderCss('NONE', {}),
    backgroundColor: 'transparent',
    backgroundImage: 'none',
    ...days.backgroundImageCss('items', 'disabled'),
  };
  const greyText = colorWithOpa(
    previewPalette.textMuted,
    days.value('text_opa', 'items', 'disabled'),
  );
  // With this trait the days of other months get a fixed grey, while the names keep the colour of
  // the disabled style.
  const outside = look.traits.greysOtherMonths ? { ...names, color: greyText } : names;
  // When the disabled state is previewed, the days inside the month look like those outside. The
  // mark is a border one pixel wider than that of the days, on the same sides.
  return {
    names,
    outside,
    inside: days.stateOf('items') === 'disabled' ? outside : days.partCss('items'),
    marked: borderCss(days.value('border_side', 'items'), {
      width: `${days.number('border_width', 'items') + 1}px`,
      color: previewPalette.primary,
    }),
  };
}

/** Only its colours: a filter would grey out the mark of the day, too. */
function greyed(days: WidgetLook): CSSProperties {
  const { filter, ...css } = days.partCss('items', { state: 'disabled' });
  // Without a filter in the style there is nothing to apply, and the colours stay as they are.
  const greying = filter && stateFilter(days.widget.type, 'items', 'disabled', days.traits);
  return greying ? filterColors(css, greying) : css;
}
