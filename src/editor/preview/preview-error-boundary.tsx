/*
 * Catches what the previews inside it throw while React renders them, logs it with the widget's
 * name and type, and draws an outlined message in the widget's box instead. The children are tried
 * again once the widget prop is another object.
 */
import { Component, type ReactNode } from 'react';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { t } from '../i18n/texts.ts';
import { writeUiAppLog } from '../state/app-log.ts';
import { boxCss } from './padded-boxes.ts';
import { outlined } from './unknown-preview.tsx';

interface PreviewErrorBoundaryProps {
  readonly widget: WidgetNode;
  readonly children: ReactNode;
}

/** Stands in for a widget that could not be drawn, until that is changed. */
export class PreviewErrorBoundary extends Component<PreviewErrorBoundaryProps> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error) {
    const { type, varName } = this.props.widget;
    writeUiAppLog(`preview of ${varName} (${type}): ${error.stack ?? error.message}`, 'error');
  }

  override componentDidUpdate({ widget }: PreviewErrorBoundaryProps) {
    // Compared by identity: a widget changed in place would keep the message. Without the
    // comparison, a preview that fails each time would be retried endlessly.
    if (this.state.hasFailed && widget !== this.props.widget) this.setState({ hasFailed: false });
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <div style={{ ...boxCss(this.props.widget), ...outlined }}>{t('canvas.previewFailed')}</div>
    );
  }
}
