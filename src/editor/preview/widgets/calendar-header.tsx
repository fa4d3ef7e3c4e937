/*
 * Draws the top strip of a calendar as one flex row: two square buttons with the year and the
 * English month name between them. The fixed header height and the pads of the look decide the
 * side of the buttons, and the title takes the width that is left.
 */
import type { CSSProperties } from 'react';
import type { Box } from '../../../model/geometry/box.ts';
import { noPadding } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';
import { innerCss } from './derived-looks.ts';
import { SymbolText } from './symbol-text.tsx';
import { TextBlock } from './text-block.tsx';

interface CalendarHeaderProps {
  readonly look: WidgetLook;
  readonly box: Box;
  readonly year: number;
  /**
   * Counts from 1, so 12 shows December; a number outside 1 to 12 would print "undefined".
   */
  readonly month: number;
}

/** In px, whatever the size of the calendar. */
export const headerHeight = 43;

/** The shown month between the buttons that turn to the next ones. */
export function CalendarHeader({ look, box, year, month }: CalendarHeaderProps) {
  const { padSmall, padTiny } = look.sizes;
  // Padding and button together fill the height: pads of 10 and 5 would leave 43 - 10 - 5 = 28.
  const side = headerHeight - padSmall - padTiny;
  const button: CSSProperties = {
    ...innerCss(look, 'lv_btn'),
    ...noPadding,
    display: 'grid',
    placeContent: 'center',
    flex: 'none',
    width: side,
    height: side,
  };
  return (
    <div
      style={{
        ...look.placed(box),
        display: 'flex',
        alignItems: 'center',
        columnGap: padSmall,
        paddingTop: padSmall,
        paddingRight: padSmall,
        paddingBottom: padTiny,
        paddingLeft: padSmall,
      }}
    >
      <div style={button}>
        <SymbolText>{'\uF053'}</SymbolText>
      </div>
      <div style={{ ...titleCss, marginTop: Math.trunc((side - look.font().lineHeight) / 2) }}>
        <TextBlock isUnbroken>{`${year} ${monthNames[month - 1]}`}</TextBlock>
      </div>
      <div style={button}>
        <SymbolText>{'\uF054'}</SymbolText>
      </div>
    </div>
  );
}

/**
 * `minWidth: 0` and the hidden overflow let the title get narrower than its unbroken text, which
 * would otherwise push the right button outwards. `flex-start` leaves its height to the
 * whole-pixel `marginTop`.
 */
const titleCss: CSSProperties = {
  alignSelf: 'flex-start',
  flex: 1,
  minWidth: 0,
  overflow: 'hidden',
  textAlign: 'center',
};

// Generated code leaves them as they are in LVGL, whatever the languages of the project.
const monthNames = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];
