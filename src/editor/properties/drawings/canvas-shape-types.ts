/*
 * Describes each type of canvas shape for the interface in a single table: name prefix, text keys
 * and icon. The order of the entries is also data, because `shapeTypeOrder` is read from it and
 * fills the type selection of the shape editor.
 */
import {
  CircleDashed,
  ImageIcon,
  type LucideIcon,
  Pentagon,
  Slash,
  Square,
  Type,
} from 'lucide-react';
import type { TextKey } from '../../i18n/texts.ts';
import type { ShapeType } from './canvas-shapes.ts';

interface ShapeTypeDef {
  /** A shape is listed under it, with its place in the list. */
  readonly namePrefix: string;
  /**
   * A key and not the text itself, so the component that shows it translates it while rendering.
   */
  readonly label: TextKey;
  readonly addLabel: TextKey;
  readonly Icon: LucideIcon;
}

/** In the order in which they are offered. */
export const canvasShapeTypes: Readonly<Record<ShapeType, ShapeTypeDef>> = {
  RECT: {
    namePrefix: 'rect',
    label: 'properties.canvas.typeRect',
    addLabel: 'properties.canvas.addRect',
    Icon: Square,
  },
  TEXT: {
    namePrefix: 'text',
    label: 'properties.canvas.typeText',
    addLabel: 'properties.canvas.addText',
    Icon: Type,
  },
  IMAGE: {
    namePrefix: 'img',
    label: 'properties.canvas.typeImage',
    addLabel: 'properties.canvas.addImage',
    Icon: ImageIcon,
  },
  ARC: {
    namePrefix: 'arc',
    label: 'properties.canvas.typeArc',
    addLabel: 'properties.canvas.addArc',
    Icon: CircleDashed,
  },
  LINE: {
    namePrefix: 'line',
    label: 'properties.canvas.typeLine',
    addLabel: 'properties.canvas.addLine',
    Icon: Slash,
  },
  POLYGON: {
    namePrefix: 'polygon',
    label: 'properties.canvas.typePolygon',
    addLabel: 'properties.canvas.addPolygon',
    Icon: Pentagon,
  },
};

/**
 * String keys like these come back in the order they are written, so moving an entry moves its
 * option. `Object.keys` is typed as returning plain strings, hence the cast; the `Record` type
 * above makes the compiler demand an entry for each shape type.
 */
export const shapeTypeOrder = Object.keys(canvasShapeTypes) as ShapeType[];
