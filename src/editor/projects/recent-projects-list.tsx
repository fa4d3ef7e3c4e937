import { FolderClock, X } from 'lucide-react';
import { isFound } from '../../base/search.ts';
import type { RecentProjectEntry } from '../../bridge/project-operations.ts';
import { CollapsibleSection } from '../controls/collapsible-section.tsx';
import { EmptyState } from '../controls/empty-state.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import { useTexts, useUiLanguage } from '../i18n/texts.ts';
import { projectTitle } from '../state/project-paths.ts';
import { recentDateGroupOf, recentDateGroups } from './recent-date-groups.ts';
import { removeRecentProject, useRecentProjects } from './recent-projects.ts';
import './recent-projects-list.css';

export interface RecentProjectsListProps {
  /** Part of a name. Empty: all projects. */
  readonly search: string;
  readonly onOpen: (filePath: string) => void;
}

/** The projects that were opened last, by date. */
export function RecentProjectsList({ search, onOpen }: RecentProjectsListProps) {
  const t = useTexts();
  const projects = useRecentProjects();
  if (!projects) return null;
  const found = projects.filter(({ name, filePath }) =>
    isFound(search, [projectTitle(name, filePath)]),
  );
  return (
    <>
      {recentDateGroups.map((group) => {
        const entries = found.filter(({ openedAt }) => recentDateGroupOf(openedAt) === group);
        return (
          // A group that a search leaves empty stays, or it would forget that it was folded.
          <div key={group} hidden={entries.length === 0} className="recent-group">
            <CollapsibleSection title={`${t(`welcome.${group}`)} (${entries.length})`}>
              <ul>
                {entries.map((project) => (
                  <RecentProject key={project.filePath} project={project} onOpen={onOpen} />
                ))}
              </ul>
            </CollapsibleSection>
          </div>
        );
      })}
      {found.length === 0 && (
        <EmptyState
          icon={<FolderClock size={32} strokeWidth={1.5} />}
          text={t(search ? 'welcome.noSearchResults' : 'welcome.noRecentProjects')}
        />
      )}
    </>
  );
}

interface RecentProjectProps extends Pick<RecentProjectsListProps, 'onOpen'> {
  readonly project: RecentProjectEntry;
}

function RecentProject({ project, onOpen }: RecentProjectProps) {
  const t = useTexts();
  const language = useUiLanguage();
  const { name, filePath, openedAt } = project;
  return (
    <li className="recent-project">
      <button type="button" onClick={() => onOpen(filePath)}>
        <strong className="cut">{projectTitle(name, filePath)}</strong>
        <span className="cut muted" title={filePath}>
          {filePath}
        </span>
        <time className="muted">{formatRecentTime(openedAt, language)}</time>
      </button>
      <IconButton
        label={t('welcome.removeRecent')}
        onClick={() => void removeRecentProject(filePath)}
      >
        <X size={14} />
      </IconButton>
    </li>
  );
}

function formatRecentTime(openedAt: number, language: string): string {
  const date = new Date(openedAt);
  const time = date.toLocaleTimeString(language, { hour: '2-digit', minute: '2-digit' });
  return `${date.toLocaleDateString(language)} ${time}`;
}
