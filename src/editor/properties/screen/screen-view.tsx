import type { Screen, ScrollbarMode } from '../../../model/project/screen.ts';
import { scrollbarModeProp } from '../../../model/widgets/shared-props.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { UiIdInfo, useUiId } from '../../controls/ui-id-info.tsx';
import { FlagsRow } from '../rows/flags-row.tsx';
import { GeometryRows } from '../rows/geometry-rows.tsx';
import { PropertyEditor } from '../rows/property-editor.tsx';
import { ScreenBackground } from './screen-background.tsx';
import { ScreenNameEditor } from './screen-name-editor.tsx';
import { TimersSection } from './timers-section.tsx';

/** A screen is as large as the display, so its box is only shown. */
export function ScreenView({ screen }: { readonly screen: Screen }) {
  const t = useTexts();
  const { id, name, flags, scrollbarMode, timers = [] } = screen;
  const w = useDesign(({ kzProject }) => kzProject?.display.width ?? 0);
  const h = useDesign(({ kzProject }) => kzProject?.display.height ?? 0);
  return (
    <>
      <ScreenNameEditor
        screenName={name}
        onRename={(newName) => design.updateScreen(id, { name: newName })}
      />
      <UiIdInfo {...useUiId('screenName', name)} />
      <GeometryRows box={{ x: 0, y: 0, w, h }} />
      <FlagsRow flags={flags} onChange={(chosen) => design.updateScreen(id, { flags: chosen })} />
      <PropertyRow label={t(scrollbarModeProp.label)}>
        <PropertyEditor
          def={scrollbarModeProp}
          value={scrollbarMode ?? scrollbarModeProp.defaultValue}
          onChange={(mode) => design.updateScreen(id, { scrollbarMode: mode as ScrollbarMode })}
        />
      </PropertyRow>
      <TimersSection screenId={id} timers={timers} />
      <Section caption={t('properties.style')}>
        <ScreenBackground screen={screen} />
      </Section>
    </>
  );
}
