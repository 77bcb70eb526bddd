/*
 * Runs the window in which the player delivers, refuses, hurries or resets the order of one house.
 * `OpenWindow` takes the current progress and order from `m_Info` and redraws, so a changed order
 * has to come back through it. `Update` compares `m_IsValidCache` with the live flag to notice a
 * server answer, and otherwise ticks the countdown. A delivery or refusal leaves through
 * `m_CompleteOrderCallback`, after which the house's controller takes in or asks for the next
 * order.
 */
#include "orders/houses/ConstructionOrderUI.h"

#include "config/AppConst.h"
#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "engine/loaders/KTextureLoader.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/goods/PayTap.h"
#include "items/town/UserDataManager.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "orders/houses/OrderDelivery.h"
#include "orders/letters/OrderRequests.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "ui/dialogs/BuyMaterial.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(ConstructionOrderUI, UIBasePanel, m_LBTitle, m_LBOrderTitle, m_LBOrderInfo, m_SpriteNPC,
        m_FriendlyPointsUI, m_FriendTipUI, m_FriendlyRewardsUI, m_GOOrderInfoRoot, m_SVRequire, m_GridRequire,
        m_GridRewards, m_GridExRewards, m_GridRequireTemplate, m_GridRewardsTemplate, m_GridExRewardsTemplate,
        m_LBRewardsTxt, m_LBBtnDeliver, m_BtnDeliver, m_BtnTearOff, m_GOOrderCooldownRoot,
        m_GOCooldownTxtRoot, m_LBOrderCooldown, m_LBOrderCooldownTip, m_BtnSpeedUp, m_LBCostSpeedUp,
        m_GOResetOrderRoot, m_BtnResetOrder, m_LBResetOrder, m_LBCostResetOrder, OnDeliver, OnTearOff,
        OnSpeedUp, OnResetOrder)

void ConstructionOrderUI::InitPanel()
{
  UIBasePanel::InitPanel();
  m_FriendTipUI->FuncGetProgress = [this] { return m_Progress; };
}

void ConstructionOrderUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*m_BtnDeliver);  // it gives away what the guest asks for
  m_Info = Arg<FunctionalBuildingInfoPtr>(args, 0);
  if (!m_Info) return;
  // Static, and kept after the window closes. `FunctionalBuildingCtrller2::IsPanelOpen` therefore
  // also checks that the window is open before it compares this id.
  ms_CurrentBuildingDefId = m_Info->buildingDefId();
  m_CompleteOrderCallback = Arg<Completed>(args, 1);
  m_ConstructionCtrller = Arg<Ref<ConstructionCtrller2>>(args, 2);
  // A missing fifth argument and an empty `Value` both mean no reward. The value stays until the
  // next `OnOpen`, so redraws keep showing the reward.
  m_FriendlyRewardsUIParam = args.size() > 4 ? args[4] : Value();
  m_NextDay0Clock = FunctionalBuildingProxy::NextDay();
  OpenWindow(Arg<bool>(args, 3));
}

void ConstructionOrderUI::onClose()
{
  UserDataManager::Instance()->OnItemChangedCallback -= {this, &ConstructionOrderUI::OnItemChanged};
  UIBasePanel::onClose();
}

void ConstructionOrderUI::OnDestroy()
{
  if (portrait_) portrait_->Release();
  UIBasePanel::OnDestroy();
}

// Also the way to redraw an open window: `Update`, the speed-up and the reset pass false, which
// leaves the friendship tip as it is. The fields must be set before the two refresh methods,
// because both read them.
void ConstructionOrderUI::OpenWindow(bool hideFriendTip)
{
  if (hideFriendTip) m_FriendTipUI->Hide();
  m_LBTitle->SetText(ID::ItemName(m_Info->buildingDefId()));
  m_Progress = m_Info->GetCurrentProgress();
  m_OrderInfo = m_Info->orderInfo();
  m_IsUpdateCooldown = m_OrderInfo && m_OrderInfo->isCooling();
  __RefreshUI();
  __RefreshNPC();
}

// What the window shows

void ConstructionOrderUI::__RefreshUI()
{
  if (!m_OrderInfo) return;
  // No server time equals -1, so the next `Update` fills the countdown at once instead of waiting
  // for the second to change.
  shownSecond_ = -1;
  m_GOOrderInfoRoot->SetActive(false);
  m_GOOrderCooldownRoot->SetActive(false);
  if (!m_FriendlyRewardsUIParam.isNone())
    return m_FriendlyRewardsUI->Show(m_FriendlyRewardsUIParam.As<Args>());
  m_FriendlyRewardsUI->Hide();
  m_IsValidCache = m_Info->IsValid();
  const int type = m_Info->GetOrderType();
  const bool isKnown = FunctionalBuildingProxy::Automatic()->GetUserOrderByOrderType(type) != nullptr;
  if (!isKnown || !m_IsValidCache) return ShowWait("Construction_Order_NewComeAfter", false);
  // With a refresh time of 1000, drawing at 999 shows the wait and drawing at 1000 the order,
  // unless the daily limit is reached. The tip is empty because the next `Update` writes it.
  // `__RefreshResetOrder` must follow, as `ShowWait` hides the reset button.
  if (m_OrderInfo->refreshTime() > ServerTime::Now() || m_OrderInfo->isReachCountUpperLimit()) {
    ShowWait("", true);
    return __RefreshResetOrder();
  }
  m_GOOrderInfoRoot->SetActive(true);
  RefreshOrder();
  // Back to the top on a full redraw only. `OnItemChanged` calls `RefreshOrder` directly, so the
  // list doesn't jump while the player is scrolling.
  m_SVRequire->ResetPosition();
  UserDataManager::Instance()->OnItemChangedCallback.AddOnce({this, &ConstructionOrderUI::OnItemChanged});
}

// Sets the bare wait; `ShowCountdown` and `__RefreshResetOrder` add their buttons later. `tip` is
// a text key and must not be null.
void ConstructionOrderUI::ShowWait(const char* tip, bool hasCountdown)
{
  m_GOOrderCooldownRoot->SetActive(true);
  m_GOCooldownTxtRoot->SetActive(hasCountdown);
  m_GOResetOrderRoot->SetActive(false);
  m_BtnSpeedUp->SetActive(false);
  m_LBOrderCooldown->SetText("");
  m_LBOrderCooldownTip->SetText(*tip ? TextOf(tip) : "");
}

void ConstructionOrderUI::RefreshOrder()
{
  if (!m_OrderInfo) return;
  const EntityList& require = m_OrderInfo->require();
  const auto rows =
      Utility::ResizeByTemplate(m_GridRequire, m_GridRequireTemplate, static_cast<int>(require.size()));
  for (size_t i = 0; i < rows.size(); i++) {
    GameObjectExtends::RefreshItemIconUI(rows[i], require[i].itemDefId, require[i].currCount(),
                                         require[i].count, "", false, true);
    UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go,
                                        Utility::FindGameObject(rows[i], "background"), require[i].itemDefId);
  }
  m_LBBtnDeliver->SetText(TextOf("functionBuilding_button"));
  MaterialRows::SetColor(*m_BtnDeliver, require);
  m_LBRewardsTxt->SetText(TextOf("common_rewards_txt"));
  const auto show = [](const Ref<GridLayout>& grid, const Ref<Object>& pattern, const EntityList& gains,
                       const char* format) {
    const auto cells = Utility::ResizeByTemplate(grid, pattern, static_cast<int>(gains.size()));
    for (size_t i = 0; i < cells.size(); i++) {
      GameObjectExtends::RefreshItemIconUI(cells[i], gains[i].itemDefId, gains[i].count, -1, format);
      UITipHelper::Instance()->SetItemTip(Utility::FindGameObject(cells[i], "item_icon"), gains[i].itemDefId);
    }
  };
  show(m_GridRewards, m_GridRewardsTemplate, m_OrderInfo->rewards(), "");
  constexpr size_t most = 3;
  // Extra rewards are chances, so the cells show a range: a count of 2 reads as 0–2. Of five
  // possible drops the first three are shown, and without progress there are none.
  EntityList possible = m_Progress ? m_Info->GetPossibilityData() : EntityList();
  if (possible.size() > most) possible.resize(most);
  show(m_GridExRewards, m_GridExRewardsTemplate, possible, "0–{0}");
  // Asks the live flag, not `m_IsValidCache`, so a redraw caused by changed goods doesn't enable
  // the buttons while a new order is being requested.
  EnableButtons(m_Info->IsValid());
}

void ConstructionOrderUI::EnableButtons(bool areEnabled)
{
  GameObjectExtends::SetButtonClickable(m_BtnDeliver, areEnabled);
  GameObjectExtends::SetButtonClickable(m_BtnTearOff, areEnabled);
}

void ConstructionOrderUI::__RefreshNPC()
{
  if (m_OrderInfo && m_OrderInfo->orderConfig()) {
    m_LBOrderTitle->SetText(TextOf(m_OrderInfo->orderConfig()->title));
    m_LBOrderInfo->SetText(TextOf(m_OrderInfo->orderConfig()->text));
  }
  m_FriendlyPointsUI->Refresh(m_Progress);
  m_FriendTipUI->CheckShowButtonValid();
  if (!m_Progress || m_Progress->currResource == portraitId_) return;
  portraitId_ = m_Progress->currResource;
  m_SpriteNPC->texture = nullptr;
  if (const auto before = std::exchange(portrait_, nullptr)) before->Release();
  const std::string path =
      Format("Characters/{0}.png{1}", {portraitId_, std::string(Kel::AppConst::ExtName)});
  // Loading may take time, and the friendship may rise meanwhile. If picture 3 arrives after
  // `portraitId_` has become 5, the ids differ and it is dropped.
  const Delegate<void(bool, const TexturePtr&)> arrived(
      this, [this, id = portraitId_](bool isOk, const TexturePtr& picture) {
        if (isOk && id == portraitId_) m_SpriteNPC->texture = picture;
      });
  portrait_ = Utility::KTextureLoaderWrapper(path, arrived);
}

// The wait for the next order

void ConstructionOrderUI::Update()
{
  if (!m_Info || !m_OrderInfo || !m_FriendlyRewardsUIParam.isNone()) return;
  // The pending request has been answered. `OpenWindow` fetches the order again, since
  // `m_OrderInfo` may still point to the old one.
  if (!m_IsValidCache && m_Info->IsValid()) return OpenWindow(false);
  // Stores the present second and compares it with the one before: 100 after 100 stops here, 101
  // goes on. The labels are thus written once per second, not once per frame.
  if (!m_IsValidCache || std::exchange(shownSecond_, ServerTime::Now()) == ServerTime::Now()) return;
  if (m_OrderInfo->isReachCountUpperLimit()) return ShowCountdown("functionBuilding_empty", m_NextDay0Clock);
  if (!m_IsUpdateCooldown) return;
  if (m_OrderInfo->isCooling()) return ShowCountdown("building_hint_waitOrder", m_OrderInfo->refreshTime());
  m_IsUpdateCooldown = false;
  OpenWindow(false);
}

void ConstructionOrderUI::ShowCountdown(const char* tip, std::int64_t end)
{
  // An end at 1000 leaves 60 seconds at 940 and 0 from 1000 on, never less. Without speed-up data
  // the price is -1, so the button stays hidden.
  const int left = static_cast<int>(std::max<std::int64_t>(end - ServerTime::Now(), 0));
  m_LBOrderCooldownTip->SetText(TextOf(tip));
  m_LBOrderCooldown->SetText(TimeStringFormat::FormatCDTime(left));
  const int price = m_Info->GetGemSpeedUpCost(left);
  m_BtnSpeedUp->SetActive(m_IsUpdateCooldown && price > 0);  // the last seconds aren't worth a second tap
  m_LBCostSpeedUp->SetText(std::to_string(price));
}

void ConstructionOrderUI::__RefreshResetOrder()
{
  const bool isEnough = m_Info->IsValid() && m_OrderInfo->isReachCountUpperLimit();
  m_GOResetOrderRoot->SetActive(isEnough);
  if (!isEnough) return;
  m_LBResetOrder->SetText(TextOf("functionBuilding_more", {m_OrderInfo->countUpperLimit()}));
  m_LBCostResetOrder->SetText(std::to_string(m_OrderInfo->costForOrderResetCount()));
}

// Buttons

void ConstructionOrderUI::OnDeliver(Object*)
{
  if (!m_OrderInfo || !m_OrderInfo->orderConfig() || !m_Info->IsValid()) return;
  const EntityList& wished = m_OrderInfo->require();
  // Check first whether there is room for the reward. What the player buys needs none, as it is delivered at
  // once.
  EntityList all = EntityBehaviourUtil::Owned(wished);
  all.insert(all.end(), m_OrderInfo->rewards().begin(), m_OrderInfo->rewards().end());
  if (!EntityManager::Instance()->Checks(all)) return;
  // The dialogs answer later, perhaps after another order has come. Comparing the pointers makes a
  // late answer to the old order do nothing, so the player doesn't hand over goods for a wish
  // never confirmed.
  const Delegate<void()> deliver(this, [this, wish = m_OrderInfo] {
    if (m_Info->orderInfo() == wish) __SendDeliver();
  });
  if (BuyMaterial::Missing(wished).empty())
    return EntityBehaviourUtil::ConsumeLastFlowerWithWindowTip(wished, deliver);
  BuyMaterial()
      .SetCallBacks([deliver](const Args&) { deliver(); }, {})
      .OpenForCosts(wished, m_OrderInfo->orderConfig()->orderId);
}

void ConstructionOrderUI::__SendDeliver()
{
  if (!m_Info->IsValid()) return;
  const auto delivery =
      std::make_shared<OrderDelivery>(m_Info, m_ConstructionCtrller, m_CompleteOrderCallback);
  if (!delivery->Send()) return;
  // From here `Update` waits for `m_Info` to be valid and then redraws, which brings the buttons
  // back. If `Send` returns false, the window stays as it was.
  m_IsValidCache = false;
  EnableButtons(false);
}

void ConstructionOrderUI::OnTearOff(Object*)
{
  if (!m_Info || !m_Info->IsValid()) return;
  Tell::AskToLose("functionBuilding_tear_ask", "functionBuilding_tear_yes", "order_tear_no",
                  {this, [this, wish = m_OrderInfo] { TearOff(wish); }});
}

// While the question was open, the next wish may have come.
void ConstructionOrderUI::TearOff(const std::shared_ptr<FunctionalBuildingOrderInfo>& wish)
{
  if (m_Info->IsValid() && m_Info->orderInfo() == wish) m_CompleteOrderCallback(true, nullptr);
}

// Opens a small window that asks to tap the same price again.
void ConstructionOrderUI::OnSpeedUp(Object* go)
{
  const Delegate<void()> hurried(this, [this] {
    // 0 lies before the present server time, so `isCooling` turns false and `__RefreshUI` gets
    // past its test of the refresh time.
    m_OrderInfo->SetRefreshTime(0);
    OpenWindow(false);
  });
  KelEngine::UI::UIModule::Instance()
      ->GetWindow(WindowName::ConstructionOrderRefreshUI)
      ->Open({m_Info, hurried, Value(), true});
}

void ConstructionOrderUI::OnResetOrder(Object*)
{
  if (!m_OrderInfo || !m_OrderInfo->orderConfig() || !m_OrderInfo->isReachCountUpperLimit()) return;
  const int type = m_Info->GetOrderType();
  if (m_Info->GetBoarderId() == -1 || type == -1) return;
  const EntityData price = EntityBehaviourUtil::GemPrice(m_OrderInfo->costForOrderResetCount());
  // Has to come before any change. After it the request goes out without callbacks, and price,
  // reset count and refresh time are changed here at once, not when the server answers.
  if (!PayTap::CanPay(m_BtnResetOrder, price)) return;
  std::make_shared<OrderManualFlushRequest>(type)->SetImmediate(true).Do();
  EntityManager::Instance()->Do(price, EntityParam().SpecifyPos(Vec3(Input::AveragePosition())));
  FunctionalBuildingProxy::Automatic()->AddOrderFinishedResetCount(type);
  m_OrderInfo->SetRefreshTime(ServerTime::Now());
  OpenWindow(false);
}
