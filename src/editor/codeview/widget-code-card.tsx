import { Check, ChevronDown, ChevronRight, Copy, RotateCcw, X } from 'lucide-react';
import { type PointerEvent, useEffect, useEffectEvent, useRef } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { clampValue } from '../../base/clamp-value.ts';
import type { Box, Point } from '../../model/geometry/box.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { followPress } from '../controls/follow-press.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { isEscape } from '../controls/pressed-key.ts';
import { isTextEntryElement } from '../controls/text-entry.ts';
import { useCopy } from '../controls/use-copy.ts';
import { useTexts } from '../i18n/texts.ts';
import { accessExpressions } from '../preview/widget-code.ts';
import { CodeCardDetails } from './code-card-details.tsx';
import {
  clampDragged,
  type CodeCardCanvas,
  codeCardLayout,
  codeCardPlace,
  fittedWidth,
  toDesign,
} from './code-card-placement.ts';
import './widget-code-card.css';

export interface WidgetCodeCardProps extends CodeCardCanvas {
  readonly widget: WidgetNode;
  readonly screenName: string;
  /** Around the widget, on the stage. */
  readonly anchor: Box;
  readonly onClose: () => void;
}

/** What the user has done with the card. The next one looks the same. */
interface CardMemory {
  readonly w: number;
  /** As high as its contents until the user resizes it. */
  readonly h?: number;
  /** In the design, so that the card moves with it. */
  readonly dragged?: Point;
  readonly isDetailed: boolean;
}

const cardMemory = createStore<CardMemory>(() => ({
  w: codeCardLayout.width.default,
  isDetailed: false,
}));

/** How C code reaches a widget, and what code there is of it. */
export function WidgetCodeCard({
  widget,
  screenName,
  anchor,
  onClose,
  ...canvas
}: WidgetCodeCardProps) {
  const t = useTexts();
  const card = useRef<HTMLElement>(null);
  const { w: chosenWidth, h, dragged, isDetailed } = useStore(cardMemory);
  const w = fittedWidth(canvas, chosenWidth);
  const { copied, copy } = useCopy<'inScreen' | 'global'>();
  const place = codeCardPlace(canvas, anchor, { w, h }, dragged);
  const access = accessExpressions({ screenName, widget });
  useCloseOnEscape(onClose);

  const move = (press: PointerEvent) => {
    if (press.button !== 0 || (press.target as Element).closest('button')) return;
    followPress(press, press.currentTarget, {
      move({ dx, dy }) {
        const moved = clampDragged(canvas, w, { x: place.x + dx, y: place.y + dy });
        cardMemory.setState({ dragged: toDesign(canvas, moved) });
      },
      cancel: () => cardMemory.setState({ dragged }),
    });
  };
  const resize = (press: PointerEvent) => {
    if (press.button !== 0) return;
    const start = h ?? card.current?.offsetHeight ?? codeCardLayout.height.whenAutomatic;
    const { width, height } = codeCardLayout;
    followPress(press, press.currentTarget, {
      move: ({ dx, dy }) =>
        cardMemory.setState({
          w: clampValue(w + dx, width.min, width.max),
          h: clampValue(start + dy, height.min, height.max),
        }),
      cancel: () => cardMemory.setState({ w: chosenWidth, h }),
    });
  };
  const field = (name: keyof typeof access, label: string, hint: string) => (
    <div className="code-card-field">
      <span className="field-label" title={hint}>
        {label}
      </span>
      <code className="cut" title={access[name]}>
        {access[name]}
      </code>
      <IconButton
        label={t(copied === name ? 'codeNav.card.copied' : 'common.copy')}
        className="small"
        onClick={() => void copy(name, access[name])}
      >
        {copied === name ? <Check size={12} /> : <Copy size={12} />}
      </IconButton>
    </div>
  );
  return (
    <section
      ref={card}
      aria-label={widget.varName}
      className="window code-card"
      style={{ left: place.x, top: place.y, width: w, height: h }}
    >
      <header onPointerDown={move}>
        <b className="cut">{widget.varName}</b>
        <span className="hint">{widget.type}</span>
        {dragged && (
          <IconButton
            label={t('codeNav.card.resetPosition')}
            className="small"
            onClick={() => cardMemory.setState({ dragged: undefined })}
          >
            <RotateCcw size={12} />
          </IconButton>
        )}
        <IconButton label={t('codeNav.card.close')} className="small" onClick={onClose}>
          <X size={14} />
        </IconButton>
      </header>
      {field('inScreen', t('codeNav.card.copyInScreen'), t('codeNav.card.copyInScreenHint'))}
      {field('global', t('codeNav.card.copyGlobal'), t('codeNav.card.copyGlobalHint'))}
      <button
        type="button"
        className="code-card-toggle"
        aria-expanded={isDetailed}
        onClick={() => cardMemory.setState({ isDetailed: !isDetailed })}
      >
        {isDetailed ? <ChevronDown size={14} /> : <ChevronRight size={14} />}
        {t('codeNav.card.details')}
      </button>
      {isDetailed && (
        <CodeCardDetails
          key={widget.id}
          widget={widget}
          screenName={screenName}
          fill={h !== undefined}
        />
      )}
      <i className="code-card-grip" onPointerDown={resize} />
    </section>
  );
}

function useCloseOnEscape(onClose: () => void): void {
  const close = useEffectEvent(onClose);
  useEffect(() => {
    const handle = (press: KeyboardEvent) => {
      if (!isEscape(press) || press.defaultPrevented || isTextEntryElement(press.target)) return;
      close();
    };
    window.addEventListener('keydown', handle);
    return () => window.removeEventListener('keydown', handle);
  }, []);
}
