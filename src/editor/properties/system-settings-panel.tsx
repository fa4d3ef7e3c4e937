/*
 * Edits the LVGL part of a project's system settings, with a row for each number and switch. The
 * rows hold no settings of their own: a change is merged into the current settings and the whole
 * set goes to the design. Number rows take their labels and limits from one table and keep only
 * the text being typed. Without a project there is just a notice.
 */
import { useState } from 'react';
import { clampValue } from '../../base/clamp-value.ts';
import { profileCapabilities } from '../../model/lvgl/profiles.ts';
import {
  createDefaultSystemSettings,
  type SystemSettings,
} from '../../model/project/system-settings.ts';
import { EmptyState } from '../controls/empty-state.tsx';
import { tidyNumericText } from '../controls/numeric-text.ts';
import { PropertyRow } from '../controls/property-row.tsx';
import { LabeledSwitch } from '../controls/switches.tsx';
import { Input } from '../controls/text-fields.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { useProjectFields } from '../state/use-design.ts';

type LvglSettings = SystemSettings['lvgl'];

/** How LVGL is built for this project. */
export function SystemSettingsPanel() {
  const t = useTexts();
  const project = useProjectFields('systemSettings', 'display', 'lvglVersion');
  if (!project) return <EmptyState text={t('systemSettings.noProject')} />;
  // A project without stored settings shows defaults that depend on its colour depth. They aren't
  // written by being shown; the first change stores them together with the changed field.
  const settings =
    project.systemSettings ?? createDefaultSystemSettings(project.display.colorDepth);
  const { lvgl } = settings;
  // Both levels are spread because the whole object is handed over. Leaving one out would drop the
  // other LVGL fields or the settings beside them.
  const change = (patch: Partial<LvglSettings>) =>
    design.updateSystemSettings({ ...settings, lvgl: { ...lvgl, ...patch } });

  const numberRow = (key: NumberKey) => (
    <IntegerRow
      {...integers[key]}
      value={lvgl[key]}
      onChange={(value) => change({ [key]: value })}
    />
  );
  const switchRow = (key: 'perfMonitor' | 'memMonitor') => (
    <PropertyRow label={t(`systemSettings.lvgl.${key}`)}>
      <LabeledSwitch
        checked={lvgl[key]}
        onCheckedChange={(isOn) => change({ [key]: isOn })}
        onLabel={t('systemSettings.lvgl.on')}
        offLabel={t('systemSettings.lvgl.off')}
      />
    </PropertyRow>
  );
  return (
    <div className="system-settings">
      {numberRow('refreshPeriodMs')}
      {switchRow('perfMonitor')}
      {switchRow('memMonitor')}
      {numberRow('memSizeKb')}
      {profileCapabilities(project.lvglVersion).imageCacheSize && numberRow('imgCacheSize')}
    </div>
  );
}

interface IntegerDef {
  readonly label: TextKey;
  readonly rangeNote: TextKey;
  readonly min: number;
  readonly max: number;
}

/**
 * The literal keys that NumberKey needs survive because satisfies checks the table without
 * widening it. A key that isn't an LVGL setting doesn't compile.
 */
const integers = {
  refreshPeriodMs: {
    label: 'systemSettings.lvgl.refreshPeriodMs',
    rangeNote: 'systemSettings.lvgl.refreshPeriodRange',
    min: 1,
    max: 1000,
  },
  memSizeKb: {
    label: 'systemSettings.lvgl.memSizeKb',
    rangeNote: 'systemSettings.lvgl.memSizeKbRange',
    min: 1,
    max: 65536,
  },
  imgCacheSize: {
    label: 'systemSettings.lvgl.imgCacheSize',
    rangeNote: 'systemSettings.lvgl.imgCacheSizeRange',
    min: 0,
    max: 10,
  },
} as const satisfies Partial<Record<keyof LvglSettings, IntegerDef>>;

type NumberKey = keyof typeof integers;

interface IntegerRowProps extends IntegerDef {
  readonly value: number;
  readonly onChange: (value: number) => void;
}

/** Stores the nearest number in range with every key, and says so where that is another one. */
function IntegerRow({ label, rangeNote, min, max, value, onChange }: IntegerRowProps) {
  const t = useTexts();
  /** Absent while the field isn't edited. */
  const [typed, setTyped] = useState<string>();
  // With limits 1 and 1000, "12.7" gives 12, "5000" gives 1000 and "0" gives 1. Text that isn't a
  // number counts as 0 before it is clamped.
  const nearest = (text: string) => clampValue(Math.trunc(Number(text)) || 0, min, max);
  // Empty text needs its own check: Number('') is 0, which would pass as valid where the min is 0.
  // A fraction differs from its whole part, so it is marked even between the limits.
  const isOutOfRange = typed !== undefined && (!typed || Number(typed) !== nearest(typed));
  return (
    <>
      <PropertyRow label={t(label)}>
        <Input
          type="number"
          {...{ min, max }}
          step={1}
          value={typed ?? value}
          aria-invalid={isOutOfRange}
          onChange={(event) => {
            const text = tidyNumericText(event.target.value, {});
            // The field shows this text instead of the stored number, or "5000" would turn into
            // 1000 under the user's hands. Leaving the field drops the text and the stored number
            // shows again.
            setTyped(text);
            // An emptied field stores nothing, so the last number stays and comes back on blur.
            if (text) onChange(nearest(text));
          }}
          onBlur={() => setTyped(undefined)}
        />
      </PropertyRow>
      {isOutOfRange && <p className="row-note error">{t(rangeNote)}</p>}
    </>
  );
}
