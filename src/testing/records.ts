/*
 * Makes complete records from defaults, with the caller's fields laid over them. The merge is
 * shallow: a given display or projectInfo replaces the default one as a whole. Each call makes new
 * objects, so tests don't share them.
 */
import type { ProjectDocument } from '../model/project/project-document.ts';
import type { Screen } from '../model/project/screen.ts';
import type { StyleChange, StyleValue } from '../model/styles/style-change.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';

/** A widget with only what a test is about. */
export function aWidget(type: string, fields: Partial<WidgetNode> = {}): WidgetNode {
  // The id also becomes the varName unless the fields give another. Without an id both are the
  // type, so two widgets of one type in a design need ids of their own.
  const id = fields.id ?? type;
  return {
    id,
    type,
    varName: id,
    x: 0,
    y: 0,
    w: 100,
    h: 40,
    properties: {},
    children: [],
    ...fields,
  };
}

/** A style of one part, for the default state unless told otherwise. */
export function aStyle(
  part: string,
  property: string,
  value: StyleValue,
  state = 'default',
): StyleChange {
  return { part, state, property, value };
}

export function aScreen(fields: Partial<Screen> = {}): Screen {
  return { id: 'screen', name: 'screen', widgets: [], ...fields };
}

export function aProject(fields: Partial<ProjectDocument> = {}): ProjectDocument {
  return {
    version: '1.0.0',
    lvglVersion: 'v8.3.11',
    projectInfo: {
      name: 'demo',
      createdAt: '2027-01-01T00:00:00.000Z',
      modifiedAt: '2027-01-01T00:00:00.000Z',
    },
    display: { width: 480, height: 320, colorDepth: 16 },
    screens: [aScreen()],
    assets: { fonts: [], images: [], videos: [] },
    ...fields,
  };
}
