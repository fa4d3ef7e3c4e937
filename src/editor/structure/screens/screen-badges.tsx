import { useTexts } from '../../i18n/texts.ts';
import '../side-panel.css';

export interface ScreenBadgesProps {
  readonly isActive: boolean;
  /** The product starts with it. */
  readonly isInitial: boolean;
}

export function ScreenBadges({ isActive, isInitial }: ScreenBadgesProps) {
  const t = useTexts();
  return (
    <span className="side-badges">
      {isActive && <span className="badge accent">{t('widgetTree.active')}</span>}
      {isInitial && (
        <span className="badge" title={t('widgetTree.initialScreenTooltip')}>
          {t('widgetTree.initial')}
        </span>
      )}
    </span>
  );
}
