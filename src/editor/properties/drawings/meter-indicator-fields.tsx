import type { MeterIndicator } from '../../../model/widgets/widget-lists.ts';
import { ChoiceButtons } from '../../controls/choice-buttons.tsx';
import { ColorField } from '../../controls/colors/color-field.tsx';
import { ImageField } from '../../controls/images/image-field.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { type TextKey, useTexts } from '../../i18n/texts.ts';
import { usePreviewImage } from '../../preview/images/use-preview-images.ts';
import { MeterNumber } from './meter-number.tsx';
import './meter-fields.css';

export interface MeterIndicatorFieldsProps {
  readonly indicator: MeterIndicator;
  readonly onChange: (indicator: MeterIndicator) => void;
}

export function MeterIndicatorFields(props: MeterIndicatorFieldsProps) {
  const Fields = fieldsOfKind[props.indicator.kind];
  return (
    <div className="meter-fields">
      <Fields {...props} />
    </div>
  );
}

const fieldsOfKind = {
  needle_line: NeedleFields,
  needle_img: NeedleFields,
  arc: ArcFields,
  scale_lines: ScaleLinesFields,
};

function ArcFields(props: MeterIndicatorFieldsProps) {
  return (
    <>
      <ColorRow {...props} field="color" />
      <NumberRow {...props} field="width" isUnsigned />
      <NumberRow {...props} field="startValue" />
      <NumberRow {...props} field="endValue" />
      <NumberRow {...props} field="rMod" />
    </>
  );
}

/** Colours the ticks between two values, from one colour to the other. */
function ScaleLinesFields(props: MeterIndicatorFieldsProps) {
  const t = useTexts();
  const { indicator, onChange } = props;
  return (
    <>
      <ColorRow {...props} field="color" />
      <NumberRow {...props} field="startValue" label="properties.meter.value" />
      <ColorRow {...props} field="secondaryColor" />
      <NumberRow {...props} field="endValue" label="properties.meter.value" />
      <PropertyRow label={t('properties.meter.localGrad')}>
        <LabeledSwitch
          checked={indicator.localGrad !== false}
          onCheckedChange={(localGrad) => onChange({ ...indicator, localGrad })}
        />
      </PropertyRow>
    </>
  );
}

function NeedleFields(props: MeterIndicatorFieldsProps) {
  const t = useTexts();
  const { indicator, onChange } = props;
  return (
    <>
      <PropertyRow label={t('properties.meter.needleType')}>
        <ChoiceButtons
          value={indicator.kind}
          options={(['needle_line', 'needle_img'] as const).map((kind) => ({
            value: kind,
            label: t(`properties.meter.kind.${kind}`),
          }))}
          onChange={(kind) => onChange({ ...indicator, kind })}
        />
      </PropertyRow>
      <NumberRow {...props} field="value" />
      {indicator.kind === 'needle_img' ? (
        <NeedleImageFields {...props} />
      ) : (
        <>
          <ColorRow {...props} field="color" />
          <PropertyRow label={t('properties.meter.size')}>
            <MeterNumber
              letter="W"
              isUnsigned
              value={indicator.width}
              onChange={(width) => onChange({ ...indicator, width })}
            />
            <MeterNumber
              letter="M"
              value={indicator.rMod}
              onChange={(rMod) => onChange({ ...indicator, rMod })}
            />
          </PropertyRow>
        </>
      )}
    </>
  );
}

/** An image has its own size until another one is typed. */
function NeedleImageFields({ indicator, onChange }: MeterIndicatorFieldsProps) {
  const t = useTexts();
  const { imageSrc = '', sizeEnabled, sizeW, sizeH, posX, posY } = indicator;
  const natural = usePreviewImage(imageSrc);
  const size = sizeEnabled ? { sizeW, sizeH } : { sizeW: natural?.w, sizeH: natural?.h };
  const resize = (typed: Partial<typeof size>) =>
    onChange({ ...indicator, ...size, ...typed, sizeEnabled: true });
  return (
    <>
      <PropertyRow label={t('properties.meter.image')}>
        <ImageField
          value={imageSrc}
          onChange={(path) => onChange({ ...indicator, imageSrc: path, sizeEnabled: false })}
        />
      </PropertyRow>
      <PropertyRow label={t('properties.meter.size')}>
        <MeterNumber
          letter="W"
          value={sizeEnabled ? sizeW : undefined}
          placeholder={natural && String(natural.w)}
          onChange={(width) => resize({ sizeW: width })}
        />
        <MeterNumber
          letter="H"
          value={sizeEnabled ? sizeH : undefined}
          placeholder={natural && String(natural.h)}
          onChange={(height) => resize({ sizeH: height })}
        />
      </PropertyRow>
      <PropertyRow label={t('properties.meter.position')}>
        <MeterNumber
          letter="X"
          value={posX}
          onChange={(x) => onChange({ ...indicator, posX: x })}
        />
        <MeterNumber
          letter="Y"
          value={posY}
          onChange={(y) => onChange({ ...indicator, posY: y })}
        />
      </PropertyRow>
    </>
  );
}

interface NumberRowProps extends MeterIndicatorFieldsProps {
  readonly field: 'value' | 'startValue' | 'endValue' | 'width' | 'rMod';
  readonly label?: TextKey;
  readonly isUnsigned?: boolean;
}

function NumberRow({
  indicator,
  onChange,
  field,
  label = `properties.meter.${field}`,
  isUnsigned,
}: NumberRowProps) {
  const t = useTexts();
  return (
    <PropertyRow label={t(label)}>
      <MeterNumber
        value={indicator[field] ?? 0}
        isUnsigned={isUnsigned}
        onChange={(value) => onChange({ ...indicator, [field]: value })}
      />
    </PropertyRow>
  );
}

interface ColorRowProps extends MeterIndicatorFieldsProps {
  readonly field: 'color' | 'secondaryColor';
}

function ColorRow({ indicator, onChange, field }: ColorRowProps) {
  const t = useTexts();
  return (
    <PropertyRow label={t(`properties.meter.${field}`)}>
      <ColorField
        value={indicator[field] ?? '#000000'}
        alpha={indicator[`${field}Opa`] ?? 255}
        onCommit={(color, opacity) =>
          onChange({ ...indicator, [field]: color, [`${field}Opa`]: opacity })
        }
      />
    </PropertyRow>
  );
}
