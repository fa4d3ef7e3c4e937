import { Plus } from 'lucide-react';
import { type CSSProperties, type MouseEvent, type ReactNode, useRef, useState } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { maxCustomColors } from '../../state/preferences.ts';
import { useDesign } from '../../state/use-design.ts';
import { ContextMenu } from '../context-menu.tsx';
import { useOneTabStop } from '../use-one-tab-stop.ts';
import { basicColors } from './basic-colors.ts';
import { paintCss } from './color-gradient.ts';
import type { ColorDraft } from './color-picker.tsx';
import { hexWithAlpha, opacityPercent, parseHexAlpha } from './color-values.ts';

export interface BasicColorsProps {
  readonly chosen: string;
  readonly onChoose: (color: string) => void;
}

export function BasicColors({ chosen, onChoose }: BasicColorsProps) {
  const t = useTexts();
  const grid = useRef<HTMLDivElement>(null);
  const gridKeys = useOneTabStop(grid);
  return (
    <section>
      <div className="color-caption">
        <h3>{t('colorPicker.basicColors')}</h3>
      </div>
      <div ref={grid} className="color-grid" {...gridKeys}>
        {basicColors.map((color) => (
          <Swatch
            key={color}
            title={color}
            paint={{ background: color }}
            isChosen={color === chosen}
            onClick={() => onChoose(color)}
          />
        ))}
      </div>
    </section>
  );
}

type CustomColor = Pick<ColorDraft, 'color' | 'opacity'>;

export interface CustomColorsProps {
  /** What can be added; nothing while it wouldn't be clear which colour is meant. */
  readonly chosen?: CustomColor;
  readonly onChoose: (color: CustomColor) => void;
}

/** Colours that the user keeps, for every project. */
export function CustomColors({ chosen, onChoose }: CustomColorsProps) {
  const t = useTexts();
  const colors = useDesign((state) => state.customColors);
  const [menu, setMenu] = useState<{ x: number; y: number; color: string }>();
  const grid = useRef<HTMLDivElement>(null);
  const gridKeys = useOneTabStop(grid);
  const chosenKey = chosen && hexWithAlpha(chosen.color, chosen.opacity);
  const openMenu = (event: MouseEvent, color: string) => {
    event.preventDefault();
    setMenu({ x: event.clientX, y: event.clientY, color });
  };
  return (
    <section>
      <div className="color-caption">
        <h3>{t('colorPicker.customColors')}</h3>
        <button
          type="button"
          className="btn small"
          disabled={!chosenKey || colors.includes(chosenKey)}
          onClick={() => chosenKey && design.addCustomColor(chosenKey)}
        >
          <Plus size={14} />
          {t('colorPicker.addCustom')}
        </button>
      </div>
      <div ref={grid} className="color-grid custom" {...gridKeys}>
        {colors.map((key) => {
          const { color, opacity } = parseHexAlpha(key);
          return (
            <Swatch
              key={key}
              title={`${color} ${opacityPercent(opacity)}%`}
              paint={paintCss(color, opacity)}
              isChosen={key === chosenKey}
              onClick={() => onChoose({ color, opacity })}
              onContextMenu={(event) => openMenu(event, key)}
            />
          );
        })}
        {Array.from({ length: maxCustomColors - colors.length }, (_, index) => (
          <span key={index} className="color-slot" />
        ))}
      </div>
      {menu && (
        <ContextMenu
          {...menu}
          entries={[
            {
              id: 'delete',
              label: 'common.delete',
              run: () => design.removeCustomColor(menu.color),
            },
          ]}
          onClose={() => setMenu(undefined)}
        />
      )}
    </section>
  );
}

interface SwatchProps {
  readonly title: string;
  readonly paint: CSSProperties;
  readonly isChosen: boolean;
  readonly onClick: () => void;
  readonly onContextMenu?: (event: MouseEvent) => void;
}

function Swatch({ title, paint, isChosen, ...events }: SwatchProps): ReactNode {
  return (
    <button type="button" title={title} aria-label={title} aria-pressed={isChosen} {...events}>
      <span style={paint} />
    </button>
  );
}
