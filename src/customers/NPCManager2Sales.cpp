// Gives the purchases that flower stands ask for to customers.

#include <algorithm>

#include "customers/NPCCtrller2.h"
#include "customers/NPCManager2.h"
#include "shop/FlowerReadyBuyData.h"

namespace {

// Makes a new object at each call, so two events with equal data count as two purchases.
NPCBuyInfoPtr BuyInfoOf(const FlowerReadyBuyData& data)
{
  auto buy = std::make_shared<NPCBuyInfo>();
  buy->fsDefId = data.flowerStandDefId;
  buy->fsGrid = data.grid;
  buy->flowerDefId = data.selItemDefId;
  buy->packageDefId = data.selPackageDefId;
  buy->flowerCount = data.count;
  buy->priceDefId = data.priceDefId;
  buy->price = data.price;
  buy->callback = data.buyCallback;
  return buy;
}

bool IsFree(const NPCCtrller2& npc)
{
  return !npc.buyInfo() && !npc.ownGoods() && !npc.isLeavingShop();
}

}  // namespace

void NPCManager2::__OnSellFlower(const std::string&, const Args& param)
{
  const auto data = Arg<std::shared_ptr<FlowerReadyBuyData>>(param, 0);
  if (data) __AddNPCBuyInfo(BuyInfoOf(*data));
}

void NPCManager2::__AddNPCBuyInfo(const NPCBuyInfoPtr& buyInfo)
{
  const auto& waiting = listBuyInfo_;
  // Compares pointers, not contents, so the same purchase object can't wait twice. The null check
  // also covers `GiveBackBuyGoods` for a customer who had nothing to buy.
  if (!buyInfo || std::find(waiting.begin(), waiting.end(), buyInfo) != waiting.end()) return;
  listBuyInfo_.push_back(buyInfo);
  const bool wasHurry = m_IsNeedSpeedUp;
  // The time for the next customer is set anew only when the hurry begins. The old flag has to be
  // read before the check, because the check overwrites it.
  if (__CheckSpeedUpCreateTime() && !wasHurry) __UpdateNextCreateTime();
}

// Whether there are more purchases than customers who could make them.
bool NPCManager2::__CheckSpeedUpCreateTime()
{
  const auto free =
      std::count_if(listInTown_.begin(), listInTown_.end(), [](const auto& npc) { return IsFree(*npc); });
  // Stores the answer and returns it. With 2 free customers, 2 waiting purchases are no hurry, but
  // a third one is.
  return m_IsNeedSpeedUp = free < static_cast<std::ptrdiff_t>(listBuyInfo_.size());
}

void NPCManager2::__HandleBuyGoods()
{
  if (listBuyInfo_.empty()) return;
  // One purchase is given out per call: the oldest goes to the free customer who came first.
  const auto free =
      std::find_if(listInTown_.begin(), listInTown_.end(), [](const auto& npc) { return IsFree(*npc); });
  if (free == listInTown_.end()) return;
  (*free)->SetBuyInfo(listBuyInfo_.front());
  listBuyInfo_.erase(listBuyInfo_.begin());
}

Ref<NPCCtrller2> NPCManager2::ForceNPCQuickBuy(const std::shared_ptr<FlowerReadyBuyData>& buyData,
                                               const std::optional<Grid>& npcStartGrid, bool needCallback,
                                               bool forceCheckFastWalk)
{
  constexpr int startX = 60, startY = 77;
  if (!buyData) return {};
  const NPCBuyInfoPtr buy = BuyInfoOf(*buyData);
  const auto npc =
      __CreateNPC(-1, npcStartGrid.value_or(Grid(startX, startY)), needCallback, forceCheckFastWalk);
  if (!npc) {
    // Without a customer the purchase waits like an ordinary one. The flag below isn't set then,
    // so the stand can still withdraw it.
    __AddNPCBuyInfo(buy);
    return {};
  }
  buy->ignoreClearByFlowerStand = true;
  npc->SetBuyInfo(buy);
  return npc;
}

void NPCManager2::ClearBuyInfo(int flowerStandDefId)
{
  // Waiting purchases of the stand are dropped whatever their flag says. The flag protects just
  // those that a customer in town already has.
  std::erase_if(listBuyInfo_, [&](const auto& buy) { return buy->fsDefId == flowerStandDefId; });
  for (const auto& npc : listInTown_) {
    const NPCBuyInfoPtr buy = npc->buyInfo();
    if (buy && buy->fsDefId == flowerStandDefId && !buy->ignoreClearByFlowerStand) npc->SetBuyInfo(nullptr);
  }
}

void NPCManager2::ClearBuyInfo(const Ref<NPCCtrller2>& npcCtrller)
{
  npcCtrller->SetBuyInfo(nullptr);
  npcCtrller->SetOwnGoods(nullptr);
}

void NPCManager2::GiveBackBuyGoods(const Ref<NPCCtrller2>& npcCtrller)
{
  const NPCBuyInfoPtr buy = npcCtrller->buyInfo();
  // Taken from the customer before it is queued, so that the count of free customers there no
  // longer sees this purchase on them.
  npcCtrller->SetBuyInfo(nullptr);
  __AddNPCBuyInfo(buy);
}
