import { createLucideIcon } from 'lucide-react';

/** "1:1", which Lucide lacks. */
export const ActualSizeIcon = createLucideIcon('actual-size', [
  ['path', { d: 'M3 8l3-2v12M17 8l3-2v12M12 9.5v.01M12 15.5v.01', key: 'digits' }],
]);
