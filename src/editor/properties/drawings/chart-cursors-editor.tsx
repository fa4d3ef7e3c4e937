/*
 * Lists the cursors of a chart and opens a window with the fields of one of them. The list comes
 * from the widget, and a change to it is stored in the design as a whole new list. A cursor either
 * follows a point of a series or sits at a fixed position, and its mode decides which fields are
 * shown. Values that are missing or unknown are replaced for display and stay as they are in the
 * record until the user edits them.
 */
import { numberedName } from '../../../model/naming/free-name.ts';
import type { ChartDir } from '../../../model/widgets/chart-cursors.ts';
import type { ChartCursor } from '../../../model/widgets/widget-lists.ts';
import { ColorSwatch } from '../../controls/colors/color-button.tsx';
import { ColorField } from '../../controls/colors/color-field.tsx';
import { paintCss } from '../../controls/colors/color-gradient.ts';
import { ListEditor, type ListEntry } from '../../controls/list-editor.tsx';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import type { WidgetSectionProps } from '../widget-section.ts';

/** Lines that mark a place in a chart. */
export function ChartCursorsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const { id, chartCursors = [], chartSeries = [] } = widget;
  // Used to keep the name of a new cursor from repeating one that is taken.
  const names = chartCursors.map(({ name }) => name);
  const seriesNames = chartSeries.map(({ name }) => name);
  return (
    <ListEditor<ChartCursor>
      title={t('properties.chart.cursors')}
      items={chartCursors}
      onChange={(cursors) => design.setWidgetLists(id, { chartCursors: cursors })}
      adders={[
        {
          label: t('properties.chart.addCursor'),
          // With at least one series, a new cursor points at the first point of the first series.
          // With none it starts in 'pos' mode at 50, 50, as there is no point to follow. Both sets
          // of values are filled in either way, so switching the mode later finds usable ones.
          create: () => ({
            name: numberedName('cursor_', (name) => names.includes(name), chartCursors.length),
            color: '#F44336',
            dir: 'all',
            mode: chartSeries.length > 0 ? 'point' : 'pos',
            x: 50,
            y: 50,
            seriesIndex: 0,
            pointId: 0,
          }),
        },
      ]}
      removeLabel={t('properties.chart.removeCursor')}
      entryWindow={{
        title: () => t('properties.chart.cursorEditTitle'),
        closeLabel: t('common.close'),
        initialWidth: 340,
        initialHeight: 300,
        minWidth: 300,
        minHeight: 260,
        // The names belong to the widget and not to the cursor, so they are added to what the list
        // passes for an entry.
        children: (entry) => <CursorFields {...entry} seriesNames={seriesNames} />,
      }}
    >
      {({ item, index }) => (
        <>
          <ColorSwatch paint={paintCss(item.color)} />
          <span className="cut">{item.name ?? `cursor_${index}`}</span>
          <small className="muted">{t(`properties.chart.cursorDirs.${directionOf(item)}`)}</small>
        </>
      )}
    </ListEditor>
  );
}

/**
 * The order of the options in the direction selection. `directionOf` also uses the list to tell
 * which stored directions are known.
 */
const cursorDirections: readonly ChartDir[] = [
  'all',
  'hor',
  'ver',
  'right',
  'left',
  'top',
  'bottom',
];

/**
 * A missing or unknown direction counts as 'all'. The result becomes part of a text key, so an
 * unchecked value could ask for a text that does not exist. Returning the element that was found
 * gives the `ChartDir` type without a cast.
 */
function directionOf({ dir }: ChartCursor): ChartDir {
  return cursorDirections.find((direction) => direction === dir) ?? 'all';
}

interface CursorFieldsProps extends ListEntry<ChartCursor> {
  readonly seriesNames: readonly string[];
}

/**
 * Selections work with strings, so the series index is turned into text and back. It is also
 * capped for display: with three series, a stored index of 5 selects '2', the last one. Without
 * series the cap gives '-1', which matches no option, and the selection is disabled. The stored
 * index stays 5 until the user picks a series.
 */
function CursorFields({ item, replace, seriesNames }: CursorFieldsProps) {
  const t = useTexts();
  const { color, x = 0, y = 0, seriesIndex = 0, pointId = 0 } = item;
  // Whatever is not 'point' counts as a fixed position, including a cursor without a mode.
  const mode = item.mode === 'point' ? 'point' : 'pos';
  // Lays the patch over the whole stored cursor. Switching the mode therefore keeps the position
  // and the series reference, and switching back shows them again. It starts from `item` and not
  // from the defaults above, so those are not stored along with an unrelated edit.
  const change = (patch: Partial<ChartCursor>) => replace({ ...item, ...patch });
  return (
    <>
      <PropertyRow label={t('properties.chart.color')}>
        <ColorField value={color} onChange={(chosen) => change({ color: chosen })} />
      </PropertyRow>
      <PropertyRow label={t('properties.chart.cursorDir')}>
        <Select
          value={directionOf(item)}
          options={cursorDirections.map((dir) => ({
            value: dir,
            label: t(`properties.chart.cursorDirs.${dir}`),
          }))}
          onChange={(dir) => change({ dir })}
        />
      </PropertyRow>
      <PropertyRow label={t('properties.chart.cursorMode')}>
        <Select
          value={mode}
          options={[
            { value: 'point', label: t('properties.chart.cursorModePoint') },
            { value: 'pos', label: t('properties.chart.cursorModePos') },
          ]}
          onChange={(chosen) => change({ mode: chosen })}
        />
      </PropertyRow>
      {mode === 'point' ? (
        <>
          <PropertyRow label={t('properties.chart.cursorSeries')}>
            <Select
              value={String(Math.min(seriesIndex, seriesNames.length - 1))}
              options={seriesNames.map((name, index) => ({ value: String(index), label: name }))}
              placeholder={t('properties.chart.cursorNoSeries')}
              disabled={seriesNames.length === 0}
              onChange={(index) => change({ seriesIndex: Number(index) })}
            />
          </PropertyRow>
          <PropertyRow label={t('properties.chart.cursorPointId')}>
            <NumberInput
              value={pointId}
              min={0}
              deferTyping
              onChange={(index) => change({ pointId: index })}
            />
          </PropertyRow>
        </>
      ) : (
        <PropertyRow label={t('properties.chart.cursorPos')}>
          <NumberInput value={x} deferTyping onChange={(pixels) => change({ x: pixels })} />
          <NumberInput value={y} deferTyping onChange={(pixels) => change({ y: pixels })} />
        </PropertyRow>
      )}
    </>
  );
}
