import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

interface WorkState {
  readonly isBusy: boolean;
  readonly visit: number;
}

/** While files are imported or deleted the lists rest; they are read once at the end. */
export interface FolderWork extends WorkState {
  /** Nothing else can be started before the work is done. */
  readonly run: (work: () => Promise<void>) => Promise<void>;
  /** `visit` goes up when the user wants to see the folders as they are now. */
  readonly reload: () => void;
}

// Many files take a while. The user may look at another panel meanwhile, and come back.
const store = createStore<WorkState>(() => ({ isBusy: false, visit: 0 }));

export const useFolderWork = (): FolderWork => ({ ...useStore(store), run, reload });

async function run(work: () => Promise<void>): Promise<void> {
  store.setState({ isBusy: true });
  try {
    await work();
  } finally {
    store.setState({ isBusy: false });
  }
}

const reload = () => store.setState(({ visit }) => ({ visit: visit + 1 }));
