import { isTypographyRef } from '../../../model/typographies/typography-ref.ts';
import type { SpanItem } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { ColorSwatch } from '../../controls/colors/color-button.tsx';
import { ColorField } from '../../controls/colors/color-field.tsx';
import { paintCss } from '../../controls/colors/color-gradient.ts';
import { TypographyPicker } from '../../controls/fonts/typography-picker.tsx';
import { ListEditor, type ListEntry } from '../../controls/list-editor.tsx';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { TranslatableInput } from '../lists/translatable-input.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

const defaultSpan = { text: 'hello', color: '#000000', opa: 255, fontSize: 14 };

/** Pieces of text that each have a look of their own. */
export function SpanEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  return (
    <ListEditor
      title={t('properties.span.title')}
      items={shownSpans(widget)}
      onChange={(spanItems, change) => design.setWidgetLists(widget.id, { spanItems }, change)}
      adders={[{ label: t('properties.span.add'), create: () => defaultSpan }]}
      removeLabel={t('properties.span.remove')}
      least={1}
      entryWindow={{
        title: () => t('properties.span.editTitle'),
        initialWidth: 420,
        initialHeight: 250,
        children: (entry) => <SpanFields widget={widget} {...entry} />,
      }}
    >
      {({ item }) => (
        <>
          <ColorSwatch paint={paintCss(item.color ?? defaultSpan.color, item.opa)} />
          <span className="cut" style={{ textDecoration: decorationCss[decorationOf(item)] }}>
            {item.text?.trim() ? item.text : defaultSpan.text}
          </span>
        </>
      )}
    </ListEditor>
  );
}

/** A widget of an older project has a single text. */
function shownSpans({ spanItems, properties }: WidgetNode): readonly SpanItem[] {
  if (spanItems?.length) return spanItems;
  const hasText = !spanItems && typeof properties.text === 'string' && properties.text !== '';
  return [hasText ? { text: String(properties.text) } : defaultSpan];
}

type Decoration = 'none' | 'underline' | 'strikethrough' | 'underlineAndStrikethrough';

function decorationOf({ underline, strikethrough }: SpanItem): Decoration {
  if (underline && strikethrough) return 'underlineAndStrikethrough';
  if (underline) return 'underline';
  return strikethrough ? 'strikethrough' : 'none';
}

const decorationCss: Readonly<Record<Decoration, string>> = {
  none: 'none',
  underline: 'underline',
  strikethrough: 'line-through',
  underlineAndStrikethrough: 'underline line-through',
};

function SpanFields({ widget, item, index, replace }: WidgetSectionProps & ListEntry<SpanItem>) {
  const t = useTexts();
  const change = (patch: Partial<SpanItem>) => replace({ ...item, ...patch });
  return (
    <>
      <PropertyRow label={t('properties.span.color')}>
        <ColorField
          value={item.color ?? defaultSpan.color}
          alpha={item.opa ?? defaultSpan.opa}
          onCommit={(color, opa) => change({ color, opa })}
        />
      </PropertyRow>
      <PropertyRow label={t('properties.span.font')}>
        <TypographyPicker value={item.font} onChange={(font) => change({ font })} />
        <NumberInput
          value={item.fontSize ?? defaultSpan.fontSize}
          min={1}
          disabled={isTypographyRef(item.font)}
          onChange={(fontSize) => change({ fontSize })}
        />
      </PropertyRow>
      <PropertyRow label={t('properties.span.decor')}>
        <Select
          value={decorationOf(item)}
          options={(Object.keys(decorationCss) as Decoration[]).map((decoration) => ({
            value: decoration,
            label: t(`properties.span.${decoration}`),
          }))}
          onChange={(decoration) =>
            change({
              underline: decorationCss[decoration].includes('underline'),
              strikethrough: decorationCss[decoration].includes('line-through'),
            })
          }
        />
      </PropertyRow>
      <PropertyRow label={t('properties.span.text')}>
        <TranslatableInput
          widget={widget}
          field="spanItems"
          index={index}
          value={item.text}
          placeholder={t('properties.span.text')}
          onChange={(text) => change({ text })}
        />
      </PropertyRow>
    </>
  );
}
