/*
 * Fills the settings window and carries out its buttons, from the player's card and the likes to
 * sound, language and gift codes. Opening asks the server for the likes and shows what the proxies
 * already hold; the answer corrects the likes later. The music and sound switches are written to
 * SettingProxy first and then read back for display. Name and icon are edited in other windows,
 * and their events make this one read the player's data again. A change of language goes on in a
 * routine that doesn't depend on the window.
 */
#include "hud/SettingPanel.h"

#include <map>

#include "accounts/DIDAZIziz.h"
#include "config/ConfigManager.h"
#include "config/SettingProxy.h"
#include "config/VadiriZuz.h"
#include "config/data/player.h"
#include "core/basics/NotiConst.h"
#include "core/news/GlobalEvent.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/DataUtility.h"
#include "items/town/FriendProxy.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"
#include "session/UserUpdateLanguageReq.h"
#include "social/LikeEvent.h"
#include "social/LikeProxy.h"
#include "social/LikeRequests.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(SettingPanel, UIBasePanel, tabGos, headIcon, townNameTxt, friendCodeTxt, likeTxt, LanguageTxt,
        giftBtn, hasGiftGo, accounts, leftBtn, rightBtn, musicOnGO, musicOffGO, soundOnGO, soundOffGO,
        giftCodeTxt, OnEditHeadIconBtnClick, OnEditTownNameBtnClick, OnCopyBtnClick, OnGiftBtnClick,
        OnAppleBtnClick, OnFacebookBtnClick, OnMusicBtnClick, OnSoundBtnClick, OnLeftBtnClick,
        OnRightBtnClick, OnActiveGiftCodeBtnClick, OnVideoBtnClick, OnContactBtnClick, OnCreditsBtnClick)

namespace {

using KelEngine::UI::UIModule;

void Open(const char* window)
{
  UIModule::Instance()->GetWindow(window)->Open();
}

// Some windows set their texts only when they are made. Destroy the closed ones, so that they are made again.
void ForgetClosedWindows()
{
  auto* const windows = UIModule::Instance();
  // The names are collected first and the windows destroyed afterwards, because destroying one may
  // change the map that the loop walks through.
  std::vector<std::string> closed;
  for (const auto& [name, state] : windows->Windows()) {
    // Entries without a window are passed over, and the main screen is kept even if it isn't
    // counted as open.
    if (state->UIWindow && !windows->IsOpen(name) && name != WindowName::GameMainUI) closed.push_back(name);
  }
  for (const std::string& name : closed) windows->DestroyWindow(name);
}

// Loads the texts of the chosen language; then everything translates itself. This goes on if the window is
// closed. At the end the texts of other languages are removed.
Routine TakeOver(int language)
{
  co_await ConfigManager::LoadLanguage();
  // The player has chosen another one meanwhile.
  if (SettingProxy::Instance()->LanguageIndex() != language) co_return;
  ConfigManager::GCOtherLanguage();
  Messenger::Broadcast(GlobalEvent::ChangeLanguage);
  ForgetClosedWindows();
}

}  // namespace

void SettingPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  // The handlers get no data and read personalInfo again, so the new value must be stored there
  // before the event is sent.
  On(SettingProxy::EDIT_HEAD_ICON, &SettingPanel::UpdateHeadIcon);
  On(SettingProxy::EDIT_TOWN_NAME, &SettingPanel::UpdateTownName);
}

void SettingPanel::OnOpen(const Args& param)
{
  UIBasePanel::OnOpen(param);
  // The likes are shown twice: UpdateUI shows the stored total, and OnGetLikeInfoSuccess shows the
  // new one when the answer is there.
  std::make_shared<UpvoteGetInfoReq>()->Do({this, &SettingPanel::OnGetLikeInfoSuccess});
  UpdateUI();
  // The third tab, for gift codes, is visible only if the configured value is 0.
  tabGos.at(2)->object()->SetActive(VadiriZuz::ConstValue("HideGiftCode") == 0);
  tabGos.at(0)->SetValue(true);
}

void SettingPanel::UpdateUI()
{
  UpdateTownName();
  UpdateHeadIcon();
  friendCodeTxt->SetText(FriendProxy::Instance()->SelfFriendCode());
  accounts->SetActive(DIDAZIziz::Instance()->IsSignedIn());
  giftCodeTxt->SetText("");
  ShowLikes();
  ShowSwitches();
  languageConfigs = ConfigManager::FindAll<Vd_game_languageConfig>();
  for (int i = 0; i < static_cast<int>(languageConfigs.size()); i++) {
    // The index is a position in the list, not the language's id: with the ids 1, 4 and 7 and a
    // stored 4 it becomes 1. If no id matches, it keeps its earlier value.
    if (languageConfigs[i]->indexId == SettingProxy::Instance()->LanguageIndex()) index = i;
  }
  SetLanguageBtnState();
}

// --- the player's card

void SettingPanel::UpdateHeadIcon()
{
  const int icon = UserDataManager::Instance()->personalInfo.playerIconId;
  // An icon without a row in the table leaves the present picture in place.
  if (const auto* row = ConfigManager::Find(&Vd_game_player_iconConfig::index, icon))
    headIcon->spriteName = row->iconID;
}

void SettingPanel::UpdateTownName()
{
  townNameTxt->SetText(UserDataManager::Instance()->personalInfo.nickName);
}

void SettingPanel::OnEditHeadIconBtnClick(Object*)
{
  Open(WindowName::EditHeadIconPanel);
}

void SettingPanel::OnEditTownNameBtnClick(Object*)
{
  Open(WindowName::EditNamePanel);
}

void SettingPanel::OnCopyBtnClick(Object*)
{
  Application::SetClipboard(friendCodeTxt->text());
  Tell::Message("common_hint_copysuccess");
}

void SettingPanel::OnGetLikeInfoSuccess(const std::shared_ptr<LikeAck>& likes)
{
  if (!likes) return;
  LikeProxy::Instance()->Refresh(*likes, likes->upvoteTotalCount);
  ShowLikes();
  // This window listens to the event as well, and merely sets its icon again.
  Messenger::Broadcast(SettingProxy::EDIT_HEAD_ICON);  // the player's bar shows the likes too
}

void SettingPanel::ShowLikes() const
{
  const LikeProxy* const likes = LikeProxy::Instance();
  likeTxt->SetText(std::to_string(likes->sum_total));
  giftBtn->SetActive(UIModule::Exists(WindowName::LikePutGiftPanel));
  // The mark invites the player to set out a gift. It needs a current gift number of 0, and it
  // stays away once the gift button has been tapped.
  hasGiftGo->SetActive(likes->currGiftItemNum == 0 && !isClicked);
}

void SettingPanel::OnGiftBtnClick(Object*)
{
  // Only remembered here; the mark itself disappears the next time ShowLikes runs.
  isClicked = true;
  Messenger::Broadcast(LikeEvent::OpenPutGiftPanel);
}

void SettingPanel::OnFacebookBtnClick(Object*)
{
  DIDAZIziz::Instance()->Account_Binding();
}

void SettingPanel::OnAppleBtnClick(Object*)
{
  DIDAZIziz::Instance()->Account_Switch();
}

// --- switches

void SettingPanel::ShowSwitches() const
{
  const SettingProxy* const settings = SettingProxy::Instance();
  musicOnGO->SetActive(settings->IsMusic());
  musicOffGO->SetActive(!settings->IsMusic());
  soundOnGO->SetActive(settings->IsSound());
  soundOffGO->SetActive(!settings->IsSound());
}

void SettingPanel::OnMusicBtnClick(Object*)
{
  SettingProxy::Instance()->SetIsMusic(!SettingProxy::Instance()->IsMusic());
  ShowSwitches();
}

void SettingPanel::OnSoundBtnClick(Object*)
{
  SettingProxy::Instance()->SetIsSound(!SettingProxy::Instance()->IsSound());
  ShowSwitches();
}

// --- the language

void SettingPanel::SetLanguageBtnState() const
{
  const auto set = [](const Ref<Object>& arrow, bool isOpen) {
    (isOpen ? &GameObjectExtends::SetNormal : &GameObjectExtends::SetGray)(arrow);
  };
  // With three languages this is 2: at index 0 only leftBtn is active, at 1 both are, and at 2
  // only rightBtn. An empty list gives -1, so at index 0 both are gray and the text stays as it
  // was.
  const int last = static_cast<int>(languageConfigs.size()) - 1;
  set(rightBtn, index > 0);
  set(leftBtn, index < last);
  if (index <= last) LanguageTxt->SetText(languageConfigs[index]->value);
}

void SettingPanel::ChangeLanguage(int step)
{
  const int chosen = index + step;
  // The list doesn't wrap around: a step beyond either end changes nothing and sends nothing.
  if (chosen < 0 || chosen >= static_cast<int>(languageConfigs.size())) return;
  index = chosen;
  const int language = languageConfigs[index]->indexId;
  // Must be stored before TakeOver starts, which compares its own language with this value after
  // loading. After two quick taps, first to id 4 and then to 7, the routine for 4 finds 7 here and
  // stops, and only the one for 7 changes the texts.
  SettingProxy::Instance()->SetLanguageIndex(language);
  SetLanguageBtnState();
  std::make_shared<UserUpdateLanguageReq>(language)->Do();
  // ConfigManager runs the routine, not this window, which may be closed before the texts are
  // loaded.
  ConfigManager::Instance()->StartRoutine(TakeOver(language));
}

// --- codes for gifts

void SettingPanel::OnActiveGiftCodeBtnClick(Object*)
{
  constexpr size_t length = 16;
  // Trimmed before the length is checked, so a code of 16 characters still passes when a space was
  // copied along with it.
  const std::string code(Text::Trim(giftCodeTxt->text()));
  if (code.empty()) return Tell::Dialog("common_txt_inputEmpty");
  if (code.size() != length) return Tell::Dialog("setting_txt15");
  std::make_shared<Request>(APINameConst::GameReceiveGiftCode, Args{AppData::USER_ID, code})
      ->SetImmediate(true)
      .Do({this, &SettingPanel::OnActiveSuccess},
          [](int, const std::string& message) { Tell::Dialog(message); });
}

void SettingPanel::OnActiveSuccess(const std::shared_ptr<Vo::IntMap>& answer)
{
  const int* const found = answer ? answer->Get("status") : nullptr;
  // A missing answer or a missing status counts as 0 and is looked up like any other.
  const int status = found ? *found : 0;
  const auto text = tipsDict.find(status);
  if (text != tipsDict.end()) return Tell::Dialog(text->second);
  // A status without a text of its own gets the general message, which includes the number.
  Tell::Dialog("err_try_again", {status});
}

// --- about the game

void SettingPanel::OnVideoBtnClick(Object*)
{
  Application::PlayMovie(NotiConst::VideoPath);
}

void SettingPanel::OnContactBtnClick(Object*)
{
  Open(WindowName::ContactUsPanel);
}

void SettingPanel::OnCreditsBtnClick(Object*)
{
  Open(WindowName::CreditsPanel);
}
