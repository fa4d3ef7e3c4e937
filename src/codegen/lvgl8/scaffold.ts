import type { LvglProfile } from '../core/lvgl-profile.ts';
import { notBuilt } from '../core/not-built.ts';

export const buildScaffold: LvglProfile['buildScaffold'] = () => notBuilt('a new project');
