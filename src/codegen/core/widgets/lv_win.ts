import { hasOwnBackground } from '../../../model/widgets/lv_win.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WinButton } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment, escapeCText, escapeSymbol } from '../c/c-text.ts';
import { imageName } from '../images/image-names.ts';
import { toInt16, toSize } from './whole-numbers.ts';

export function windowContext(widget: WidgetNode, build: BuildContext) {
  const { varName, winButtons = [] } = widget;
  const props = propsOf(widget, 'lv_win');
  return {
    title: escapeCText(props.title),
    headerHeight: toSize(props.header_height),
    content: props.content.trim() && escapeCText(props.content),
    hasOwnBackground: hasOwnBackground(widget),
    scrollbarMode: build.target.lv(`LV_SCROLLBAR_MODE_${props.scrollbar_mode}`),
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
    symbol: isImage ? '' : escapeSymbol(symbol),
    imageName: isImage ? imageName(imageSrc.trim(), build) : undefined,
    imageSrc: escapeCComment(imageSrc),
    width: toInt16(width, 40),
    height: toInt16(height, 40),
  };
}
