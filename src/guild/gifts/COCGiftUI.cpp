#include "guild/gifts/COCGiftUI.h"

#include <algorithm>

#include "collection/CollectorProxy.h"
#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/time/TimeStringFormat.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/gifts/COCGiftInfo.h"
#include "guild/gifts/COCSelectDepotItemUI.h"
#include "guild/members/COCEvent.h"
#include "guild/members/COCNetHelper.h"
#include "guild/members/COCUtility.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "session/TownVisit.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/dialogs/SelectItemCountUI.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(COCGiftUI, UIBasePanel, m_LBTitle, m_BtnHelpTip, m_NobodyGave, m_LBClaimLeaderboard,
        m_GridLeaderboard, m_GridLeaderboardTemplate, m_GridGetGift, m_GridGetGiftTemplate, m_SVGetGift)

namespace {

using KelEngine::UI::UIModule;

std::string TimeText(int seconds)
{
  return TimeStringFormat::Format(std::max(seconds, 0), TimeStringFormat::Mode_Simple);
}

void FillHead(const Ref<Object>& cell, const COCMemberInfo& member)
{
  Utility::RefreshUserHeadUI(cell, member.headIcon(), member.userLevel(), "", member.townName());
}

// The thing that the member asks for, and how many of it the member has got.
void FillClaim(const Ref<Object>& part, const COCMemberInfo& member)
{
  const int item = member.giftItemDefId(), limit = COCGiftInfo::maxClaimItemsCount();
  const auto cell = Utility::FindGameObject(part, "claim_item");
  GameObjectExtends::RefreshItemIconUI(cell, item);
  Utility::SetText(cell, "item_count",
                   std::to_string(limit - member.leftAskGiftNum()) + "/" + std::to_string(limit));
  if (const auto icon = Utility::FindGameObject(cell, "item_icon"))
    UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go, icon, item);
}

}  // namespace

void COCGiftUI::Open(const OpenParam& param)
{
  UIModule::Instance()->GetWindow(WindowName::COCGiftUI)->Open({std::make_shared<OpenParam>(param)});
}

void COCGiftUI::InitPanel()
{
  UIBasePanel::InitPanel();
  On(COCEvent::RefreshGiftUI, &COCGiftUI::OnRefreshEvent);
  m_BtnHelpTip->onClick.AddOnce([](Object*) { COCUtility::ShowHelp("guild_request"); });
}

void COCGiftUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const auto param = Arg<std::shared_ptr<OpenParam>>(args, 0);
  m_GiftInfo = param ? param->giftInfo : nullptr;
  __RefreshUI();
}

void COCGiftUI::onClose()
{
  COCSelectDepotItemUI::Close();
  SelectItemCountUI::Close();
  UIBasePanel::onClose();
}

void COCGiftUI::OnRefreshEvent(const std::shared_ptr<COCGiftInfo>& gifts)
{
  m_GiftInfo = gifts;
  __RefreshUI();
}

void COCGiftUI::__RefreshUI()
{
  m_LBTitle->SetText(TextOf("coc_title_gifting"));
  RefreshLeaderboard();
  RefreshMemberGift();
}

void COCGiftUI::RefreshLeaderboard()
{
  m_LBClaimLeaderboard->SetText(TextOf("coc_txt_giftRanking"));
  const auto givers = m_GiftInfo ? m_GiftInfo->giftLeaderboard() : COCGiftInfo::Members();
  m_NobodyGave->SetActive(givers.empty());
  const auto rows = Utility::ResizeByTemplate(m_GridLeaderboard, m_GridLeaderboardTemplate,
                                              static_cast<int>(givers.size()));
  for (size_t i = 0; i < rows.size(); i++) {
    FillHead(rows[i], *givers[i]);
    Utility::RefreshRankingUI(rows[i], static_cast<int>(i) + 1);
    Utility::SetText(rows[i], "lb_gift_count", std::to_string(givers[i]->giftSumNum()));
    if (const auto head = Utility::FindGameObject(rows[i], "user_head_icon"))
      EventListener::Get(*head)->onClick = [userId = givers[i]->userId()](Object*) {
        TownVisit::Begin(userId, VisitInitReq::Trigger_GH);
      };
  }
}

// Requests

void COCGiftUI::RefreshMemberGift()
{
  const auto members = m_GiftInfo ? m_GiftInfo->listMemberGift() : COCGiftInfo::Members();
  const int count = std::max(static_cast<int>(members.size()), COCGiftInfo::minShowMemberCount);
  constexpr float faded = 0.35f;
  size_t place = 0;
  for (const auto& row : Utility::ResizeByTemplate(m_GridGetGift, m_GridGetGiftTemplate, count)) {
    const Member member = place < members.size() ? members[place] : nullptr;
    const bool isMine = member && member == m_GiftInfo->myGiftInfo();
    ClearRow(row);
    Utility::SetPicture(row, "sheet", isMine ? "slip_own" : member ? "slip" : "slip_free");
    Utility::SetPicture(row, "pin", isMine ? "pin3" : place % 2 == 1 ? "pin1" : "pin2");
    if (isMine) {
      RefreshMyself(row);
    } else if (member) {
      RefreshOther(row, member);
    } else {
      ShowTip(row, TextOf("coc_txt_noMemberClaim"), "gift", faded);
    }
    place++;
  }
  m_SVGetGift->RestrictWithinBounds(true, true, false);
}

void COCGiftUI::ClearRow(const Ref<Object>& row)
{
  for (const char* part : {"tip", "other_member", "myself", "btn_op_wrapper"})
    Show(Utility::FindGameObject(row, part), false);
  for (const char* label : {"lb_tip", "lb_left_claim_time"})
    RemoveCD_(Utility::FindComponent<Label>(row, label));
}

void COCGiftUI::RefreshMyself(const Ref<Object>& row)
{
  const Member mine = m_GiftInfo->myGiftInfo();
  if (mine->claimPhase() == COCClaimPhase::Idle) {
    ShowTip(row, TextOf("coc_txt_mostClaim", {COCGiftInfo::maxClaimItemsCount()}), "gift");
    __ShowButton(row, "coc_button_claim", {this, &COCGiftUI::OnBtnClaimClicked});
  } else if (mine->claimPhase() == COCClaimPhase::ClaimCD) {
    const auto part = Utility::FindGameObject(row, "myself");
    Show(part, true);
    Utility::SetText(part, "lb_my_claim", TextOf("coc_txt_myclaim"));
    FillClaim(part, *mine);
    const auto finish = [this, mine] {
      mine->ClaimFinish();
      RefreshMemberGift();
    };
    RegisterCD_({Utility::FindComponent<Label>(part, "lb_left_claim_time"),
                 [mine] { return mine->leftAskGiftTime(); }, "{0}", finish});
  } else {
    ShowTip(row, "", "clock");
    RegisterCD_({Utility::FindComponent<Label>(row, "lb_tip"),
                 [mine] { return mine->leftAskGiftCDTime(); },
                 TextOf("coc_can_claim_after_{0}"),
                 {this, &COCGiftUI::RefreshMemberGift}});
  }
}

void COCGiftUI::RefreshOther(const Ref<Object>& row, const Member& member)
{
  const auto part = Utility::FindGameObject(row, "other_member");
  Show(part, true);
  FillHead(part, *member);
  FillClaim(part, *member);
  const int wanted = member->giftItemDefId();
  const auto give = [=, this](Object* button) {
    if (ItemProxy::Instance()->GetItemCount(wanted) > 0) return OnBtnGiftClicked(Ref<Object>(button), member);
    // The player has none: show where to get them.
    UITipHelper::Instance()->ShowItemTip(UITipHelper::TipType::Go, Utility::FindGameObject(part, "item_icon"),
                                         wanted);
  };
  __ShowButton(row, "coc_button_gift", {this, give}, {{EntityBehaviourType::Consume, wanted, 1}});
}

void COCGiftUI::ShowTip(const Ref<Object>& row, const std::string& text, const std::string& picture,
                        float alpha)
{
  Show(Utility::FindGameObject(row, "tip"), true);
  Utility::SetText(row, "lb_tip", text);
  if (const auto icon = Utility::SetPicture(row, "tip_icon", picture)) icon->color.a = alpha;
}

void COCGiftUI::__ShowButton(const Ref<Object>& row, const std::string& textId,
                             const Delegate<void(Object*)>& tap, const EntityList& given)
{
  Show(Utility::FindGameObject(row, "btn_op_wrapper"), true);
  Utility::SetText(row, "lb_btn_op", TextOf(textId));
  const auto button = Utility::FindGameObject(row, "btn_op");
  if (!button) return;
  MaterialRows::SetColor(*button, given);
  EventListener::Get(*button)->onClick = tap;
}

// Countdowns

void COCGiftUI::RegisterCD_(const CDRefresh& countdown)
{
  if (!countdown.lbCD) return;
  RemoveCD_(countdown.lbCD);
  listCD_.push_back(countdown);
  countdown.lbCD->SetText(Format(countdown.timeFormatStr, {TimeText(countdown.getCD())}));
}

void COCGiftUI::RemoveCD_(const Ref<Label>& label)
{
  std::erase_if(listCD_, [&](const CDRefresh& countdown) { return countdown.lbCD == label; });
}

// The end of a countdown can change the list.
void COCGiftUI::Update()
{
  const auto running = listCD_;
  for (const CDRefresh& countdown : running) {
    const int left = countdown.getCD();
    if (countdown.lbCD) countdown.lbCD->SetText(Format(countdown.timeFormatStr, {TimeText(left)}));
    if (countdown.lbCD && left >= 0) continue;
    RemoveCD_(countdown.lbCD);
    if (countdown.lbCD) countdown.finishCallback();
  }
}

// Asking

void COCGiftUI::OnBtnClaimClicked(Object*)
{
  COCSelectDepotItemUI::OpenParam param;
  param.listItems = __GetAllClaimItems();
  param.onlySpecifyItemList = true;
  param.selectCallback = {this, &COCGiftUI::Claim};
  COCSelectDepotItemUI::Open(param);
}

std::vector<ItemInfoPtr> COCGiftUI::__GetAllClaimItems() const
{
  const int level = UserDataManager::Instance()->UserLevel();
  return ItemProxy::Automatic()->FindAll([level](const Module_item_defConfig& item) {
    return item.donation && item.unlockLv <= level && CollectorProxy::Instance()->IsCollected(item.itemDefId);
  });
}

void COCGiftUI::Claim(int itemDefId, int count)
{
  if (count <= 0) return;
  const auto asked = [=, this](COCNetStatus status) {
    if (status != COCNetStatus::Success) return COCNetHelper::Instance()->ShowNetStatusInfo(status);
    COCSelectDepotItemUI::Close();
    const Member mine = m_GiftInfo ? m_GiftInfo->myGiftInfo() : nullptr;
    if (!mine) return;
    mine->Claim(itemDefId, count);
    RefreshMemberGift();
  };
  COCNetHelper::Instance()->SendCOCGiftAsk(itemDefId, {this, asked});
}

// Giving

void COCGiftUI::OnBtnGiftClicked(const Ref<Object>& button, const Member& member)
{
  const auto chosen = [=, this, userId = member->userId()](int itemDefId, int count) {
    Gift(button, userId, itemDefId, count);
  };
  SelectItemCountUI::Open({.itemInfo = ItemProxy::Automatic()->GetItemInfo(member->giftItemDefId()),
                           .minCount = 1,
                           .maxCount = member->leftAskGiftNum(),
                           .btnTxt = TextOf("coc_button_gift"),
                           .showBtnClose = true,
                           .selectCallback = {this, chosen}});
}

// The answer counts for the player's things also when the window was closed before it came.
void COCGiftUI::Gift(const Ref<Object>& button, int userId, int itemDefId, int count)
{
  if (count < 1) return;
  if (!CollectorProxy::Instance()->IsCollected(itemDefId)) return Tell::Message("unlock_collect");
  const EntityData gift(EntityBehaviourType::Consume, itemDefId, count);
  const auto given = [=, window = Ref<COCGiftUI>(this), board = m_GiftInfo](COCNetStatus status) {
    if (status != COCNetStatus::Success) {
      const auto failed = [=] {
        if (window) window->OnGiftFailed(status);
      };
      return COCNetHelper::Instance()->ShowNetStatusInfo(status, failed);
    }
    SelectItemCountUI::Close();
    const Vec3 from = GameObjectExtends::GetScreenPosition(button);
    EntityManager::Instance()->Do(gift, EntityParam().SpecifyPos(from).ConsumeAnyWay());
    if (const auto* item = ConfigManager::Find(&Module_item_defConfig::itemDefId, itemDefId))
      UserDataManager::Automatic()->AddCurrency(CommonItemID::CocMoney, item->cocMoney * count, true, from);
    if (const Member asker = board->GetMember(userId)) asker->MinusAskNum(count);
    if (board->myGiftInfo()) board->myGiftInfo()->AddGiftSumNum(count);
    if (window) window->__RefreshUI();
  };
  // The call doesn't name the thing, and by now the member may ask for another one. Before that, the old
  // request must have ended, and the game knows when it ends.
  const auto send = [=, board = m_GiftInfo] {
    const Member asker = board->GetMember(userId);
    const bool isAsking = asker && asker->claimPhase() == COCClaimPhase::ClaimCD;
    if (!isAsking || asker->giftItemDefId() != itemDefId) return given(COCNetStatus::GiftRequestIsExpired);
    COCNetHelper::Instance()->SendCOCGiftGift(userId, count, {TownStay::Now(), given});
  };
  EntityBehaviourUtil::ConsumeLastFlowerWithWindowTip(gift, {this, send});
}

// The board has changed since it was fetched, so fetch it again.
void COCGiftUI::OnGiftFailed(COCNetStatus status)
{
  if (status != COCNetStatus::GiftCountError && status != COCNetStatus::GiftRequestIsExpired) return;
  SelectItemCountUI::Close();
  Messenger::Broadcast(COCEvent::NewGift, {m_GiftInfo});
}
