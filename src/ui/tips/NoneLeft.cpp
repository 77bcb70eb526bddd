/*
 * Decides whether the player has run out of a flower and chooses the text that tells where to get
 * more. Is joins the tests of stock, growth, level, collection and bed. The texts depend on which
 * trading features are available. ItemInfoGoTipUI::Go asks Is first and shows WhereElse instead of
 * jumping.
 */
#include "ui/tips/NoneLeft.h"

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/ground.h"
#include "core/grid/CommonItemID.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/FeatureProxy.h"
#include "items/town/UserDataManager.h"

namespace {

constexpr auto market = FeatureCategory::SYS_ID_17000018, littleStall = FeatureCategory::SYS_ID_17000037;

// Water lilies only grow in a pond bed, and the player must build the first one.
bool HasBed(int flower)
{
  // The flower is its own seed, so its id finds the crop. The type of the crop then gives the
  // filter for buildings: type 12 asks for 120000.
  const auto* crop = ConfigManager::Find(&Vd_plant_cropConfig::seedId, flower);
  return crop &&
         !BuildingProxy::Automatic()->GetBuildingListWithFilterItemSubType(crop->type * 10'000).empty();
}

}  // namespace

bool NoneLeft::Is(int itemDefId)
{
  const auto item = ItemProxy::Automatic()->GetItemInfo(itemDefId);
  const int kind = ID::ItemSubType(itemDefId);
  const bool isFlower =
      kind == CommonItemID::FieldFlower_SubType || kind == CommonItemID::WaterFlower_SubType;
  // Every test must hold. One flower in stock or one still growing is enough for false, since the
  // player can go on with it.
  return isFlower && item && item->itemDef && item->itemCount() < 1 &&
         !FeatureAnswers::IsGrowing(itemDefId) &&
         UserDataManager::Instance()->UserLevel() >= item->itemDef->unlockLv &&
         FeatureAnswers::IsCollected(itemDefId) && HasBed(itemDefId);
}

std::string NoneLeft::HowToGet(int flower)
{
  const bool hasMarket = FeatureProxy::Instance()->IsAvailable(market);
  return TextOf(hasMarket ? "flower_none_market" : "flower_none", {ID::ItemName(flower)});
}

std::string NoneLeft::WhereElse(int flower)
{
  const auto* features = FeatureProxy::Instance();
  const std::string name = ID::ItemName(flower);
  // While the market is closed, the text names the level that opens it. After that, the little
  // stall decides between the other two texts.
  if (!features->IsAvailable(market))
    return TextOf("flower_none_later", {name, features->GetAvailableLevel(market)});
  return TextOf(features->IsAvailable(littleStall) ? "flower_none_stalls" : "flower_none_look", {name});
}
