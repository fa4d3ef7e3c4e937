import { Copy, Minus, Square, X } from 'lucide-react';
import { IconButton } from '../../controls/icon-button.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { host } from '../../state/ask-host.ts';
import { requestClose } from '../project-actions/leaving.ts';
import { useShell } from '../shell-store.ts';

/** For a window without a frame of the system's own. */
export function WindowButtons() {
  const t = useTexts();
  const isMaximized = useShell((state) => state.isMaximized);
  return (
    <div className="window-buttons">
      <IconButton label={t('window.minimize')} onClick={() => host().minimizeWindow()}>
        <Minus size={14} />
      </IconButton>
      <IconButton
        label={t(isMaximized ? 'window.restore' : 'window.maximize')}
        onClick={() => host().maximizeWindow()}
      >
        {isMaximized ? <Copy size={12} /> : <Square size={12} />}
      </IconButton>
      <IconButton label={t('window.close')} className="close" onClick={requestClose}>
        <X size={16} />
      </IconButton>
    </div>
  );
}
