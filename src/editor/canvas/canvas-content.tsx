import { useTexts } from '../i18n/texts.ts';
import { activeDocumentName } from '../state/edited-document.ts';
import { useDesign } from '../state/use-design.ts';
import { CanvasMarks, markPlace } from './canvas-marks.tsx';
import { CanvasStage } from './canvas-stage.tsx';
import { ComponentFrame, ComponentFrameContent } from './component-frame.tsx';
import {
  ComponentFrameBackground,
  ComponentFrameMask,
  ComponentFrameWidgetLayer,
} from './component-frame-layers.tsx';
import { DeviceFrame, DeviceVeil } from './device/device-frame.tsx';
import { useIsDevicePreview } from './device/device-preview.ts';
import { GestureMarks } from './gesture-marks.tsx';
import { OverlayLayer } from './overlay-layer.tsx';
import { ScreenBackground } from './screen-background.tsx';
import { SelectionMarks } from './selection-marks.tsx';
import { useDisplaySize } from './use-display-size.ts';
import { WidgetLayer } from './widget-layer.tsx';

/** The design, and over it what the user takes hold of. */
export function CanvasContent({ isDropTarget }: { readonly isDropTarget: boolean }) {
  const t = useTexts();
  const isComponent = useDesign((state) => state.activeComponentId !== null);
  const isDevice = useIsDevicePreview();
  const isEmpty = useDesign((state) => state.widgets.length === 0);
  const isDocumentSelected = useDesign((state) => state.selectedScreenId === state.activeScreenId);
  return (
    <>
      <CanvasStage>
        {isComponent ? (
          <>
            <ComponentFrameBackground />
            <ComponentFrameWidgetLayer>
              <WidgetLayer />
            </ComponentFrameWidgetLayer>
            <ComponentFrameMask />
          </>
        ) : isDevice ? (
          <DeviceFrame />
        ) : (
          <WidgetLayer ground={<ScreenBackground />} />
        )}
        <OverlayLayer />
      </CanvasStage>
      <CanvasMarks>
        <StageOutline isSelected={isDocumentSelected || isDropTarget} />
        {isDevice && <DeviceVeil />}
        {isDocumentSelected && !isComponent && <DocumentName />}
        <SelectionMarks />
        <GestureMarks />
        {isComponent && <ComponentFrame isSelected={isDocumentSelected} />}
        {isEmpty && isComponent && (
          <ComponentFrameContent>
            <p className="canvas-hint">{t('component.dragHint')}</p>
          </ComponentFrameContent>
        )}
        {isEmpty && !isComponent && <p className="canvas-hint">{t('canvas.dragHint')}</p>}
      </CanvasMarks>
    </>
  );
}

function StageOutline({ isSelected }: { readonly isSelected: boolean }) {
  const { w, h } = useDisplaySize();
  return (
    <div
      className="mark stage-outline"
      data-selected={isSelected || undefined}
      style={markPlace({ x: 0, y: 0, w, h })}
    />
  );
}

function DocumentName() {
  return <span className="canvas-tag">{useDesign(activeDocumentName)}</span>;
}
