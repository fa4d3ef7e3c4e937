import type { PatternParams } from '../patterns/pattern-definitions.ts';

// What several layouts show until the client puts in the real content.

export const exampleReadings = [
  { title: 'Temperature', value: '23.5', unit: '°C', icon: 'power' },
  { title: 'Humidity', value: '48', unit: '%' },
  { title: 'Pressure', value: '1.2', unit: 'bar' },
  { title: 'Power', value: '640', unit: 'W' },
  { title: 'Flow', value: '12', unit: 'L/m' },
  { title: 'Level', value: '73', unit: '%' },
] as const satisfies readonly PatternParams['data_card'][];
