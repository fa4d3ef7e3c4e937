import { meterContents, needleImageSize } from '../../../model/widgets/meter-contents.ts';
import type { MeterIndicator, MeterScale } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment, toByte, toCHexColor } from '../c/c-text.ts';
import { imageName } from '../images/image-names.ts';
import { toDirection, toInt16, toInt32, toSize } from './whole-numbers.ts';

export function meterContext(widget: WidgetNode, build: BuildContext) {
  const { varName } = widget;
  const { scales, indicators } = meterContents(widget);
  const scaleVarName = (index: number) => `${varName}_scale${index}`;
  return {
    scales: scales.map((scale, index) => ({ varName: scaleVarName(index), ...scaleFields(scale) })),
    indicators: indicators.map((indicator, index) => ({
      ref: `scr->${varName}_indic${index}`,
      scaleVarName: scaleVarName(Math.min(toSize(indicator.scaleIndex), scales.length - 1)),
      ...indicatorFields(indicator, build),
    })),
  };
}

function scaleFields(scale: MeterScale) {
  const { rangeEnabled = true, majorEnabled = true } = scale;
  return {
    // LVGL divides by the number of gaps between the ticks.
    ticksCount: Math.max(2, toSize(scale.ticksCount)),
    ticksWidth: toSize(scale.ticksWidth),
    ticksHei: toSize(scale.ticksHei),
    tickColor: toCHexColor(scale.tickColor),
    majorEnabled,
    majorNth: toSize(scale.majorNth),
    majorWidth: toSize(scale.majorWidth),
    majorHei: toSize(scale.majorHei),
    majorTickColor: toCHexColor(scale.majorTickColor),
    labelGap: toInt16(scale.labelGap),
    rangeEnabled,
    min: toInt32(scale.min),
    max: toInt32(scale.max, 100),
    angleRange: Math.min(360, toSize(scale.angleRange, 270)),
    rotation: toDirection(scale.rotation, 135),
  };
}

function indicatorFields(indicator: MeterIndicator, build: BuildContext) {
  const { kind, imageSrc = '', color, secondaryColor } = indicator;
  const opa = toByte(indicator.colorOpa ?? 255);
  return {
    isNeedleLine: kind === 'needle_line',
    isNeedleImage: kind === 'needle_img',
    isArc: kind === 'arc',
    isScaleLines: kind === 'scale_lines',
    value: toInt32(indicator.value),
    startValue: toInt32(indicator.startValue),
    endValue: toInt32(indicator.endValue),
    width: toSize(indicator.width),
    color: toCHexColor(color),
    isTranslucent: opa < 255,
    opa,
    secondaryColor: toCHexColor(secondaryColor),
    widthMod: toInt16(indicator.widthMod),
    localGrad: indicator.localGrad === true,
    rMod: toInt16(indicator.rMod),
    imageName: imageName(imageSrc.trim(), build, needleImageSize(indicator)),
    imageSrc: escapeCComment(imageSrc),
    posX: toInt16(indicator.posX),
    posY: toInt16(indicator.posY),
  };
}
