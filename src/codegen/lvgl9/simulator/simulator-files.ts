import { simulatorCMake } from '../../core/simulator/simulator-cmake.ts';
import { simulatorMain } from '../../core/simulator/simulator-main.ts';
import { toLvgl9 } from '../names.ts';
import cmakeLists from './CMakeLists.txt.hbs?raw';
import devicesSource from './devices.c?raw';

export const buildSimulatorMainC = simulatorMain({
  devicesSource,
  hasTickCallback: true,
  translate: toLvgl9,
});

export const buildSimulatorCMake = simulatorCMake(cmakeLists);
