/*
 * Keeps what is known of guilds for one game mode: the guilds by id, which of them is the
 * player's, and the big order. Login data enters through Init, later changes through bubble
 * messages and fetches. A fetched guild goes to UpdateMyCOCInfo, which ends in JoinCOC or
 * LeaveCOC, and these keep the id, the events and the windows in step. GetMyCOCInfo answers from
 * memory when that is enough. An id of -1 means no guild.
 */
#include "guild/members/COCHelper.h"

#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/TownStay.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guild/bigorder/COCBigOrderInfo.h"
#include "guild/board/MsgBoardProxy.h"
#include "guild/hall/COCUI.h"
#include "guild/members/COCInfoHelper.h"
#include "guild/members/COCNetHelper.h"
#include "guild/tasks/CocMissionProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "missions/MissionProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/GameBubble.h"
#include "net/GameInitAck.h"
#include "platform/base/Text.h"
#include "platform/device/Preferences.h"

REGISTER SessionParts::Holder(HolderPlace::Guild, [] { return COCHelper::Automatic(); });

namespace {

int ExperienceOf(GameMode mode)
{
  const auto guild = COCHelper::Same(mode)->myCOCInfo();
  return guild ? guild->cocExp() : 0;
}

void AddExperience(GameMode mode, int by)
{
  if (const auto guild = COCHelper::Same(mode)->myCOCInfo()) guild->AddExp(by);
}

// Guild experience is stored in the guild, so it is reached through these functions. Without a
// guild it reads as 0 and additions are dropped.
REGISTER ForeignCurrencies::Join(CommonItemID::CocExp,
                                 {[] { return COCHelper::Automatic()->myCOCInfo() != nullptr; },
                                  &ExperienceOf, &AddExperience});
REGISTER GameBubble::Part(&COCHelper::COCBubbleHandle);
REGISTER FeatureAnswers::Answer(MissionProxy::IsInGuild,
                                [] { return COCHelper::Instance()->myCOCId() != -1; });

using KelEngine::UI::UIModule;

std::string CheckKey()
{
  // The user's id keeps players who share a device apart.
  return "coc_check:" + std::to_string(AppData::USER_ID);
}

int GuildIn(const GameInitAck& ack)
{
  const auto* entry = ack.profileInfoList.Get(ProfileEntry::guild);
  if (!entry || !*entry) return -1;
  // The id comes as text in quotes: "42" gives 42, while 0 or something unreadable gives -1.
  const auto id = Text::ToNumber<int>(Text::Trim((*entry)->info, "\""));
  return id && *id > 0 ? *id : -1;
}

}  // namespace

void COCHelper::NewOrClear()
{
  // m_PrevCocId is left alone, so JoinCOC can still tell whether the player is back in the same
  // guild.
  m_DicCOCInfo.clear();
  m_MyCOCId = -1;
  m_BigOrderInfo = nullptr;
}

// `ack` contains the guild without its members. They are fetched when they are needed first.
void COCHelper::Init(const GameInitAck& ack)
{
  if (!m_IsFunctionOpen) return;
  // Lets CheckAndSendCOCCheck send once more after this login.
  if (Preferences::Has(CheckKey())) Preferences::SetInt(CheckKey(), 0);
  COCInfoHelper::Instance()->Init();
  NewOrClear();
  m_MyCOCId = GuildIn(ack);
  // The id is already set here, so JoinCOC sees no change and doesn't announce a new membership at
  // each login.
  if (m_MyCOCId != -1 && ack.cocInfo && ack.cocInfo->cocId == m_MyCOCId) JoinCOC(COCInfo::Of(ack.cocInfo));
}

int COCHelper::playerId() const
{
  const auto& user = UserDataManager::Same(mode)->user;
  return user ? user->userId : -1;
}

COCHelper::COCInfoPtr COCHelper::GetCOCInfo(int cocId) const
{
  const auto found = m_DicCOCInfo.find(cocId);
  return found == m_DicCOCInfo.end() ? nullptr : found->second;
}

std::shared_ptr<COCMemberInfo> COCHelper::myMemberInfo() const
{
  const auto guild = myCOCInfo();
  return guild ? guild->GetCOCMemberInfo(playerId()) : nullptr;
}

COCMemberRight COCHelper::myCOCMemberRight() const
{
  const auto guild = myCOCInfo();
  return guild ? guild->GetCOCMemeberRight(playerId()) : COCMemberRight::None;
}

void COCHelper::UpdateCOCInfo(const COCInfoPtr& cocInfo)
{
  if (!cocInfo) return;
  COCInfoPtr& known = m_DicCOCInfo[cocInfo->cocId()];
  if (known) {
    // Filling the known object instead of replacing it keeps pointers held elsewhere up to date.
    known->CopyFrom(cocInfo);
  } else {
    known = cocInfo;
  }
}

void COCHelper::JoinCOC(const COCInfoPtr& cocInfo)
{
  if (!cocInfo || !cocInfo->coc()) return;
  UpdateCOCInfo(cocInfo);
  // Example: the player leaves guild 7 and returns. `before` is -1, so JoinCOC is broadcast, but
  // m_PrevCocId is still 7, so the chat is kept.
  const int before = std::exchange(m_MyCOCId, cocInfo->cocId());
  if (std::exchange(m_PrevCocId, m_MyCOCId) != m_MyCOCId) MsgBoardProxy::Instance()->ClearChatCocDic();
  if (before != m_MyCOCId) Messenger::Broadcast(COCEvent::JoinCOC);
  Messenger::Broadcast(COCEvent::ClearInvite);
}

void COCHelper::LeaveCOC()
{
  // The id is cleared first, so whoever reacts to the steps below already finds no guild.
  const int before = std::exchange(m_MyCOCId, -1);
  for (const char* window :
       {WindowName::COCUI, WindowName::COCSettingsUI, WindowName::COCGiftUI, WindowName::COCSelectDepotItemUI,
        WindowName::COCBigOrderAdvanceUI, WindowName::COCBigOrderUI, WindowName::COCBigOrderBonusUI}) {
    if (UIModule::Instance()->IsOpen(window)) UIModule::Instance()->CloseWindow(window);
  }
  // This can also be called without a guild, and then there is nothing to announce.
  if (before != -1) Messenger::Broadcast(COCEvent::QuitCOC);
  CocMissionProxy::Instance()->ClearCocMissionInfoDic();
  UIModule::Instance()->CallInterface(WindowName::sMainPanel, "RefreshCocMissionTracker");
}

void COCHelper::UpdateMyCOCInfo(const COCInfoPtr& cocInfo)
{
  if (cocInfo) return JoinCOC(cocInfo);
  if (m_MyCOCId != -1) LeaveCOC();
}

// Before the members are fetched, the list can contain the player alone.
bool COCHelper::areMembersKnown() const
{
  const auto guild = myCOCInfo();
  // With 1 entry in the list and a memberCount of 30, the members still have to be fetched.
  return guild && static_cast<int>(guild->listMember().size()) == guild->coc()->memberCount;
}

void COCHelper::GetMyCOCInfo(const Delegate<void(COCInfoPtr)>& callback, bool force, bool checkMemberCount,
                             bool autoRequest, const ServiceFail& failed)
{
  // A known guild is lacking only if the caller wants the members and they are incomplete. If
  // there is no guild, autoRequest decides; when it is false, the callback gets null at once.
  const bool isMissing = myCOCInfo() ? checkMemberCount && !areMembersKnown() : autoRequest;
  if (force || isMissing) return Fetch(callback, failed);
  callback(myCOCInfo());
}

void COCHelper::Fetch(const Delegate<void(COCInfoPtr)>& callback, const ServiceFail& failed)
{
  const auto received = [callback](COCNetStatus status, const COCInfoPtr& guild) {
    Instance()->UpdateMyCOCInfo(status == COCNetStatus::Success ? guild : nullptr);
    // Passes the object held in memory, into which the answer was merged, and not the answer
    // itself. It is null if the player has no guild.
    callback(Instance()->myCOCInfo());
  };
  COCNetHelper::Instance()->SendMemberList(received, failed);
}

void COCHelper::GetBigOrderInfo(const BigOrderCallback& callback, bool forceRequest,
                                const ServiceFail& failed)
{
  if (m_BigOrderInfo && m_BigOrderInfo->cocBigOrder() && !forceRequest) {
    // The order is captured, so the callback gets this one even if another replaces it while the
    // guild is fetched.
    return GetMyCOCInfo([=, order = m_BigOrderInfo](const COCInfoPtr& guild) { callback(order, guild); },
                        false, true, true, failed);
  }
  const auto received = [=, this](COCNetStatus status, const COCInfoPtr& fresh,
                                  const std::shared_ptr<COCBigOrderInfo>& order) {
    if (status == COCNetStatus::NotInCOC) LeaveCOC();
    if (status != COCNetStatus::Success) return callback(nullptr, nullptr);
    if (m_BigOrderInfo) {
      // As with the guilds, the held object is refilled so that others who have it see the new
      // state.
      m_BigOrderInfo->Init(order->cocBigOrder(), order->listCOCInfo());
    } else {
      m_BigOrderInfo = order;
    }
    const auto refresh = [=, held = m_BigOrderInfo](const COCInfoPtr& guild) {
      // The answer also brings newer guild data. It is merged only if the player is still in that
      // guild when the second request ends.
      if (guild && guild->cocId() == fresh->cocId()) {
        guild->InitCoc(fresh->coc());
        guild->InitMember(fresh->listMember());
      }
      callback(held, guild);
    };
    GetMyCOCInfo(refresh, false, true, true, failed);
  };
  COCNetHelper::Instance()->SendCOCBigOrder(received, failed);
}

void COCHelper::CheckAndSendCOCCheck()
{
  if (Preferences::GetInt(CheckKey()) != 0) return;
  // Set before sending, so further calls do nothing until Init resets it.
  Preferences::SetInt(CheckKey(), 1);
  COCNetHelper::Instance()->SendCOCCheck();
}

void COCHelper::OpenCOCUI()
{
  if (!Instance()->IsFunctionOpen()) return;
  const auto open = [](const COCInfoPtr& guild) {
    if (guild) return COCUI::Open(guild);
    UIModule::Instance()->GetWindow(WindowName::COCNoCOCUI)->Open();
  };
  // Forced, since the player may have joined or left since the last answer, and that decides which
  // window opens.
  Instance()->GetMyCOCInfo({TownStay::Now(), open}, true, true, true);
}

void COCHelper::LeadToGuilds()
{
  const auto go = [] {
    Instance()->LeaveCOC();
    OpenCOCUI();
  };
  Tell::Dialog({.msg = "coc_hint_notcoc", .onConfirm = go, .replaceConfirmTxtKey = "common_button_go"});
}

// A guild has accepted the player's request.
void COCHelper::WhenAccepted()
{
  // The window for players without a guild has to give way to the guild's. If it isn't open,
  // refreshing the data is enough, so the callback is empty.
  if (UIModule::Instance()->IsOpen(WindowName::COCNoCOCUI)) return COCUI::Enter();
  Instance()->GetMyCOCInfo({}, true, true, true);
}

void COCHelper::COCBubbleHandle(const Vo::IntMap& data)
{
  if (Session::Mode() != GameMode::Self) return;
  const int* cocId = data.Get("cocId");
  // Read once before the branches, because LeaveCOC changes the id. A message with 7 matters only
  // to a player without a guild and one with -1 only to a member, so repeated messages do nothing.
  const bool wasMember = Instance()->m_MyCOCId != -1;
  if (cocId && *cocId == -1 && wasMember) Instance()->LeaveCOC();
  if (cocId && *cocId > 0 && !wasMember) WhenAccepted();
  if (GameBubble::IsSet(data, "cocGiftBubbleState")) NewGift();
  if (GameBubble::IsSet(data, "cocInviteBubbleState")) NewInvite();
}
