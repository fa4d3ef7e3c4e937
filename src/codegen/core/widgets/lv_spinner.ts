import { notBuilt } from '../not-built.ts';

export const spinnerContext = () => notBuilt('lv_spinner');
