/*
 * Destroys the pieces that cover locked land, for one block or all.
 */
#include "render/MapBackgroundProxy.h"

void MapBackgroundProxy::RemoveLockPieces()
{
  while (!lockPieces.empty()) RemoveLockPieces(lockPieces.begin()->first);
}

void MapBackgroundProxy::RemoveLockPieces(int blockId)
{
  // Extracting removes the entry, which lets the loop above end.
  const auto pieces = lockPieces.extract(blockId);
  if (!pieces) return;
  for (const Ref<Object>& piece : pieces.mapped()) {
    if (piece) piece->Destroy();
  }
}
