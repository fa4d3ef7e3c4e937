import type { WinButton } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment, escapeCText } from '../c/c-text.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { imageName } from '../images/image-names.ts';
import { toInt16 } from './whole-numbers.ts';
import { propNumber, propString } from './widget-props.ts';

export function windowContext(widget: WidgetNode, build: BuildContext) {
  const { varName, properties, winButtons = [] } = widget;
  const content = propString(widget, 'content') ?? '';
  return {
    title: escapeCText(propString(widget, 'title') ?? 'Window'),
    headerHeight: propNumber(widget, 'header_height') ?? 40,
    content: content.trim() && escapeCText(content),
    scrollbarMode: enumConstant('scrollbarMode', properties.scrollbar_mode, build),
    buttons: winButtons.map((button, index) => ({
      btnVarName: `${varName}_btn${index}`,
      ...buttonFields(button, build),
    })),
  };
}

function buttonFields(button: WinButton, build: BuildContext) {
  const { type, symbol = '', imageSrc = '', width, height } = button;
  const isImage = type === 'IMAGE';
  return {
    isImage,
    symbol: isImage ? '' : escapeCText(symbol),
    imageName: isImage ? imageName(imageSrc.trim(), build) : undefined,
    imageSrc: escapeCComment(imageSrc),
    width: toInt16(width, 40),
    height: toInt16(height, 40),
  };
}
