/*
 * Keeps one shared shop object for each owner's user id and fetches records from the server.
 * GetShopInfo answers from this store or sends a request, and passes the reply through
 * UpdateShopInfo, so whoever holds the object sees the new data in it. GetMarketList builds
 * separate shops that don't enter the store; one gets there when it is handed to UpdateShopInfo.
 * Init empties the store when the session reaches the market step.
 */
#include "market/TradingSystemShopInfoHelper.h"

#include "config/ConfigManager.h"
#include "core/basics/DataCopy.h"
#include "core/news/Session.h"
#include "core/news/SessionParts.h"
#include "items/town/SentText.h"
#include "items/town/UserDataManager.h"
#include "market/TradingSystemExpHelper.h"
#include "market/TradingSystemRequests.h"
#include "net/GameInitAck.h"
#include "platform/base/Json.h"

REGISTER SessionParts::Step(SessionStep::EnterMarket, [](const GameInitAck* ack) {
  TradingSystemShopInfoHelper::Instance()->Init(ack->profileInfoList);
});

namespace {

// The key in the profile list under which Init finds the day's experience.
constexpr const char* dayInfo = "77";

// When there is no record, the server answers with only a status.
bool HoldsRecords(const Value& reply)
{
  const Json answer = reply.As<Json>();
  // A reply that isn't an object holds no records either.
  return answer.isObject() && !answer.members().contains("status");
}

}  // namespace

void TradingSystemShopInfoHelper::Init(const Vo::MapOf<Vo::ModuleProfileInfo>& profileInfoList)
{
  if (Session::Available()) AutoOpenShop = false;
  // Shops held elsewhere live on, but Known no longer finds them. GetShopInfo therefore checks
  // that its shop is still the stored one.
  m_DicShopInfo.clear();
  m_DayExp.Init();
  const auto* day = profileInfoList.Get(dayInfo);
  // A missing key, an empty entry or a failed copy gives null, and the fresh day from
  // m_DayExp.Init() stays.
  const auto kept = day && *day ? DataCopy::CopyDataStructure<TradingSystemDayExp>((*day)->info) : nullptr;
  if (kept) m_DayExp = *kept;
}

int TradingSystemShopInfoHelper::GetDefaultBuildingDefId() const
{
  const auto* row = ConfigManager::Find<Vd_building_tradeConfig>();
  // The row's itemDefId serves as a building id, because TradingSystemShopInfo::Init searches the
  // same column with its buildingDefId.
  return row ? row->itemDefId : -1;
}

TradingSystemShopInfoPtr TradingSystemShopInfoHelper::Known(int userId) const
{
  const auto found = m_DicShopInfo.find(userId);
  return found == m_DicShopInfo.end() ? nullptr : found->second;
}

void TradingSystemShopInfoHelper::GetShopInfo(int userId, const ShopCallback& callback, int buildingDefId,
                                              bool forceUpdate, const ServiceFail2& failCallback)
{
  const TradingSystemShopInfoPtr known = Known(userId);
  // Here the callback runs before GetShopInfo returns; otherwise it runs when the answer comes.
  if (known && !forceUpdate) return callback(known);
  // If the count is 3 now and 4 when the answer arrives, the player has changed something in
  // between. A shop not known yet has nothing to lose, so its answer is taken.
  const int changes = known ? known->changeCount() : 0;
  std::make_shared<TransactionVisitShopReq>(userId)->DoWithFailHandle(
      [=, this](const Value& reply) {
        // The player has changed the shelves since the request was sent, so this answer is too old. Ask
        // again.
        if (known && known == Known(userId) && known->changeCount() != changes)
          return GetShopInfo(userId, callback, buildingDefId, true, failCallback);
        const auto shop =
            HoldsRecords(reply) ? DataCopy::CopyDataStructure<Vo::TransactionShops>(reply) : EmptyShop();
        UpdateShopInfo(shop, buildingDefId);
        // Looked up again because UpdateShopInfo stores nothing for a null record. The callback
        // can then get null, or the shop as it was before.
        callback(Known(userId));
      },
      failCallback);
}

void TradingSystemShopInfoHelper::UpdateShopInfo(const std::shared_ptr<Vo::TransactionShops>& shopData,
                                                 int buildingDefId)
{
  if (!shopData) return;
  auto& shop = m_DicShopInfo[shopData->userId];
  // An object that exists is kept and only gets the new record, so that the building and the
  // window don't hold an outdated one.
  if (!shop) shop = std::make_shared<TradingSystemShopInfo>();
  shop->Init(shopData, buildingDefId);
}

void TradingSystemShopInfoHelper::UpdateShopInfo(const TradingSystemShopInfoPtr& shopInfo)
{
  if (!shopInfo) return;
  auto& known = m_DicShopInfo[shopInfo->userId()];
  // An owner not known yet gets this very object, so the test below then skips Init. Otherwise the
  // stored object takes in the other's record.
  if (!known) known = shopInfo;
  const auto* building = shopInfo->buildingConfig();
  if (known != shopInfo) known->Init(shopInfo->shopData(), building ? building->buildingDefId : -1);
}

// An empty shop for the owner of the town that is shown. This owner has never sold anything.
std::shared_ptr<Vo::TransactionShops> TradingSystemShopInfoHelper::EmptyShop()
{
  const UserDataManager& owner = *UserDataManager::Automatic();
  const auto shop = std::make_shared<Vo::TransactionShops>();
  shop->userId = owner.user ? owner.user->userId : 0;
  shop->userName = owner.verdaniaInfo ? SentText::Name(owner.verdaniaInfo->info) : "";
  // Without a name, user 42 is shown as "test42".
  if (shop->userName.empty()) shop->userName = "test" + std::to_string(shop->userId);
  shop->userHead = owner.personalInfo.playerIconId;
  shop->userLevel = owner.UserLevel();
  // The level that belongs to no experience is read from the level table.
  shop->shopLevel = TradingSystemExpHelper::Instance()->GetShopLevel(0);
  return shop;
}

void TradingSystemShopInfoHelper::GetMarketList(const ListCallback& callback, int buildingDefId,
                                                const ServiceFail& failCallback)
{
  std::make_shared<TransactionRefreshListReq>()->Do(
      [=](const Value& reply) {
        std::vector<TradingSystemShopInfoPtr> shops;
        const auto records = HoldsRecords(reply)
                                 ? DataCopy::CopyDataStructure<Vo::MapOf<Vo::TransactionShops>>(reply)
                                 : nullptr;
        if (records) {
          for (const auto& [key, record] : *records) {
            // Made anew for each record, so the shops in m_DicShopInfo stay as they are.
            shops.push_back(std::make_shared<TradingSystemShopInfo>());
            shops.back()->Init(record, buildingDefId);
          }
        }
        // Also called with an empty list when the reply holds no records, so the caller gets an
        // answer in that case too.
        callback(shops);
      },
      failCallback);
}
