// Opens land, by itself or after a tap.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/ConfigManagerExt.h"
#include "config/data/ground.h"
#include "core/news/Session.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/BlockProxy.h"
#include "items/town/FeatureProxy.h"
#include "items/town/MissionReports.h"
#include "items/town/TownLook.h"
#include "items/town/UserDataManager.h"
#include "map/ground/GroundTownExtendReq.h"
#include "map/ground/LevelUnlockTip.h"
#include "map/ground/MapBackgroundBatcher.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/ScaledPad.h"
#include "platform/input/Input.h"
#include "render/MapLayersProxy.h"

using KelEngine::UI::UIModule;

namespace {

bool IsOfShop(const BlockInfo& block)
{
  return block.blockConfig->blockType == static_cast<int>(BlockType::FlowerShop);
}

}  // namespace

// Picks the flower shop block with the lowest unlockLv and returns its id if it depends on no
// other block, which means that its preBlocks hold nothing but -1. An empty preBlocks passes too,
// since all_of is true for an empty list. In the other cases the result is 55. createBlockTip
// leaves the block with this id without a sign.
int MapCtrller::getFlowerShopDefaultBlockId() const
{
  constexpr int otherwise = 55;
  const auto* first = ConfigManagerExt::MinBy(
      ConfigManager::FindAll(&Vd_ground_blockConfig::blockType, static_cast<int>(BlockType::FlowerShop)),
      [](const auto* row) { return row->unlockLv; });
  const bool isFirst = first && std::all_of(first->preBlocks.begin(), first->preBlocks.end(),
                                            [](int block) { return block == -1; });
  return isFirst ? first->blockId : otherwise;
}

// Opens land that meets its conditions but isn't marked open yet, and sends a request for each
// piece. Without a session or the feature nothing is marked, so a later call still finds this
// land.
void MapCtrller::InitBlockAutoUnlock()
{
  if (!Session::Available() || !FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000001))
    return;
  // Each opened piece of land raises the price of the next.
  for (const auto& block : BlockProxy::Instance()->GetAll()) {
    if (block->bUnlock || !block->IsUnlock()) continue;
    // Mark the block before ShowOpenLand runs. The nested call then skips it at the test above
    // instead of sending its request again.
    block->bUnlock = true;
    // The handler below keeps this value as a copy. Land that the player can't see yet is opened
    // without a message, but it still counts for the mission.
    const bool isShown = block->isShown();
    const auto user = UserDataManager::Instance()->user;
    std::make_shared<GroundTownExtendReq>(user ? user->userId : 0, block->blockConfig->blockId)
        ->Do([isShown] {
          if (isShown) Tell::Message("extensions_succeed");
          MissionReports::Send(MissionConditionType::ExpandHome, 2);
        });
    // Send the request first. Showing this land calls this function again, and the server refuses land that
    // lies behind closed land.
    if (isShown) ShowOpenLand(block);
  }
}

// Sends no request itself. The block must be marked open before it is shown, as createBlockTip
// could otherwise give it a new sign.
void MapCtrller::OpenLand(const std::shared_ptr<BlockInfo>& block)
{
  if (!TownLook::Shows(block->blockConfig->unlockLv)) TownLook::Renew();
  block->bUnlock = true;
  ShowOpenLand(block);
  // More can be built now.
  UIModule::Instance()->CallInterface(WindowName::GameMainUI, "RefreshHint");
}

// Expects that the caller has set bUnlock. The signs are rebuilt for the whole map and not just
// for this block, because opening it can fulfil isPreBlockUnlock for other land.
void MapCtrller::ShowOpenLand(const std::shared_ptr<BlockInfo>& block)
{
  MapBackgroundBatcher::Instance()->UnlockBlock(block->blockConfig->blockId);
  ClearLand(*block);
  __AddUnlockTip();
  UnlockBlockCallback(block);
}

// The player may see now what the new level has opened.
void MapCtrller::ShowNewLand(int levelBefore)
{
  for (const auto& block : BlockProxy::Instance()->GetAll()) {
    // On a rise from level 4 to 6, open land with unlockLv 5 or 6 is shown now. Land with unlockLv
    // 4 fails the first comparison, as it was due before.
    if (block->bUnlock && block->blockConfig->unlockLv > levelBefore && block->isReachLevel())
      ShowOpenLand(block);
  }
  __AddUnlockTip();
}

// Removes the wild plants from this land.
void MapCtrller::ClearLand(const BlockInfo& block)
{
  const int id = block.blockConfig->blockId;
  const auto* row = ConfigManager::Find(&Vd_ground_objectConfig::blockId, id);
  if (!row) return;
  for (const int objectId : row->objectIdArrays) {
    const auto* wild = ConfigManager::Find(&Vd_ground_resourceConfig::objectId, objectId);
    // Type, item and start cell must all match, so other things on this land stay. A plant that
    // has no config row or isn't on the map is passed over.
    const auto thing = !wild ? nullptr : GetThingOnMap([&](const ThingOnMap& one) {
      return one.Type == ThingType::OutdoorDecorations && one.DefID == wild->itemDefId &&
             one.Start == Grid(wild->anchorX, wild->anchorY);
    });
    if (thing) DestroyAndRemoveThing(thing->Type, thing->Start, thing->Layer);
  }
}

// Builds the signs anew. The exchange empties unlockTipDic first, so a sign that is loaded
// afterwards finds no old entry in its way.
void MapCtrller::__AddUnlockTip()
{
  for (const auto& [id, tip] : std::exchange(unlockTipDic, {})) {
    if (tip) tip->Destroy();
  }
  for (const auto& block : BlockProxy::Automatic()->GetAll())
    createBlockTip(block->blockConfig->blockType, block, block->blockConfig->blockId);
}

// Puts a sign on closed land of the three types that are sold, once the land before it is open.
// The player's level isn't tested here.
void MapCtrller::createBlockTip(int blockType, const std::shared_ptr<BlockInfo>& block, int id)
{
  const auto type = static_cast<BlockType>(blockType);
  const bool isOfShop = type == BlockType::FlowerShop;
  const bool isSold = isOfShop || type == BlockType::OutSize || type == BlockType::WaterArea;
  const bool isFirstRoom = isOfShop && id == getFlowerShopDefaultBlockId();
  if (!isSold || isFirstRoom || block->bUnlock || !block->isPreBlockUnlock() || block->areaList.empty())
    return;
  const auto sign = std::make_shared<PutItem>();
  sign->mresName = isOfShop ? "fsUnlockTip" : "groundUnlockTip";
  LoadThingAsset(sign, [this, block, id](const TemplatePtr& asset) {
    // The land may have been opened while the asset was loading, or a second rebuild may have
    // asked for the same sign. So both are tested again, and the first sign to arrive stays.
    if (!asset || block->bUnlock || unlockTipDic[id]) return;
    const Ref<Object> thing =
        asset->root->Clone(MapLayersProxy::Instance()->GetLayerRoot(PutItemLayer::Building));
    unlockTipDic[id] = thing;
    const auto& area = *block->areaList.front();
    // Integer division drops the remainder: an area from x = 10 to 13 gives 11. Land with several
    // areas has its sign in the first one.
    const Grid middle((area.startingX + area.endingX) / 2, (area.startingY + area.endingY) / 2);
    if (const auto tip = thing->Get<LevelUnlockTip>()) tip->InitDo(id, middle);
  });
}

void MapCtrller::ClickBlock(Vec3, bool)
{
  const Grid cell = ScreenPosToGrid(Input::AveragePosition());
  const auto block = BlockProxy::Automatic()->GetBlockByGrid(cell);
  if (!Session::Available()) return;
  // While the player chooses a place for something, no land is sold: its window would put the thing away.
  if (ClickBlockCallback || (block && block->isShown())) {
    ClickBlockCallback(cell);
    if (ScaledPad::I) ScaledPad::I->Hide();
  } else if (block) {
    OfferLand(*block);
  }
}

void MapCtrller::OfferLand(const BlockInfo& block)
{
  if (block.bUnlock) return TownLook::Renew();  // it only looks closed
  const int id = block.blockConfig->blockId;
  MapBackgroundBatcher::Instance()->BlinkLockBlock(id);
  const auto sign = unlockTipDic.find(id);
  // A sign takes over the tap. The outline and the message below are for land without one, for
  // example when other land must be opened first.
  if (sign != unlockTipDic.end() && sign->second) return sign->second->Get<LevelUnlockTip>()->OnClicked();
  if (!IsOfShop(block)) ShowBlockEdge(true, id);
  if (!block.isPreBlockUnlock() || !block.isReachLevel()) Tell::Message(block.WhenItOpens());
}

// Shows the outline of a piece of land, which lights up and fades.
void MapCtrller::ShowBlockEdge(bool isShow, int blockId)
{
  // With isShow false the block stays null and the call does nothing. It doesn't hide an outline
  // that is already there.
  const auto block = isShow ? BlockProxy::Automatic()->GetBlockById(blockId) : nullptr;
  if (!block || block->areaList.empty()) return;
  ScaledPad::CheckInstanceCall([corners = block->Corners(), duration = TweenDuration] {
    constexpr Color clear{1, 1, 1, 0}, white{1, 1, 1, 1};
    ScaledPad::I->Locate(corners.first, corners.second);
    // The second tween starts from the callback of the first, so they don't fight over the colour.
    // With a TweenDuration of 0.6 the outline takes 0.3 to light up and 0.6 to fade.
    ScaledPad::I->TweenColor(duration / 2, clear, white,
                             [=] { ScaledPad::I->TweenColor(duration, white, clear); });
  });
}
