import { type DesignDocument, listDesignDocuments } from '../components/component-documents.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';

/** The design as the user sees it: the document being edited has its widgets in `activeWidgets`. */
export function listWorkingDocuments(
  project: ProjectDocument,
  activeWidgets: WidgetTree,
  activeDocumentId: string,
): readonly DesignDocument[] {
  return listDesignDocuments(project).map((document) =>
    document.id === activeDocumentId ? { ...document, widgets: activeWidgets } : document,
  );
}
