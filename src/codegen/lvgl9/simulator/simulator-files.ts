import { simulatorCMake } from '../../core/simulator/simulator-cmake.ts';
import { simulatorMain } from '../../core/simulator/simulator-main.ts';
import deviceParts from '../device_parts.c?raw';
import { toLvgl9 } from '../names.ts';
import cmakeLists from './CMakeLists.txt.hbs?raw';
import devicesSource from './devices.c?raw';

export const buildSimulatorMainC = simulatorMain({
  devicesSource: deviceParts + devicesSource,
  hasTickCallback: true,
  translate: toLvgl9,
});

export const buildSimulatorCMake = simulatorCMake(cmakeLists);
