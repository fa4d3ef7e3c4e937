import { TriangleAlert } from 'lucide-react';
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { EmptyState } from '../controls/empty-state.tsx';
import { t } from '../i18n/texts.ts';
import { writeUiAppLog } from '../state/app-log.ts';
import { writeRecoverySnapshot } from './auto-save/recovery-snapshot.ts';

/** Stands in for the whole page once a part of it could not be drawn. */
export class AppErrorBoundary extends Component<{ readonly children: ReactNode }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    writeUiAppLog(`render error: ${error.message}${componentStack}`, 'error', error.stack);
    // Nothing else does that any more: it stopped with the page.
    void writeRecoverySnapshot();
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <div className="app">
        <EmptyState icon={<TriangleAlert size={32} />} text={t('errorBoundary.message')}>
          <button type="button" className="btn primary" onClick={reloadPage}>
            {t('errorBoundary.reload')}
          </button>
        </EmptyState>
      </div>
    );
  }
}

/** The page refuses to be left, so that the host can ask about unsaved changes first. */
function reloadPage(): void {
  const leave = (event: Event) => event.stopImmediatePropagation();
  window.addEventListener('beforeunload', leave, { capture: true });
  location.reload();
}
