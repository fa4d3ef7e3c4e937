/*
 * Finds for a command about one widget the library method that carries it out. The caller passes
 * the command and gets a function back, which it then runs with the library and the widget's
 * handle, so the type is checked before any handle is needed. The table is keyed by command type,
 * and the compiler refuses it while a type lacks its entry.
 */
import type {
  CanvasCommand,
  GeometryCommand,
  PropertyCommand,
} from '../../bridge/canvas-operations.ts';
import type { CanvasLibrary } from './canvas-library.ts';

/** The command of one type, or those of several. */
export type CommandOf<Type, Command = CanvasCommand> = Command extends { type: infer Types }
  ? Type extends Types
    ? Command
    : never
  : never;

/** Commands that are one call of the library for the widget's object. */
export type WidgetCommand = GeometryCommand | PropertyCommand | CommandOf<'DELETE_WIDGET'>;

type LibraryCall = (library: CanvasLibrary, handle: bigint) => void;

export function libraryCall(command: WidgetCommand): LibraryCall {
  const { type } = command;
  // The types promise a known command, but data at run time may differ. A plain lookup would also
  // find inherited names such as 'toString'.
  if (!Object.hasOwn(calls, type)) throw new Error(`Unknown command type: ${type}`);
  // TypeScript can't see that the entry found by this type takes this very command, hence the
  // cast.
  return (library, handle) => calls[type](library, handle, command as never);
}

const calls: {
  readonly [Type in WidgetCommand['type']]: (
    library: CanvasLibrary,
    handle: bigint,
    command: CommandOf<Type>,
  ) => void;
} = {
  // Deletes the native object only. The caller has to drop the handles of it and its children.
  DELETE_WIDGET: (library, handle) => library.deleteWidget(handle),
  MOVE_FOREGROUND: (library, handle) => library.moveForeground(handle),
  MOVE_BACKGROUND: (library, handle) => library.moveBackground(handle),
  SET_POSITION: (library, handle, { x, y }) => library.setPosition(handle, x, y),
  SET_SIZE: (library, handle, { width, height }) => library.setSize(handle, width, height),
  SET_TEXT: (library, handle, { text }) => library.setText(handle, text),
  SET_BG_COLOR: (library, handle, { colorArgb }) => library.setBgColor(handle, colorArgb),
  SET_VALUE: (library, handle, { value }) => library.setValue(handle, value),
  SET_RANGE: (library, handle, { min, max }) => library.setRange(handle, min, max),
  SET_CHECKED: (library, handle, { checked }) => library.setChecked(handle, checked),
  SET_RADIUS: (library, handle, { radius }) => library.setRadius(handle, radius),
  SET_BORDER_WIDTH: (library, handle, { width }) => library.setBorderWidth(handle, width),
  SET_BORDER_COLOR: (library, handle, { colorArgb }) => library.setBorderColor(handle, colorArgb),
  SET_FONT_SIZE: (library, handle, { size }) => library.setFontSize(handle, size),
  SET_OPACITY: (library, handle, { opa }) => library.setOpacity(handle, opa),
  SET_SHADOW: (library, handle, { width, spread, colorArgb }) =>
    library.setShadow(handle, width, spread, colorArgb),
  // Fields are taken by name but passed by position: top 1, right 2, bottom 3 and left 4 arrive as
  // 1, 2, 3, 4.
  SET_PADDING: (library, handle, { top, right, bottom, left }) =>
    library.setPadding(handle, top, right, bottom, left),
  SET_TEXT_ALIGN: (library, handle, { align }) => library.setTextAlign(handle, align),
  SET_OPTIONS: (library, handle, { options }) => library.setOptions(handle, options),
  SET_MAP: (library, handle, { map }) => library.setMap(handle, map),
  SET_COL_COUNT: (library, handle, { count }) => library.setColCount(handle, count),
  SET_ROW_COUNT: (library, handle, { count }) => library.setRowCount(handle, count),
  SET_VISIBLE_ROW_COUNT: (library, handle, { count }) => library.setVisibleRowCount(handle, count),
  SET_BRIGHTNESS: (library, handle, { brightness }) => library.setBrightness(handle, brightness),
};
