import type { MeterIndicator, MeterScale } from './widget-lists.ts';
import type { WidgetNode } from './widget-node.ts';

/** What a meter draws. One without scales or without indicators gets one by its properties. */
export function meterContents({ meterScales = [], meterIndicators = [], properties }: WidgetNode): {
  readonly scales: readonly MeterScale[];
  readonly indicators: readonly MeterIndicator[];
} {
  const numberOf = (key: string, fallback: number) => {
    const value = properties[key];
    return typeof value === 'number' ? value : fallback;
  };
  const scale = { ...defaultScale, min: numberOf('min', 0), max: numberOf('max', 100) };
  return {
    scales: meterScales.length > 0 ? meterScales : [scale],
    indicators:
      meterIndicators.length > 0
        ? meterIndicators
        : [{ ...defaultNeedle, value: numberOf('value', 50) }],
  };
}

const defaultScale: MeterScale = {
  ticksCount: 10,
  ticksWidth: 2,
  ticksHei: 10,
  tickColor: '#808080',
  majorNth: 5,
  majorWidth: 4,
  majorHei: 15,
  majorTickColor: '#FFFFFF',
  labelGap: 8,
  min: 0,
  max: 100,
  angleRange: 270,
  rotation: 135,
};

const defaultNeedle: MeterIndicator = {
  kind: 'needle_line',
  scaleIndex: 0,
  width: 4,
  color: '#F44336',
  rMod: -10,
};

/** The size of a needle's image. None where the image keeps its own. */
export function needleImageSize({
  sizeEnabled,
  sizeW,
  sizeH,
}: MeterIndicator): { width: number; height: number } | undefined {
  const width = Math.round(Number(sizeW ?? 0));
  const height = Math.round(Number(sizeH ?? 0));
  return sizeEnabled === true && width > 0 && height > 0 ? { width, height } : undefined;
}
