import { Maximize2 } from 'lucide-react';
import { useState } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { FloatingWindow } from '../../controls/floating-window.tsx';
import { IconButton } from '../../controls/icon-button.tsx';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { LiveTextArea } from '../lists/live-text-area.tsx';
import { BoundText, TextBinder } from '../rows/text-binding.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';

/** The text inside a window, which can be long. */
export function WindowContentSection({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const [isExpanded, setIsExpanded] = useState(false);
  const { content: text } = propsOf(widget, 'lv_win');
  const textKey = widget.textKeys?.content;
  const area = {
    value: text,
    placeholder: t('properties.win.contentPlaceholder'),
    onChange: (typed: string) => design.setWidgetProperty(widget.id, 'content', typed),
  };
  return (
    <Section
      caption={t('properties.win.content')}
      actions={
        <>
          <TextBinder widget={widget} propertyKey="content" text={text} />
          <IconButton label={t('properties.win.contentEdit')} onClick={() => setIsExpanded(true)}>
            <Maximize2 size={14} />
          </IconButton>
        </>
      }
    >
      <div className="text-value">
        {textKey ? <BoundText textKey={textKey} /> : <LiveTextArea {...area} rows={4} />}
      </div>
      <FloatingWindow
        open={isExpanded}
        isBesideField
        onOpenChange={setIsExpanded}
        title={t('properties.win.content')}
        initialWidth={420}
        initialHeight={360}
      >
        <div className="window-text">
          <LiveTextArea {...area} />
        </div>
      </FloatingWindow>
    </Section>
  );
}
