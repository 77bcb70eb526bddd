/*
 * Keeps the player's level, experience, tokens, gems, name, likes and picture on the main screen
 * up to date. `RefreshUser` redraws the numbers and texts for a town, and callbacks bring single
 * changes afterwards. A change without an animation is drawn at once, while one with an animation
 * goes to a method that plays it. The `m_Curr...` fields remember what was last set, so that
 * differences can be added to it and a fall in level or experience can be ignored.
 */
#include "hud/UserInfoMainUI.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/SettingProxy.h"
#include "config/VadiriZuz.h"
#include "config/data/player.h"
#include "core/grid/StringX.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "events/store/RechargePanel.h"
#include "hud/UserLevelUpRewardUI.h"
#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "platform/scene/Object.h"
#include "session/DataManager.h"
#include "session/Sync.h"
#include "social/LikeEvent.h"
#include "social/LikeProxy.h"
#include "ui/parts/GameMainUIEvent.h"
#include "ui/tips/UITipHelper.h"

REFLECT(UserInfoMainUI, Component, m_TweenLevelRoot, m_TweenTokenRoot, m_TweenGemRoot, m_GOExpAnimRoot,
        m_ExpRoot, m_GOTokenAnimRoot, m_GOTokenIcon, m_GOGemAnimRoot, LBLevel, m_LBExp, LBToken, LBGem,
        LBUserId, LBNickName, likeCountTxt, PBExp, HeadIcon, EvtButtonRechargeToken, EvtButtonRechargeDiamond,
        m_CountSpace, __OnButtonUserLevelUpClicked,
        OPTIONAL(m_TweenHandbookRoot, m_TweenDebrisRoot, m_SpriteTokenBG, m_SpriteGemBG, m_GOGemIcon,
                 TweenCocRoot))

Ref<Object> UserInfoMainUI::CollettorBtn;

namespace {

using KelEngine::UI::UIModule;

void Write(const Ref<Label>& label, const std::string& text)
{
  if (label) label->SetText(text);
}

// A tap on the text doesn't reach the map, but a tap beside a short text does. The ground keeps it readable
// over signs with numbers.
void WriteOverMap(const Ref<Label>& label, const std::string& text)
{
  Write(label, text);
  const auto collider = label ? label->object()->Get<Collider>() : Ref<Collider>();
  if (!collider) return;
  // A text 80 wide gets a collider 80 wide with its center at 40, and a ground 100 wide placed at
  // the same 40.
  collider->size = Vec3(label->textSize());
  collider->center = {collider->size.x / 2, 0, 0};  // the text begins at the object's place
  for (const auto& ground : label->object()->GetInChildren<Sprite>()) {
    constexpr int margin = 20;
    ground->width = static_cast<int>(collider->size.x) + margin;
    ground->object()->localPosition.x = collider->center.x;
  }
}

}  // namespace

void UserInfoMainUI::OnEnable()
{
  __InitButtonEvents();
  __InitDataChangeCallback();
}

void UserInfoMainUI::Start()
{
  // The root is optional. Without it the static reference keeps the value it had.
  if (m_TweenDebrisRoot) CollettorBtn = m_TweenDebrisRoot->object();
  On(UserInfoMainUIEvent::AddHandbookAnim, &UserInfoMainUI::__AddHandbookAnimation);
  using P = SyncProxy;
  // One handler serves all eight names and tells them apart by the key it receives.
  for (const std::string& name : {P::LEVEL_UNANIMOUS, P::LEVEL_DIFFERENT, P::EXP_UNANIMOUS, P::EXP_DIFFERENT,
                                  P::COIN_UNANIMOUS, P::COIN_DIFFERENT, P::GEM_UNANIMOUS, P::GEM_DIFFERENT})
    On(name, &UserInfoMainUI::OnDisplaySyncInfo, Hears::Always);
  for (const std::string& name : {std::string(SettingProxy::EDIT_HEAD_ICON), DataManager::Event_User_Initial})
    On(name, &UserInfoMainUI::setHeadIcon, Hears::Always);
  for (const std::string& name : {std::string(SettingProxy::EDIT_TOWN_NAME), DataManager::Event_User_Initial})
    On(name, &UserInfoMainUI::updateNickName, Hears::Always);
  for (const std::string& name : {std::string(LikeEvent::LikeUpdate),
                                  std::string(SettingProxy::EDIT_HEAD_ICON), DataManager::Event_User_Initial})
    On(name, &UserInfoMainUI::ShowLikes, Hears::Always);
  // The events only report later changes, so the picture that is already known is set here once.
  setHeadIcon("", {});
  UITipHelper::Instance()->SetItemTip(m_GOTokenAnimRoot, static_cast<int>(ItemType::Token));
  UITipHelper::Instance()->SetItemTip(m_GOGemAnimRoot, static_cast<int>(ItemType::Gem));
}

void UserInfoMainUI::__InitButtonEvents()
{
  const auto sell = [this](const Ref<EventListener>& button, void (UserInfoMainUI::*click)(Object*)) {
    if (!button) return;
    // A button is hidden when the recharge window doesn't exist, so a tap never asks for a missing
    // window.
    button->object()->SetActive(UIModule::Exists(WindowName::RechargePanel));
    button->onClick = {this, click};
  };
  sell(EvtButtonRechargeToken, &UserInfoMainUI::__OnButtonRechargeTokenClicked);
  sell(EvtButtonRechargeDiamond, &UserInfoMainUI::__OnButtonRechargeDiamondClicked);
}

void UserInfoMainUI::__InitDataChangeCallback()
{
  // Experience is followed on `Automatic()` and currency on `Instance()`, the same sources from
  // which `RefreshUser` reads them.
  UserDataManager* const shown = UserDataManager::Automatic();
  shown->OnUserExpChangedCallback.AddOnce({this, &UserInfoMainUI::__OnUserExpChanged});
  shown->OnUserExpChangedAnimCallback.AddOnce({this, &UserInfoMainUI::__OnUserExpChanged});
  UserDataManager::Instance()->OnCurrencyChangedCallback.AddOnce(
      {this, &UserInfoMainUI::__OnCurrencyChanged});
  UserDataManager::Instance()->OnItemChangedCallback.AddOnce({this, &UserInfoMainUI::__OnItemChanged});
}

// Updating everything

void UserInfoMainUI::RefreshUser(GameMode m)
{
  // Add the callbacks again, as they were removed with the last town.
  __InitDataChangeCallback();
  if (m_TweenLevelRoot) m_TweenLevelRoot->object()->SetActive(m == GameMode::Self);
  // `SetLevel` and `SetExp` refuse to go down. Without this reset, a town with a lower level than
  // the last one would keep the old numbers.
  m_CurrLevel = -1;
  m_CurrExp = -1;
  const UserDataManager *const shown = UserDataManager::Automatic(), *const own = UserDataManager::Instance();
  const bool isKnown = shown->user != nullptr;
  const int level = isKnown ? shown->user->level : 0;
  SetLevel(level);
  SetExp(shown->UserExp(), shown->GetMaxExp(level + 1), shown->GetMaxExp(-1));
  // Amounts that are still flying are added when they arrive.
  const auto landed = [&](ItemType type) {
    // With 500 owned and 50 still flying, the label starts at 450. Starting at 500 would count the
    // 50 twice once they arrive.
    return isKnown ? own->GetCurrency(static_cast<int>(type)) - Flying(type) : 0;
  };
  SetTokenCount(landed(ItemType::Token));
  SetGemCount(landed(ItemType::Gem));
  if (LBUserId) {
    LBUserId->object()->SetActive(VadiriZuz::ParameterizeBool("GmEnable"));
    LBUserId->SetText(isKnown ? std::to_string(shown->user->userId) : "");
  }
  ShowLikes();
  // The name belongs to the town on show and is stored in quotation marks. `updateNickName` takes
  // the player's own name instead, which has none added.
  WriteOverMap(LBNickName, shown->verdaniaInfo ? StringX::WipeQuotationMark(shown->verdaniaInfo->info) : "");
}

// A lower level is dropped, so a late change can't set the label back. An equal one is written
// again.
void UserInfoMainUI::SetLevel(int level)
{
  if (level < m_CurrLevel) return;
  m_CurrLevel = level;
  if (level >= 0) Write(LBLevel, std::to_string(level));
}

// All three numbers are running totals, not amounts within the level. With 130 points in a level
// that goes from 100 to 180, the label shows 30/80 and the bar stands at 0.375.
void UserInfoMainUI::SetExp(std::int64_t currExp, std::int64_t maxExp, std::int64_t prevMaxExp)
{
  if (currExp < m_CurrExp) return;
  m_CurrExp = currExp;
  const auto* player = UserDataManager::Automatic();
  // Once the total for the highest level is reached there is no next goal, so the experience
  // display is hidden and its text is left as it was.
  const bool isTop = currExp >= player->GetMaxExp(player->GetMaxLevel());
  // If an update has made the level shorter, the player may have more than needed. The next star ends the
  // level.
  const std::int64_t needed = maxExp - prevMaxExp, gained = std::min(currExp - prevMaxExp, needed);
  if (m_ExpRoot) m_ExpRoot->SetActive(!isTop);
  if (!isTop && needed != 0) Write(m_LBExp, std::to_string(gained) + "/" + std::to_string(needed));
  if (!PBExp) return;
  // A level without any length would lead to a division by zero, so it gets a full bar.
  const bool isPart = gained >= 0 && needed > 0;
  PBExp->SetValue(isPart ? static_cast<float>(gained) / static_cast<float>(needed) : 1);
}

void UserInfoMainUI::SetTokenCount(std::int64_t count)
{
  // A negative count is remembered but not written, so later differences still add up. From 10, a
  // change of -30 leaves the label at 10, and a following +50 shows 30.
  m_CurrToken = count;
  if (count >= 0) Write(LBToken, std::to_string(count));
}

void UserInfoMainUI::SetGemCount(std::int64_t count)
{
  m_CurrDiamond = count;
  if (count < 0 || !LBGem) return;
  LBGem->SetText(std::to_string(count));
  __AdjustCurrencySize(ItemType::Gem);
}

// The background is as wide as the number, and the icon is before it.
void UserInfoMainUI::__AdjustCurrencySize(ItemType type)
{
  const bool isGem = type == ItemType::Gem;
  const auto& label = isGem ? LBGem : LBToken;
  const auto& ground = isGem ? m_SpriteGemBG : m_SpriteTokenBG;
  const auto& icon = isGem ? m_GOGemIcon : m_GOTokenIcon;
  if (!label) return;
  // The space is added on both sides. A label 60 wide with a space of 10 gives a ground of 80 and
  // puts the icon at -80.
  const int width = label->width + 2 * m_CountSpace;
  if (ground) ground->width = width;
  if (icon) icon->localPosition.x = static_cast<float>(-width);
}

void UserInfoMainUI::SetCurrency(int type, std::int64_t count)
{
  if (type == static_cast<int>(ItemType::Gem)) SetGemCount(count);
  if (type == static_cast<int>(ItemType::Token)) SetTokenCount(count);
}

void UserInfoMainUI::SetCurrencyWithDiff(int type, std::int64_t diff)
{
  // A type that is neither gem nor token gets the token count here, but this has no effect because
  // `SetCurrency` ignores such types.
  const std::int64_t shown = type == static_cast<int>(ItemType::Gem) ? m_CurrDiamond : m_CurrToken;
  SetCurrency(type, shown + diff);
}

// Single changes

void UserInfoMainUI::__OnUserExpChanged(const UserExpChangedData& d)
{
  // An animated gain isn't written here, as `__AddExpAnimation` takes over the whole change. If
  // the experience is the same before and after, there is nothing to animate and the values are
  // set directly.
  if (d.refreshMainUI && d.animData.hasAnim && d.oldExp != d.newExp) {
    __AddExpAnimation(d);
  } else if (d.refreshMainUI) {
    SetLevel(d.newLevel);
    SetExp(d.newExp, d.newNextLevelExp, UserDataManager::Automatic()->GetMaxExp(d.newLevel));
  }
  // The reward for a new level depends on its own flag, so it can appear even when the numbers on
  // the main screen are not refreshed.
  if (!d.checkLevelUpUI || d.oldLevel == d.newLevel) return;
  PopupProxy* const popups = PopupProxy::Instance();
  // The reward is added before `StartPopUp`, so that it is already waiting when the pop-ups start.
  UserLevelUpRewardUI::AddPopopEvent(d);
  popups->StartPopUp(popups->TakeFinished());  // June's lessons may wait for the end of the pop-ups
  if (MapCtrller::I) MapCtrller::I->InitBlockAutoUnlock();
}

void UserInfoMainUI::__OnCurrencyChanged(const UserCurrencyChangedData& d)
{
  // The difference is added instead of setting the new count, because the label may lag behind
  // amounts that are still flying. If it shows 450 of 500 and 20 more come in, it goes to 470, and
  // the flying 50 then bring it to 520.
  if (!d.animData.hasAnim) return SetCurrencyWithDiff(d.type, d.newCount - d.oldCount);
  const auto type = static_cast<ItemType>(d.type);
  const bool isGem = type == ItemType::Gem, isToken = type == ItemType::Token;
  const bool isOfGuild =
      type == ItemType::CocExp || type == ItemType::CocMoney || type == ItemType::CollectionCoin;
  if (d.oldCount == d.newCount || !(isGem || isToken || isOfGuild)) return;
  // Losses of all five types leave here, so the methods below receive gains only.
  if (d.oldCount > d.newCount) return __ConsumeCurrencyAnimation(d);
  if (isGem) return __AddGemAnimation(d);
  if (isToken) return __AddTokenAnimation(d);
  __AddCocAnimation(d);
}

// Handles only pieces of a collection. `UserDepotInfoMainUIList` handles other items.
void UserInfoMainUI::__OnItemChanged(const UserItemChangedData& d)
{
  constexpr int pieces = 12;
  const auto item = ItemProxy::Automatic()->GetItemInfo(d.itemDefId);
  // Items without an entry or a definition are passed over.
  if (item && item->itemDef && item->itemDef->category == pieces) __AddDebrisAnimation(d);
}

// For developers: a number is red when the server has another one.
void UserInfoMainUI::OnDisplaySyncInfo(const std::string& key, const Args&)
{
  using P = SyncProxy;
  const auto mark = [&](const Ref<Label>& label, const std::string& same, const std::string& different) {
    if (!label || (key != same && key != different)) return;
    // The color is stored only the first time a label is marked, before this method has changed
    // it. Reading it anew on each call would take the red for the usual color after a difference.
    const Color usual = usualColors_.try_emplace(label.get(), label->color).first->second;
    label->color = key == same ? usual : Color{1, 0, 0, 1};
  };
  mark(LBLevel, P::LEVEL_UNANIMOUS, P::LEVEL_DIFFERENT);
  mark(m_LBExp, P::EXP_UNANIMOUS, P::EXP_DIFFERENT);
  mark(LBToken, P::COIN_UNANIMOUS, P::COIN_DIFFERENT);
  mark(LBGem, P::GEM_UNANIMOUS, P::GEM_DIFFERENT);
}

void UserInfoMainUI::ShowLikes()
{
  WriteOverMap(likeCountTxt, std::to_string(LikeProxy::Instance()->sum_total));
}

void UserInfoMainUI::setHeadIcon(const std::string&, const Args&)
{
  const int icon = UserDataManager::Instance()->personalInfo.playerIconId;
  const auto* row = ConfigManager::Find(&Vd_game_player_iconConfig::index, icon);
  // An unknown picture number leaves the present picture in place.
  if (!row || !HeadIcon) return;
  HeadIcon->spriteName = row->iconID;
  // This has to follow the new name, since the size is taken from the picture that is set.
  HeadIcon->MakePixelPerfect();
}

void UserInfoMainUI::updateNickName()
{
  WriteOverMap(LBNickName, UserDataManager::Instance()->personalInfo.nickName);
}

void UserInfoMainUI::__OnButtonRechargeTokenClicked(Object*)
{
  RechargePanel::Open(static_cast<int>(ItemType::Token), false);
}

void UserInfoMainUI::__OnButtonRechargeDiamondClicked(Object*)
{
  RechargePanel::Open(static_cast<int>(ItemType::Gem), false);
}

void UserInfoMainUI::__OnButtonUserLevelUpClicked(Object*)
{
  const auto* player = UserDataManager::Automatic();
  const int level = player->UserLevel(), highest = player->GetMaxLevel();
  // At the highest level there is no next one to describe, so a short message replaces the window.
  if (level == highest) {
    Tell::Message("Highest Level");
    return;
  }
  if (!UIModule::Exists(WindowName::UserLevelUpTipUI)) return;
  // The window receives the coming level, not the present one. A player at level 7 opens it with
  // 8.
  UIModule::Instance()->GetWindow(WindowName::UserLevelUpTipUI)->Open({std::min(level + 1, highest)});
}
