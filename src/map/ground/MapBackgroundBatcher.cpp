/*
 * Builds the town's ground from config rows: the merged tiles, the wild plants on closed land and
 * the side pieces between lands. GenerateBackground sorts the plants into growth_ and draws the
 * tiles; GeneratelockResource makes its pieces from growth_, so it has to come later. The pieces
 * are kept in MapBackgroundProxy by the number of their land, where UnlockBlock and BlinkLockBlock
 * find them again.
 */
#include "map/ground/MapBackgroundBatcher.h"

#include "config/ConfigManager.h"
#include "config/Vd_bgConfigUtil.h"
#include "core/grid/CommonItemID.h"
#include "items/town/BlockProxy.h"
#include "platform/base/Clock.h"
#include "platform/sprites/MapSprite.h"
#include "render/MapBackgroundCreater.h"
#include "render/MapLayersProxy.h"
#include "ui/motion/EFX.h"

REFLECT(MapBackgroundBatcher, Component)

namespace {

constexpr int layers = 4;
// Config layers count from 1 and map to consecutive PutItemLayer values from here: layer 1 gives 1
// - 1 - 5 = -5, and layer 4 gives -2.
constexpr int firstMapLayer = -5;

template <class Row>
Ref<Object> MakePiece(const Row& row)
{
  return MapBackgroundCreater::Instance()->MakePiece(row.resource, {row.anchorX, row.anchorY}, row.direction,
                                                     row.layer);
}

}  // namespace

void MapBackgroundBatcher::GenerateBackground(bool createRaw, const Delegate<void()>& progressCallback)
{
  // Done even without createRaw, because GeneratelockResource needs growth_ whether or not the
  // tiles are drawn.
  CorrectBlocks();
  // The callback is skipped here too, so a caller that counts progress gets this step only when
  // createRaw is true.
  if (!createRaw) return;
  for (int layer = 1; layer <= layers; layer++) DrawLayer(layer);
  progressCallback();
}

void MapBackgroundBatcher::DrawLayer(int layer)
{
  const auto mapLayer = static_cast<PutItemLayer>(layer - 1 + firstMapLayer);
  // A later row replaces an earlier one for the same cell.
  std::unordered_map<Grid, const Vd_bgConfig*> tiles;
  // Keeps the cells in the order in which they were first met, as the unordered map has no order
  // of its own.
  std::vector<Grid> order;
  for (const auto* row : ConfigManager::FindAll(&Vd_bgConfig::layer, layer)) {
    const auto cells =
        row->carvel == 1 ? Vd_bgConfigUtil::grids(row) : std::vector{Grid(row->startingX, row->startingY)};
    for (const Grid& cell : cells) {
      // `second` is true only for a new cell. If rows A and B both cover cell (3, 4), it is listed
      // once, at A's place in the order, but drawn with B's picture.
      if (tiles.insert_or_assign(cell, row).second) order.push_back(cell);
    }
  }
  std::vector<MapBackgroundCreater::Tile> merged;
  for (const Grid& cell : order) merged.push_back({cell, tiles[cell]->resource, tiles[cell]->direction == 2});
  MapBackgroundCreater::Instance()->MergeTiles(mapLayer, merged);
}

// Sorts the wild plants by the land on which they really stand. Those outside all land are never removed.
void MapBackgroundBatcher::CorrectBlocks()
{
  growth_.clear();
  const auto areas = ConfigManager::FindAll<Vd_ground_areaConfig>();
  const auto blocks = ConfigManager::FindAll<Vd_ground_blockConfig>();
  // Both bounds belong to the area, so one from 10 to 14 still contains x = 14. The first block in
  // config order that lists a matching area wins.
  const auto landAt = [&](int x, int y) {
    for (const auto* block : blocks) {
      for (const auto* area : areas) {
        const bool isHere =
            area->startingX <= x && x <= area->endingX && area->startingY <= y && y <= area->endingY;
        if (isHere &&
            std::find(block->areaIds.begin(), block->areaIds.end(), area->areaId) != block->areaIds.end())
          return block->blockId;
      }
    }
    return CommonItemID::DecrorationBlockId;
  };
  for (const auto* row : ConfigManager::FindAll<Vd_bg_resourceConfig>())
    growth_[landAt(row->anchorX, row->anchorY)].push_back(row);
}

void MapBackgroundBatcher::GeneratelockResource()
{
  MapBackgroundProxy* const drawn = MapBackgroundProxy::Instance();
  // Earlier pieces go first, otherwise a second call would put new plants on top of the old ones.
  drawn->RemoveLockPieces();
  for (const auto& [blockId, rows] : growth_) {
    const auto block = BlockProxy::Automatic()->GetBlockById(blockId);
    // Only land that is found and shown is passed over. A number without a block gets its plants
    // as well.
    if (block && block->isShown()) continue;
    for (const auto* row : rows) {
      const Ref<Object> piece = MakePiece(*row);
      if (piece) drawn->lockPieces[blockId].push_back(piece);
    }
  }
  RefreshSides();
}

void MapBackgroundBatcher::RefreshSides()
{
  const auto isOpen = [](int blockId) {
    const auto block = BlockProxy::Automatic()->GetBlockById(blockId);
    return block && block->isShown();
  };
  for (const auto* row : ConfigManager::FindAll<Vd_bg_sideConfig>()) {
    // The first use of an index creates an empty entry, and the piece is made then. Later calls
    // only switch it on or off, but a piece that couldn't be made is tried again.
    Ref<Object>& side = MapBackgroundProxy::Instance()->sides[row->indexId];
    if (!side) side = MakePiece(*row);
    // A side is visible while its own land is open and the trigger land isn't. With blockId 3 and
    // triggerBlockId 4 it appears when 3 opens and goes when 4 opens. With -1 only its own land
    // decides.
    if (side)
      side->SetActive(isOpen(row->blockId) && (row->triggerBlockId == -1 || !isOpen(row->triggerBlockId)));
  }
}

void MapBackgroundBatcher::UnlockBlock(int blockId)
{
  MapBackgroundProxy::Instance()->RemoveLockPieces(blockId);
  // This reads isShown of the land, so the land must count as open before UnlockBlock is called,
  // or its sides stay hidden.
  RefreshSides();
  const auto block = BlockProxy::Automatic()->GetBlockById(blockId);
  const auto* area = block && !block->areaList.empty() ? block->areaList.front() : nullptr;
  if (!area) return;
  // The effect stands in the middle of the first area only, rounded to a whole cell: 10 to 15
  // gives 12.
  const Grid middle((area->startingX + area->endingX) / 2, (area->startingY + area->endingY) / 2);
  const Ref<Object> place =
      Object::New("unlocked", MapLayersProxy::Instance()->GetLayerRoot(PutItemLayer::Building));
  place->localPosition = Vec3(middle.Position());
  EFX::Instance()->Attach(place, FX::EF_dikuaijiesuo, {}, {}, {15});
  place->Destroy(3);
}

void MapBackgroundBatcher::BlinkLockBlock(int blockId)
{
  StopRoutines();
  // A blink that was cut short would leave its pieces half transparent, so they get their full
  // colour back before others start.
  SetAlpha(blinking_, 1);
  const auto& lockPieces = MapBackgroundProxy::Instance()->lockPieces;
  const auto pieces = lockPieces.find(blockId);
  if (pieces == lockPieces.end()) return;
  blinking_ = pieces->second;
  StartRoutine(Blink(blinking_));
}

// Takes its own copy of the pieces, because the coroutine runs on over many frames while blinking_
// may be replaced.
Routine MapBackgroundBatcher::Blink(Pieces pieces)
{
  // One way is a fade in one direction, so 4 * 0.3 = 1.2 makes two full blinks. At time 0.15 the
  // phase is 0.5 and alpha is 1 - 0.6 * 0.5 = 0.7; at 0.3 it reaches 0.4, and at 0.45 it is back
  // at 0.7.
  constexpr float way = 0.3f, faint = 0.4f;
  for (float time = 0; time < 4 * way; time += Clock::delta) {
    const float phase = std::fmod(time / way, 2.0f);
    SetAlpha(pieces, 1 - (1 - faint) * (phase < 1 ? phase : 2 - phase));
    co_await Frame();
  }
  // The last frame rarely falls exactly on the end of a blink, so full alpha is set explicitly.
  SetAlpha(pieces, 1);
}

void MapBackgroundBatcher::SetAlpha(const Pieces& pieces, float alpha)
{
  for (const auto& piece : pieces) {
    const auto sprite = piece ? piece->Get<MapSprite>() : Ref<MapSprite>();
    if (sprite) sprite->color.a = alpha;
  }
}
