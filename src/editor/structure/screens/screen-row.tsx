import { Monitor, Trash2 } from 'lucide-react';
import type { ComponentProps, MouseEvent } from 'react';
import { IconButton } from '../../controls/icon-button.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useDesign, useProjectFields } from '../../state/use-design.ts';
import { ScreenThumbnail } from '../thumbnails/screen-thumbnail.tsx';
import { deleteScreenAfterAsking } from './delete-screen-dialog.tsx';
import { dragScreen, type ScreenView } from './drag-screen.ts';
import { ScreenBadges } from './screen-badges.tsx';
import { ScreenNameInput } from './screen-name-input.tsx';

export interface ScreenRowProps extends ComponentProps<'li'> {
  readonly screenId: string;
  readonly view: ScreenView;
  readonly isHighlighted: boolean;
  readonly isInitial: boolean;
  readonly isOnlyOne: boolean;
  readonly isRenamed: boolean;
  readonly onRenamed: () => void;
}

export function ScreenRow({
  screenId,
  view,
  isHighlighted,
  isInitial,
  isOnlyOne,
  isRenamed,
  onRenamed,
  ...row
}: ScreenRowProps) {
  const t = useTexts();
  const screen = useDesign(({ kzProject }) => kzProject?.screens.find(({ id }) => id === screenId));
  const isLive = useDesign((state) => state.activeScreenId === screenId);
  const display = useProjectFields('display')?.display;
  if (!screen || !display) return null;
  const remove = (event: MouseEvent) => {
    event.stopPropagation();
    void deleteScreenAfterAsking(screenId);
  };
  return (
    <li
      {...row}
      className="screen-row"
      data-screen-row={screenId}
      onPointerDown={(press) => !isRenamed && dragScreen(press, screenId, view)}
      aria-current={isHighlighted || undefined}
    >
      <ScreenThumbnail
        screen={screen}
        widgets={screen.widgets}
        canvasW={display.width}
        canvasH={display.height}
        width={view === 'list' ? 64 : undefined}
        live={isLive}
      />
      <div className="screen-row-title">
        {view === 'grid' && <Monitor size={14} />}
        {isRenamed ? (
          <ScreenNameInput screen={screen} onClose={onRenamed} />
        ) : (
          // Its click is the row's, so that the keyboard gets there as well.
          <button type="button" className="row-name cut" title={screen.name}>
            {screen.name}
          </button>
        )}
        <ScreenBadges isActive={isHighlighted} isInitial={isInitial} />
        <IconButton
          label={t('layer.deleteScreen')}
          className="small"
          disabled={isOnlyOne}
          onClick={remove}
          onDoubleClick={(event) => event.stopPropagation()}
        >
          <Trash2 size={14} />
        </IconButton>
      </div>
    </li>
  );
}
