/*
 * Draws a button for each known place, with an icon and a label chosen by its kind. A click passes
 * the place's path to `onOpen`, and the place whose path equals `current` is marked.
 */
import { Clock, FileText, HardDrive, House, type LucideIcon, Monitor } from 'lucide-react';
import type { KnownPlace } from '../../../bridge/window-operations.ts';
import { useDialogTexts } from './dialog-texts.ts';
import { splitPath } from './file-paths.ts';

export interface PlaceListProps {
  readonly places: readonly KnownPlace[];
  readonly current: string | undefined;
  readonly onOpen: (path: string) => void;
}

/**
 * The record must cover each kind, so a new kind without an icon doesn't compile.
 */
const icons: Readonly<Record<KnownPlace['kind'], LucideIcon>> = {
  home: House,
  desktop: Monitor,
  documents: FileText,
  drive: HardDrive,
  recent: Clock,
};

/** Folders that are one click away. */
export function PlaceList({ places, current, onOpen }: PlaceListProps) {
  const texts = useDialogTexts();
  const labelOf = ({ kind, path }: KnownPlace) => {
    if (kind === 'drive') return path;
    // A recent folder goes by its last part: '/home/demo' becomes 'demo'. A path that ends in a
    // separator has an empty name and is shown whole.
    return kind === 'recent' ? splitPath(path).name || path : texts.places[kind];
  };
  return (
    <nav className="places">
      {places.map((place) => {
        const Icon = icons[place.kind];
        return (
          <button
            key={place.path}
            type="button"
            className="btn ghost"
            title={place.path}
            aria-current={place.path === current}
            onClick={() => onOpen(place.path)}
          >
            <Icon size={16} />
            <span className="cut">{labelOf(place)}</span>
          </button>
        );
      })}
    </nav>
  );
}
