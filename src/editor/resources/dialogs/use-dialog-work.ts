import { useState } from 'react';

/** Work that a dialog waits for. It answers what went wrong, or an empty text. */
export function useDialogWork() {
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState('');
  const run = (work: () => Promise<string>) => {
    setIsBusy(true);
    void work().then((failure) => {
      setError(failure);
      setIsBusy(false);
    });
  };
  return { isBusy, error, run };
}
