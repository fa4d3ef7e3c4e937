import { notBuilt } from '../not-built.ts';

export const calendarContext = () => notBuilt('lv_calendar');
