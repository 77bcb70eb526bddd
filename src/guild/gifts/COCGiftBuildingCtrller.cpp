#include "guild/gifts/COCGiftBuildingCtrller.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "core/grid/CommonItemID.h"
#include "core/news/GlobalEvent.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/time/ServerTime.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "guild/gifts/COCGiftUI.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCNetHelper.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/SentText.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "ui/parts/Utility.h"
#include "ui/tips/MapBubbleTipUIManager.h"

REFLECT(COCGiftBuildingCtrller, ConstructionCtrller2, m_GOBubblePos)

namespace {

constexpr int fetchEach = 300;  // seconds

int GiftsFor(const COCGiftInfo& board)
{
  return board.myGiftInfo() ? board.myGiftInfo()->leftGiftNum() : 0;
}

}  // namespace

// The locked guild houses

// This one covers the ground of all three.
void COCGiftBuildingCtrller::SetItem(const PutItemPtr& item)
{
  ConstructionCtrller2::SetItem(item);
  m_LockSpecialSize = {};
  for (const int house : {CommonItemID::COCBuildingDefId, CommonItemID::COCGiftBuildingDefId,
                          CommonItemID::COCBigOrderBuildingDefId}) {
    const auto* place = ConfigManager::Find(&Vd_ground_resourceConfig::itemDefId, house);
    const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, house);
    if (!place || !row || row->areas.size() < 2) continue;
    m_LockSpecialSize.SetX(std::max(m_LockSpecialSize.X(), place->anchorX + row->areas[0]));
    m_LockSpecialSize.SetY(std::max(m_LockSpecialSize.Y(), place->anchorY + row->areas[1]));
  }
}

std::optional<Grid> COCGiftBuildingCtrller::eGrid() const
{
  return LooksLocked() && Item() ? m_LockSpecialSize : ConstructionCtrller2::eGrid();
}

// Its picture then shows all three houses. The hall is the largest of them.
std::string COCGiftBuildingCtrller::Introduction() const
{
  const int level = m_LockInfoCache.level;
  return level > 0
             ? TextOf("Construction_Unlock_Level", {ID::ItemName(CommonItemID::COCBuildingDefId), level})
             : ConstructionCtrller2::Introduction();
}

void COCGiftBuildingCtrller::ReDepth(const Grid&)
{
  object()->localPosition.z = CommonItemID::COCGiftBuildingCtrllerZ;
}

void COCGiftBuildingCtrller::OnYardPressed(const std::string& name, const Args&)
{
  if (!uiTweener) return;
  if (name == COCEvent::GiftBuildingButtonDown) {
    uiTweener->ButtonDown();
  } else {
    uiTweener->ButtonUp();
  }
}

// The board

void COCGiftBuildingCtrller::Awake()
{
  ConstructionCtrller2::Awake();
  // The names of the givers are in the player's language, so fetch them again after a change.
  for (const std::string& event :
       {COCEvent::JoinCOC, COCEvent::QuitCOC, COCEvent::NewGift, GlobalEvent::ChangeLanguage})
    On(event, &COCGiftBuildingCtrller::OnGuildChanged);
  for (const std::string& event : {COCEvent::GiftBuildingButtonDown, COCEvent::GiftBuildingButtonUp})
    On(event, &COCGiftBuildingCtrller::OnYardPressed);
}

void COCGiftBuildingCtrller::OnDisable()
{
  m_RequestSuccess.clear();
  if (m_BubbleUI) MapBubbleTipUIManager::Instance()->RecycleUI(m_BubbleUI);
  m_BubbleUI = nullptr;
  ConstructionCtrller2::OnDisable();
}

void COCGiftBuildingCtrller::Update()
{
  if (ServerTime::Now() < m_NextUpdateGiftInfoTime) return;
  m_NextUpdateGiftInfoTime = ServerTime::Now() + fetchEach;
  __RequestGiftInfo();
}

void COCGiftBuildingCtrller::OnGuildChanged(const std::string& name, const Args&)
{
  if (Session::Mode() != GameMode::Self) return;
  if (name == GlobalEvent::ChangeLanguage && !m_GiftInfo->myGiftInfo()) return;  // there are no givers
  if (name == COCEvent::JoinCOC || name == COCEvent::QuitCOC) m_GiftInfo->Init({});
  if (name != COCEvent::QuitCOC) return __RequestGiftInfo();
  UpdateGetGiftState();
  Derive();
}

void COCGiftBuildingCtrller::__RequestGiftInfo(const Delegate<void()>& callback)
{
  if (callback) m_RequestSuccess.AddOnce(callback);
  fetches_++;
  const auto failed = [this](int, const std::string&) { m_RequestSuccess.clear(); };
  COCNetHelper::Instance()->SendCOCGiftGetIntegratedInfoList({this, &COCGiftBuildingCtrller::OnBoard},
                                                             {this, failed}, {this, [this] { fetches_--; }});
}

void COCGiftBuildingCtrller::OnBoard(COCNetStatus status, std::shared_ptr<COCGiftInfo> board)
{
  if (status == COCNetStatus::AlreadyInCOC) {
    m_GiftInfo->CopyFrom(board);
  } else {
    m_GiftInfo->Init({});
  }
  Derive();
  // Without gifts no bubble may stay, for example after the player took them on another device.
  if (GiftsFor(*m_GiftInfo) == 0) UpdateGetGiftState();
  Messenger::Broadcast(COCEvent::RefreshGiftUI, {m_GiftInfo});
  std::exchange(m_RequestSuccess, {})();
}

// States

void COCGiftBuildingCtrller::Derive()
{
  _ChangeToCurrentState(false, m_CurrStateCache == static_cast<int>(ConstructionState::Finish));
}

void COCGiftBuildingCtrller::_OnRegisterState()
{
  _RegisterState(COCGiftState::Idle, {});
  _RegisterState(COCGiftState::GetGift, {this, [this](bool) { UpdateGetGiftState(); }});
}

int COCGiftBuildingCtrller::_OnGetCurrentState(int state)
{
  if (!m_GiftInfo->myGiftInfo() || !COCHelper::Instance()->IsFunctionOpen() || !_OnIsReadyToUse())
    return state;
  return GiftsFor(*m_GiftInfo) > 0 ? COCGiftState::GetGift : COCGiftState::Idle;
}

void COCGiftBuildingCtrller::_OnFinish(bool alreadyInMap)
{
  ConstructionCtrller2::_OnFinish(alreadyInMap);
  const bool isOpen = COCHelper::Instance()->IsFunctionOpen() && Session::Mode() == GameMode::Self;
  if (!isOpen || !_OnIsReadyToUse()) return;
  m_NextUpdateGiftInfoTime = ServerTime::Now() + fetchEach;
  if (!m_BubbleUI) m_BubbleUI = MapBubbleTipUIManager::Instance()->GetUI(MapBubbleTipUIType::Normal);
  const auto fetch = [this](const std::shared_ptr<COCInfo>& guild) {
    if (guild) __RequestGiftInfo();
  };
  COCHelper::Instance()->GetMyCOCInfo({this, fetch}, false, true, true);
}

void COCGiftBuildingCtrller::UpdateGetGiftState()
{
  if (!m_BubbleUI) return;
  const int count = GiftsFor(*m_GiftInfo);
  const ItemInfoPtr item =
      count > 0 ? ItemProxy::Automatic()->GetItemInfo(m_GiftInfo->myGiftInfo()->giftItemDefId()) : nullptr;
  m_BubbleUI->Show(
      {.count = count,
       .listItems = std::vector(static_cast<size_t>(count), item),
       .mapTarget = m_GOBubblePos,
       .clickCallback = {this, [this](const Ref<Object>&, const ItemInfoPtr&) { TakeGifts(); }}});
}

// Taps

// The player's own gifts are at home, not in the towns that the player visits.
void COCGiftBuildingCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  if (!COCHelper::Instance()->IsFunctionOpen() || Session::Mode() != GameMode::Self) return;
  COCHelper::Instance()->CheckAndSendCOCCheck();
  __RequestGiftInfo({this, &COCGiftBuildingCtrller::OpenOnTap});
}

void COCGiftBuildingCtrller::OpenOnTap()
{
  if (!m_GiftInfo->myGiftInfo()) return COCHelper::LeadToGuilds();
  if (m_CurrStateCache == COCGiftState::GetGift) return TakeGifts();
  if (m_CurrStateCache == COCGiftState::Idle) COCGiftUI::Open({m_GiftInfo});
}

// The server hands over all gifts that it has told this game about. So if there is an answer on its way, wait
// for it.
void COCGiftBuildingCtrller::TakeGifts()
{
  if (fetches_ == 0) return __GetGift();
  m_RequestSuccess.AddOnce({this, &COCGiftBuildingCtrller::TakeGifts});
}

void COCGiftBuildingCtrller::__GetGift()
{
  const auto mine = m_GiftInfo->myGiftInfo();
  const int count = GiftsFor(*m_GiftInfo);
  if (count < 1) return;
  const EntityData gifts(EntityBehaviourType::Gain, mine->giftItemDefId(), count);
  if (!EntityManager::Instance()->Check(gifts)) return;
  ThankDonors();
  EntityManager::Instance()->Do(gifts, EntityParam().SpecifyPos(Middle()).AddAnyWay());
  mine->GetGift(count);
  UpdateGetGiftState();
  _CallStateEndCallback(m_CurrStateCache);

  // The gifts of a player who was removed from the guild come by letter.
  const auto taken = [=, this](COCNetStatus status) {
    if (status == COCNetStatus::Success) return;
    EntityBehaviourUtil::TakeBack({gifts});
    // After an error the player is told anyway.
    if (status != COCNetStatus::None) COCNetHelper::Instance()->ShowNetStatusInfo(status);
    __RequestGiftInfo();
  };
  COCNetHelper::Instance()->SendCOCGiftReceive({this, taken});
}

void COCGiftBuildingCtrller::ThankDonors() const
{
  const std::vector<std::string> names = m_GiftInfo->myGiftInfo()->donors();
  std::string donors;
  for (size_t i = 0; i < names.size(); i++) {
    const std::string name = "[b]" + SentText::Quote(SentText::Name(names[i])) + "[-]";
    donors = i == 0 ? name : TextOf(i + 1 == names.size() ? "list_last" : "list_more", {donors, name});
  }
  const std::string item = ID::ItemName(m_GiftInfo->myGiftInfo()->giftItemDefId());
  if (donors.empty() || item.empty()) return;
  Tell::Dialog(DialogParam{
      .msg = TextOf("COC_Donor_Tip", {donors, item}), .hasTopRightCloseBtn = false, .hasConfirmBtn = false});
}

Vec3 COCGiftBuildingCtrller::Middle() const
{
  return (Utility::GetBottomScreenPos(m_Sprite) + Utility::GetTopScreenPos(m_Sprite)) / 2;
}
