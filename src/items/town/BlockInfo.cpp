/*
 * Answers for one piece of land what it costs, what is still missing and which cells it covers.
 * The constructor reads the level and the areas once, while open neighbours and the price are
 * looked up through `BlockProxy` at each call and so follow changes of `bUnlock`. The `preBlocks`
 * link the land into a graph: `isPreBlockUnlock` looks one step back, and `LandBefore` uses it to
 * search further.
 */
#include "items/town/BlockInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "items/town/BlockProxy.h"
#include "items/town/FeatureProxy.h"
#include "items/town/TownLook.h"
#include "items/town/UserDataManager.h"

namespace {

// The level from which land of this kind can be bought.
int LevelOfKind(int blockType)
{
  switch (static_cast<BlockType>(blockType)) {
    case BlockType::FlowerShop:
      return FeatureProxy::Automatic()->GetAvailableLevel(FeatureCategory::SYS_ID_17000001);
    case BlockType::OutSize:
      return FeatureProxy::Automatic()->GetAvailableLevel(FeatureCategory::SYS_ID_17000025);
    default:
      return 0;
  }
}

}  // namespace

BlockInfo::BlockInfo(const Vd_ground_blockConfig* config) : blockConfig(config)
{
  // Without a row the needed level stays 0 and there are no areas. Methods that read `blockConfig`
  // need a row.
  if (!config) return;
  // Both limits apply, so the higher one counts: a row with level 5 whose kind opens at 8 needs
  // level 8.
  needLevel = std::max(config->unlockLv, LevelOfKind(config->blockType));
  for (const int areaId : config->areaIds) {
    const auto* area = ConfigManager::Find(&Vd_ground_areaConfig::areaId, areaId);
    if (area) areaList.push_back(area);
  }
}

std::string BlockInfo::Name() const
{
  return TextOf("land_" + std::to_string(blockConfig->blockId));
}

std::string BlockInfo::WhenItOpens() const
{
  std::string text = Name();
  if (!isReachLevel()) text += "\n" + TextOf("extensions_unlockLevel", {needLevel});
  const std::string before = LandBefore();
  return before.empty() ? text : text + "\n" + TextOf("no_unlock", {before});
}

// The names of the land that must be opened before it, on the shortest way.
std::string BlockInfo::LandBefore() const
{
  struct Step {
    const BlockInfo* land;
    std::string names;  // from this land on
  };
  // A breadth-first search, where `steps` is both the queue and the list of land already seen.
  // Nearer land is read before farther land, so the first hit lies on a shortest way.
  std::vector<Step> steps{{this, ""}};
  for (size_t i = 0; i < steps.size(); i++) {
    // This is a copy because `push_back` below can move the elements, which would leave a
    // reference dangling.
    const Step next = steps[i];
    if (next.land->isPreBlockUnlock()) return next.names;
    for (const int id : next.land->blockConfig->preBlocks) {
      const auto block = BlockProxy::Automatic()->GetBlockById(id);
      // Skipping land that is already listed also ends the search when pieces lead to each other
      // in a circle.
      if (!block || std::ranges::find(steps, block.get(), &Step::land) != steps.end()) continue;
      const std::string name = block->Name();
      // The search runs backwards, so a new name goes ahead of the others: if this land needs B
      // and B needs A, the names are A, then B.
      steps.push_back({block.get(), i == 0 ? name : TextOf("list_more", {name, next.names})});
    }
  }
  return "";
}

std::pair<Grid, Grid> BlockInfo::Corners() const
{
  if (areaList.empty()) return {};
  const auto* first = areaList.front();
  Grid start(first->startingX, first->startingY), end(first->endingX, first->endingY);
  for (const auto* area : areaList) {
    // Each axis grows on its own, so areas (0,0) to (2,2) and (5,1) to (6,4) give (0,0) to (6,4),
    // including cells of neither.
    start = {std::min(start.X(), area->startingX), std::min(start.Y(), area->startingY)};
    end = {std::max(end.X(), area->endingX), std::max(end.Y(), area->endingY)};
  }
  return {start, end};
}

bool BlockInfo::isShown() const
{
  return bUnlock && TownLook::Shows(blockConfig->unlockLv);
}

bool BlockInfo::isReachLevel() const
{
  return UserDataManager::Automatic()->UserLevel() >= needLevel;
}

bool BlockInfo::isPreBlockUnlock() const
{
  bool isAnyKnown = false;
  for (const int id : blockConfig->preBlocks) {
    const auto block = BlockProxy::Automatic()->GetBlockById(id);
    if (block && block->bUnlock) return true;
    isAnyKnown |= block != nullptr;
  }
  // Ids without a known piece are no barrier: a list holding only such ids, or none at all, gives
  // true.
  return !isAnyKnown;
}

const std::vector<BlockInfoPtr>& BlockInfo::preBlock()
{
  // The list is kept from the first call on, so `BlockProxy` must be filled before. The pieces are
  // shared, so their `bUnlock` stays current.
  if (!mpreBlock) {
    mpreBlock.emplace();
    for (const int id : blockConfig->preBlocks) {
      const auto block = id < 0 ? BlockInfoPtr() : BlockProxy::Automatic()->GetBlockById(id);
      if (block) mpreBlock->push_back(block);
    }
  }
  return *mpreBlock;
}

EntityList BlockInfo::unlockEntitys() const
{
  const auto own = BlockProxy::Automatic()->GetAll([](const BlockInfo& block) { return block.bUnlock; });
  // The price depends on how many pieces are open: with 4 open, the row with index 5 is read.
  const int next = static_cast<int>(own.size()) + 1;
  const auto* row = ConfigManager::Find(&Vd_ground_block_costConfig::indexId, next);
  EntityList price;
  const auto add = [&](const std::string& id, int quantity) {
    if (!id.empty() && id != "-1") price.emplace_back(id, quantity);
  };
  if (!row) return price;
  add(row->unlockItemId_1, row->unlockItemQuantity_1);
  add(row->unlockItemId_2, row->unlockItemQuantity_2);
  add(row->unlockItemId_3, row->unlockItemQuantity_3);
  add(row->unlockItemId_4, row->unlockItemQuantity_4);
  add(row->unlockItemId_5, row->unlockItemQuantity_5);
  return price;
}

bool BlockInfo::isItemUnlock() const
{
  const EntityList price = unlockEntitys();
  // `all_of` is true for an empty list, so land without a price passes.
  return std::all_of(price.begin(), price.end(), [](const EntityData& entity) { return entity.bOk(); });
}
