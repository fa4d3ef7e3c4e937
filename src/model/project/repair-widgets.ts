import { isRecord, type UnknownRecord } from '../../base/is-record.ts';
import { isSameList } from '../../base/lists.ts';
import {
  asList,
  asRecord,
  asRecords,
  isFilledText,
  readNumber,
  withFields,
} from './repair-fields.ts';
import { type RepairRun, toNameCharacters } from './repair-run.ts';

/** What an optional field may hold. The entries of most lists are left as they are. */
const optionalFields = new Map<string, (value: unknown) => unknown>([
  ['flags', asList],
  ['styleChanges', asRecords],
  ['events', asRecords],
  ['textKeys', asRecord],
  ['listTextKeys', asRecord],
  ['componentOverrides', asRecord],
  ['tableCells', asList],
  ['btnMatrixMap', asList],
  ['linePoints', asList],
  ['chartSeries', asList],
  ['chartAxes', asList],
  ['chartCursors', asList],
  ['meterScales', asList],
  ['meterIndicators', asList],
  ['spanItems', asList],
  ['dropdownOptions', asList],
  ['rollerOptions', asList],
  ['listItems', asList],
  ['msgboxButtons', asList],
  ['tilePages', asList],
  ['menuItems', asList],
  ['animImgSrc', asList],
  ['canvasShapes', asList],
  ['keyboardTargetIds', asList],
  ['winButtons', asList],
  ['tabPages', asList],
]);

/** Repairs a list of widgets with all below them. */
export function repairWidgets(list: unknown, run: RepairRun): readonly unknown[] {
  return repairRecords(
    list,
    (widget) => repairWidget(widget, run),
    () => run.log.add('widgetsDropped'),
  );
}

/** Repairs the records of a list one by one and drops everything else. */
export function repairRecords(
  list: unknown,
  repair: (record: UnknownRecord) => UnknownRecord,
  onDrop: () => void,
): readonly unknown[] {
  if (!Array.isArray(list)) return [];
  const repaired: UnknownRecord[] = [];
  for (const item of list) {
    if (isRecord(item)) repaired.push(repair(item));
    else onDrop();
  }
  return isSameList(repaired, list) ? list : repaired;
}

function repairWidget(widget: UnknownRecord, run: RepairRun): UnknownRecord {
  const complete = hasRequiredFields(widget) ? widget : repairRequiredFields(widget, run);
  const repaired = repairOptionalFields(complete);
  const children = repairWidgets(repaired.children, run);
  // What was wrong below has been counted there.
  if (repaired !== widget) run.log.add('widgetFields');
  return children === repaired.children ? repaired : { ...repaired, children };
}

/** Nearly all widgets have them, and a project has thousands. */
function hasRequiredFields(widget: UnknownRecord): boolean {
  const { type, id, varName, x, y, w, h, properties, children } = widget;
  return (
    isFilledText(type) &&
    isFilledText(id) &&
    isFilledText(varName) &&
    Number.isFinite(x) &&
    Number.isFinite(y) &&
    Number.isFinite(w) &&
    Number.isFinite(h) &&
    isRecord(properties) &&
    Array.isArray(children)
  );
}

function repairRequiredFields(widget: UnknownRecord, run: RepairRun): UnknownRecord {
  const { id, varName, x, y, w, h, properties, children } = widget;
  const type = isFilledText(widget.type) ? widget.type : 'lv_obj';
  return withFields(widget, {
    type,
    id: isFilledText(id) ? id : run.makeFixId(run.taken.ids, 'widget'),
    varName: isFilledText(varName)
      ? varName
      : run.makeFixId(run.taken.varNames, `ui_${toNameCharacters(type)}`),
    x: readNumber(x) ?? 0,
    y: readNumber(y) ?? 0,
    w: readNumber(w) ?? 100,
    h: readNumber(h) ?? 100,
    properties: asRecord(properties) ?? {},
    children: asList(children) ?? [],
  });
}

/** Looks only at the fields that the widget has, since most widgets have few of them. */
function repairOptionalFields(widget: UnknownRecord): UnknownRecord {
  let repaired = widget;
  for (const field in widget) {
    const repair = optionalFields.get(field);
    const value = repair?.(widget[field]);
    if (repair && value !== widget[field]) repaired = withFields(repaired, { [field]: value });
  }
  return repaired;
}
