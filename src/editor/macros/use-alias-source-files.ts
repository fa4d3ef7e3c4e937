import { useEffect, useRef, useState } from 'react';
import { mapAliasSourceFiles } from '../../model/macros/resource-aliases.ts';
import { designStore } from '../state/design-store.ts';
import { hostApi } from '../state/host-api.ts';
import { previewRequestFromState } from '../state/snapshots.ts';
import { useDesign } from '../state/use-design.ts';

/** By alias: the path of the generated file. */
export type AliasSourceFiles = ReturnType<typeof mapAliasSourceFiles>;

const aliasPreviewDebounceMs = 800;

const noFiles: AliasSourceFiles = new Map();

/** Generates the code in memory to find them, and again when the design has changed. */
export function useAliasSourceFiles(): AliasSourceFiles {
  const [files, setFiles] = useState(noFiles);
  const isFirst = useRef(true);
  const project = useDesign((state) => state.kzProject);
  const imageSettings = useDesign((state) => state.imageSettingsMap);
  const filePath = useDesign((state) => state.projectFilePath);
  useEffect(() => {
    let isCurrent = true;
    const find = async () => {
      isFirst.current = false;
      const found = await findSourceFiles().catch(() => noFiles);
      if (isCurrent) setFiles(found);
    };
    const timer = setTimeout(() => void find(), isFirst.current ? 0 : aliasPreviewDebounceMs);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [project, imageSettings, filePath]);
  return files;
}

async function findSourceFiles(): Promise<AliasSourceFiles> {
  const request = previewRequestFromState(designStore.getState());
  const files = request && (await hostApi()?.codegenPreview(request));
  return files ? mapAliasSourceFiles(files) : noFiles;
}
