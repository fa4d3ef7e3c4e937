import type { PreviewStyle } from '../../../bridge/preview-operations.ts';
import { liveStyleValue } from '../../../model/styles/live-styles.ts';
import { type StyleChange, styleChangeKey } from '../../../model/styles/style-change.ts';
import type { DesignState, ScreenStylePreview } from '../../state/design-state.ts';
import { designStore } from '../../state/design-store.ts';
import { activeScreen } from '../../state/edited-document.ts';
import { hostApi } from '../../state/host-api.ts';
import { canvasScene } from '../canvas-scene.ts';

/** Shows in the live preview what a style editor tries out. Answers how to end that. */
export function followStylePreviews(requestFrame: () => void): () => void {
  let shown: readonly PreviewStyle[] = [];
  return designStore.subscribe((state, previous) => {
    const isSame =
      state.stylePreview === previous.stylePreview &&
      state.screenStylePreview === previous.screenStylePreview;
    if (isSame) return;
    const tried = triedStyles(state);
    const over = shown.filter((old) => !tried.some((style) => isSamePlace(style, old)));
    for (const style of [...over.map(storedStyle), ...tried]) send(style);
    shown = tried;
    requestFrame();
  });
}

function triedStyles({ stylePreview, screenStylePreview }: DesignState): readonly PreviewStyle[] {
  // The screen itself has no id there.
  const { widgetId, changes } = stylePreview ?? {
    widgetId: '',
    changes: screenStylePreview ? screenBackgroundChanges(screenStylePreview) : [],
  };
  return changes.flatMap((change) => previewStyle(widgetId, change) ?? []);
}

function isSamePlace(a: PreviewStyle, b: PreviewStyle): boolean {
  return a.widgetId === b.widgetId && styleChangeKey(a) === styleChangeKey(b);
}

/**
 * What the design says in that place. The generated code has set it there, so taking a value away
 * alone would show the theme.
 */
function storedStyle({ widgetId, property, part, state }: PreviewStyle): PreviewStyle {
  const place = { property, part, state };
  const stored = storedChanges(designStore.getState(), widgetId).find(
    (change) => styleChangeKey(change) === styleChangeKey(place),
  );
  return (stored && previewStyle(widgetId, stored)) ?? { widgetId, ...place, remove: true };
}

function storedChanges(state: DesignState, widgetId: string): readonly StyleChange[] {
  if (widgetId !== '') return canvasScene(state).byId.get(widgetId)?.widget.styleChanges ?? [];
  const screen = activeScreen(state);
  return screen ? screenBackgroundChanges(screen) : [];
}

function screenBackgroundChanges(
  screen: Omit<ScreenStylePreview, 'screenId'>,
): readonly StyleChange[] {
  const values = {
    bg_color: screen.background ?? '#FFFFFF',
    bg_opa: screen.backgroundOpacity ?? 255,
    bg_grad_color: screen.backgroundGradColor,
    bg_main_stop: screen.backgroundGradMainStop,
    bg_grad_stop: screen.backgroundGradStop,
  };
  return Object.entries(values).flatMap(([property, value]) =>
    value === undefined || value === ''
      ? []
      : [{ property, value, part: 'main', state: 'default' }],
  );
}

function previewStyle(widgetId: string, change: StyleChange): PreviewStyle | undefined {
  const { property, part, state } = change;
  const value = liveStyleValue(change);
  return value && { widgetId, property, part, state, ...value };
}

function send(style: PreviewStyle): void {
  // One behind the other, without waiting: an older value must not arrive after a newer one.
  hostApi()
    ?.previewSetStyle(style)
    .catch(() => {});
}
