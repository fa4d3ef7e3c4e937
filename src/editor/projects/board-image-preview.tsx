import { useState } from 'react';
import { createPortal } from 'react-dom';
import type { BoardTemplateEntry } from '../../bridge/board-template-operations.ts';
import { useBoardPicture } from './use-board-picture.ts';

const templatePreviewWidth = 320;
const templatePreviewHeight = 240;
const templatePreviewGap = 8;

/** A board's small picture, and beside it a large one while the pointer is there. */
export function BoardImagePreview({ entry }: { readonly entry: BoardTemplateEntry }) {
  const url = useBoardPicture(entry.id);
  const [place, setPlace] = useState<ReturnType<typeof placeBeside>>();
  return (
    <span
      className="board-image"
      onPointerEnter={({ currentTarget }) =>
        setPlace(placeBeside(currentTarget.getBoundingClientRect()))
      }
      onPointerLeave={() => setPlace(undefined)}
    >
      {url && <img src={url} alt="" />}
      {url &&
        place &&
        createPortal(
          <img className="board-image-large" src={url} alt="" style={place} />,
          document.body,
        )}
    </span>
  );
}

/**
 * The place of the picture: to the right of its cell, or where the window ends there, to the left.
 */
function placeBeside(cell: DOMRect) {
  const right = cell.right + templatePreviewGap;
  const hasRoom = right + templatePreviewWidth <= window.innerWidth;
  const left = hasRoom ? right : cell.left - templatePreviewGap - templatePreviewWidth;
  const top = cell.top + (cell.height - templatePreviewHeight) / 2;
  return {
    width: templatePreviewWidth,
    height: templatePreviewHeight,
    left: Math.max(0, left),
    top: Math.max(0, Math.min(top, window.innerHeight - templatePreviewHeight)),
  };
}
