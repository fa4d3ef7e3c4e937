import type { MeterIndicator, MeterScale } from '../../../model/widgets/widget-lists.ts';
import type { TextKey } from '../../i18n/texts.ts';

/** What a meter is made of. The indicators name their scale by its place. */
export interface MeterParts {
  readonly meterScales: readonly MeterScale[];
  readonly meterIndicators: readonly MeterIndicator[];
}

/** The indicators of a scale go with it. Those of the later ones stay with theirs. */
export function withoutMeterScales(
  { meterScales, meterIndicators }: MeterParts,
  removed: number,
): MeterParts {
  return {
    meterScales: meterScales.toSpliced(removed, 1),
    meterIndicators: meterIndicators
      .filter(({ scaleIndex }) => scaleIndex !== removed)
      .map((indicator) => {
        const { scaleIndex } = indicator;
        return { ...indicator, scaleIndex: scaleIndex > removed ? scaleIndex - 1 : scaleIndex };
      }),
  };
}

export const defaultMeterScale: MeterScale = {
  labelGap: 10,
  ticksCount: 41,
  ticksWidth: 2,
  ticksHei: 10,
  tickColor: '#FF0000',
  tickOpa: 255,
  majorNth: 8,
  majorWidth: 5,
  majorHei: 15,
  majorTickColor: '#FFFF00',
  majorTickOpa: 255,
  min: 0,
  max: 100,
  angleRange: 300,
  rotation: 90,
  rangeEnabled: true,
  majorEnabled: true,
};

export interface MeterIndicatorGroup {
  /** An indicator is listed under it, with its place in the group. */
  readonly namePrefix: string;
  readonly label: TextKey;
  readonly kinds: readonly MeterIndicator['kind'][];
  readonly newIndicator: Omit<MeterIndicator, 'scaleIndex'>;
}

export const meterIndicatorGroups: readonly MeterIndicatorGroup[] = [
  {
    namePrefix: 'needles',
    label: 'properties.meter.needles',
    kinds: ['needle_line', 'needle_img'],
    newIndicator: {
      kind: 'needle_line',
      value: 0,
      startValue: 0,
      endValue: 0,
      width: 5,
      color: '#000000',
      colorOpa: 255,
      secondaryColor: '#4CAF50',
      widthMod: 0,
      localGrad: false,
      rMod: -10,
      imageSrc: '',
      sizeW: 60,
      sizeH: 4,
      posX: 0,
      posY: 0,
    },
  },
  {
    namePrefix: 'arcs',
    label: 'properties.meter.arcs',
    kinds: ['arc'],
    newIndicator: {
      kind: 'arc',
      value: 0,
      startValue: 0,
      endValue: 20,
      width: 10,
      color: '#00FFFF',
      colorOpa: 255,
      secondaryColor: '#4CAF50',
      widthMod: 0,
      localGrad: false,
      rMod: 0,
    },
  },
  {
    namePrefix: 'scale_lines',
    label: 'properties.meter.scaleLines',
    kinds: ['scale_lines'],
    newIndicator: {
      kind: 'scale_lines',
      value: 0,
      startValue: 0,
      endValue: 20,
      width: 4,
      color: '#FFFF00',
      colorOpa: 255,
      secondaryColor: '#FF00FF',
      secondaryColorOpa: 255,
      widthMod: 0,
      localGrad: true,
      rMod: 0,
    },
  },
];
