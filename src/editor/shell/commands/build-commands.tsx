import { Code, Eraser, FileCode2, Hammer, Play } from 'lucide-react';
import type { Command } from '../../controls/command.ts';
import { design } from '../../state/design-store.ts';
import { busyText } from '../busy.ts';
import {
  cleanBuildCache,
  compileProjectAction,
  generateCodeAction,
  runSimulation,
} from '../project-actions/building.ts';

/** Commands that build. They tell by themselves why they can't start. */
export const buildCommands = {
  generateCode: {
    id: 'build.generateCode',
    label: 'menu.generateCode',
    icon: <Code size={16} />,
    run: () => void generateCodeAction(),
  },
  compile: {
    id: 'build.compile',
    label: 'menu.compileCode',
    keys: 'Ctrl+Shift+B',
    worksWhileTyping: true,
    icon: <Hammer size={16} />,
    when: ({ projectOpened }) => projectOpened,
    run: () => void compileProjectAction(),
  },
  run: {
    id: 'build.run',
    label: 'menu.runAction',
    keys: 'F5',
    worksWhileTyping: true,
    icon: <Play size={16} />,
    run: () => void runSimulation(),
  },
  showCode: {
    id: 'build.showCode',
    label: 'menu.codePreview',
    icon: <FileCode2 size={16} />,
    run: () => design.setActiveCenterTab('code'),
  },
  cleanCache: {
    id: 'build.cleanCache',
    label: 'menu.cleanBuildCache',
    icon: <Eraser size={16} />,
    when: (state) => state.projectOpened && !busyText(state),
    run: () => void cleanBuildCache(),
  },
} satisfies Record<string, Command>;
