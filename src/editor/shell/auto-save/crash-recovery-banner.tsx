import { TriangleAlert, X } from 'lucide-react';
import { useEffect, useState } from 'react';
import { IconButton } from '../../controls/icon-button.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { askHost } from '../../state/ask-host.ts';
import './notices.css';

/** Closed once, the banner stays away: the page is drawn anew when a project opens or closes. */
let isClosed = false;

/** Tells that the editor ended unexpectedly last time, and where its logs are. */
export function CrashRecoveryBanner() {
  const t = useTexts();
  const [isShown, setIsShown] = useState(false);
  useEffect(() => {
    let isMounted = true;
    void askHost((api) => api.appLogGetDir()).then((answer) => {
      if (isMounted) setIsShown(!isClosed && answer.success && answer.hadCrash);
    });
    return () => {
      isMounted = false;
    };
  }, []);
  if (!isShown) return null;
  const close = () => {
    isClosed = true;
    setIsShown(false);
  };
  return (
    <div role="alert" className="notice danger">
      <TriangleAlert size={16} />
      {t('crashRecovery.message')}
      <button
        type="button"
        className="btn ghost small"
        onClick={() => void askHost((api) => api.appLogOpenDir())}
      >
        <u>{t('crashRecovery.openLogDir')}</u>
      </button>
      <IconButton label={t('common.close')} className="small" onClick={close}>
        <X size={14} />
      </IconButton>
    </div>
  );
}
