import type { PreviewStyle } from '../../../bridge/preview-operations.ts';
import { liveStyleValue } from '../../../model/styles/live-styles.ts';
import { type StyleChange, styleChangeKey } from '../../../model/styles/style-change.ts';
import type { DesignState, ScreenStylePreview } from '../../state/design-state.ts';
import { designStore } from '../../state/design-store.ts';
import { activeScreen } from '../../state/edited-document.ts';
import { hostApi } from '../../state/host-api.ts';
import { canvasScene } from '../canvas-scene.ts';

interface TriedStyles {
  /** Empty for the screen itself. */
  readonly widgetId: string;
  readonly changes: readonly StyleChange[];
}

/** Shows in the live preview what a style editor tries out. Answers how to end that. */
export function followStylePreviews(requestFrame: () => void): () => void {
  let shown: TriedStyles | undefined;
  return designStore.subscribe((state, previous) => {
    const { stylePreview, screenStylePreview } = state;
    const isSame =
      stylePreview === previous.stylePreview && screenStylePreview === previous.screenStylePreview;
    if (isSame) return;
    const tried =
      stylePreview ??
      (screenStylePreview
        ? { widgetId: '', changes: screenBackgroundChanges(screenStylePreview) }
        : undefined);
    if (shown && shown.widgetId !== tried?.widgetId) takeBack(shown);
    if (tried) for (const change of tried.changes) send(previewStyle(tried.widgetId, change));
    shown = tried;
    requestFrame();
  });
}

/**
 * Brings back what the design says. The generated code has set that in the same place, so taking a
 * value away alone would show the theme.
 */
function takeBack({ widgetId, changes }: TriedStyles): void {
  const stored = new Map(
    storedChanges(designStore.getState(), widgetId).map((change) => [
      styleChangeKey(change),
      change,
    ]),
  );
  for (const change of changes) {
    const { property, part, state } = change;
    const old = stored.get(styleChangeKey(change));
    send((old && previewStyle(widgetId, old)) ?? { widgetId, property, part, state, remove: true });
  }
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

function send(style: PreviewStyle | undefined): void {
  // One behind the other, without waiting: an older value must not arrive after a newer one.
  if (style)
    hostApi()
      ?.previewSetStyle(style)
      .catch(() => {});
}
