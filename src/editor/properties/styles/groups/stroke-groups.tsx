/*
 * Builds the editors for lines and arcs from the same rows, which differ only in the style keys
 * they address.
 */
import { useTexts } from '../../../i18n/texts.ts';
import { StyleColorRow } from '../style-color-row.tsx';
import { useStyleEditing } from '../style-editing.ts';
import { StylePropertyRow } from '../style-property-row.tsx';

export function LineGroup() {
  return <StrokeRows kind="line" />;
}

export function ArcGroup() {
  const t = useTexts();
  const { widget, place } = useStyleEditing().view;
  // The hint is for the main part of an lv_arc alone; its other parts and other widgets go
  // without.
  return (
    <>
      <StrokeRows kind="arc" />
      {widget.widgetType === 'lv_arc' && place.part === 'main' && (
        <p className="row-note hint">{t('event.arcMainRoundedHint')}</p>
      )}
    </>
  );
}

/**
 * The kind is the prefix of each key: arc gives arc_color, arc_opa, arc_width and arc_rounded. A
 * new kind needs styles for all four.
 */
function StrokeRows({ kind }: { readonly kind: 'line' | 'arc' }) {
  const t = useTexts();
  return (
    <>
      <StyleColorRow color={`${kind}_color`} opacity={`${kind}_opa`} />
      <StylePropertyRow property={`${kind}_width`} label={t('event.styleLabels.width')} />
      <StylePropertyRow property={`${kind}_rounded`} />
    </>
  );
}
