/*
 * Runs the friends' window: it loads the lists, shows the one of the chosen tab, searches by code
 * and starts visits. Opening leads to `RefreshFriends`, whose answer redraws the list and then
 * starts `AskForStrangers`. Redrawing goes through `RefreshScrollView`, which builds the entries
 * anew from `FriendProxy` and then asks in portions who needs help. Answers can come after the
 * player has changed the tab, so the callbacks check `lastTabType` before they redraw.
 */
#include "social/FriendSysUI.h"

#include <algorithm>

#include "accounts/DIDAZIziz.h"
#include "config/TextOf.h"
#include "config/VadiriZuz.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "items/town/FriendGetUserFriendsReq.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/scene/Show.h"
#include "session/DataManager.h"
#include "social/FriendRequests.h"

REFLECT(FriendSysUI, UIBasePanel, tabItems, sv, listPanel, searchPanel, searchState, resultState, redGo,
        countGo, myCodeTxt, countTxt, emptyTxt, searchResultTxt, searchCode, searchResultFriendGo, OnTabClick,
        OnSearchBtnClick, BackToSearch)

namespace {

constexpr size_t maxCount = 10;  // players in one request

void SayFailed(int, const std::string& message)
{
  Tell::Message("fail {0}", {message});
}

const char* EmptyHint(FriendState tab)
{
  switch (tab) {
    case FriendState::Fans:
      return "friend_none_fans";
    case FriendState::Follow:
      return "friend_none_follow";
    case FriendState::Footsteps:
      return "friend_none_visits";
    default:
      return "friend_none_friends";
  }
}

}  // namespace

void FriendSysUI::InitPanel()
{
  UIBasePanel::InitPanel();
  On(RefreshFriendsMSG, &FriendSysUI::RefreshFriends);
  searchCode->defaultText = TextOf("friend_enterCode");
}

void FriendSysUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // `onVisit` is static and thus shared by all cells, including the one with the search result. It
  // is set at each opening, before any cell is filled.
  FriendCell::onVisit = {this, &FriendSysUI::OnFriendItemClick};
  searchCode->SetText("");  // another player may have typed on this device
  Open();
  SoundFX::Instance()->PlayFx(Sound::UI_ClickSocialMenu);
}

// Shows the first tab, and asks for all lists.
void FriendSysUI::Open()
{
  // `OnTabClick` reads the chosen tab from the toggles, so the toggle must be set before the call.
  tabItems.front()->Get<Toggle>()->SetValue(true, false);
  OnTabClick();
  DIDAZIziz* const network = DIDAZIziz::Instance();
  // With a login, the network's friends are updated first, and the broadcast then reaches
  // `RefreshFriends` through the handler from `InitPanel`. Without one, the network's old friends
  // are dropped and the server is asked directly.
  if (network->isFbLogin())
    return network->FB_UpdateFriendList({this, [] { Messenger::Broadcast(RefreshFriendsMSG); }});
  network->ClearFBFriendList();
  RefreshFriends();
}

// Shows the list of the chosen tab.
void FriendSysUI::OnTabClick()
{
  // The tab's object name is turned into a `FriendState`; a name that isn't one counts as
  // `Friend`.
  for (const auto& tab : tabItems) {
    if (tab->Get<Toggle>()->value())
      lastTabType = EnumValue<FriendState>(tab->name).value_or(FriendState::Friend);
  }
  const bool isSearch = lastTabType == FriendState::Search;
  searchPanel->SetActive(isSearch);
  listPanel->SetActive(!isSearch);
  countGo->SetActive(lastTabType == FriendState::Friend);
  if (lastTabType == FriendState::Fans) redGo->SetActive(false);
  if (isSearch) {
    BackToSearch();
    myCodeTxt->SetText(FriendProxy::Instance()->SelfFriendCode());
  } else {
    RefreshScrollView(true);
  }
}

// Asks the server for all lists. The old lists are shown until it has answered.
void FriendSysUI::RefreshFriends()
{
  const auto show = [this] {
    // The red mark points to new fans on a tab that isn't open, so it stays off while the fans are
    // shown.
    redGo->SetActive(FriendProxy::Instance()->IsHasNewFans() && lastTabType != FriendState::Fans);
    // A redraw after an answer passes false, unlike the one after a tap on a tab, which starts the
    // list from its beginning.
    if (lastTabType != FriendState::Search) RefreshScrollView(false);
    // This must wait for the lists of friends: they tell which fans are new, and the next request
    // ends that on the server.
    AskForStrangers();
  };
  std::make_shared<FriendGetUserFriendsReq>(FriendProxy::Instance()->SelfID())
      ->Do({this, show}, {this, &SayFailed});
}

// After this request the server marks all fans as known. The window keeps showing which were new.
void FriendSysUI::AskForStrangers()
{
  FriendProxy* const people = FriendProxy::Instance();
  const auto show = [this, people](const Value& reply) {
    // Set before the redraw, as `RefreshScrollView` chooses by it between the hint about loading
    // and the one about having no visitors.
    areVisitorsKnown_ = true;
    people->ExplainFootstepsData(reply);
    if (lastTabType == FriendState::Footsteps) RefreshScrollView(false);
  };
  std::make_shared<Request>(APINameConst::FriendGetStrangerList, Args{people->SelfID()})
      ->SetImmediate(true)
      .Do({this, show}, {this, &SayFailed});
}

// The robot friend comes first in the list of friends.
std::vector<std::shared_ptr<FriendEntry>> FriendSysUI::Entries() const
{
  const FriendProxy* const known = FriendProxy::Instance();
  const bool isFriends = lastTabType == FriendState::Friend, isFans = lastTabType == FriendState::Fans;
  const FriendProxy::People people = isFriends                            ? known->GetAllFriendInfos()
                                     : isFans                             ? known->GetFansInfos()
                                     : lastTabType == FriendState::Follow ? known->GetFollowInfos()
                                                                          : known->GetFootstepsInfos();
  std::vector<std::shared_ptr<FriendEntry>> entries;
  const auto add = [&](const std::string& key, const std::shared_ptr<Vo::FriendInfo>& info) {
    // Only the tab of the fans marks players as new; a fan who is also a friend gets no such mark
    // in the list of friends.
    const bool isNew = isFans && info && known->IsNewFans(info->userId);
    entries.push_back(std::make_shared<FriendEntry>(FriendEntry{key, info, isNew}));
  };
  if (isFriends && known->RobotFriend()) add(std::to_string(known->RobotFriendUID()), known->RobotFriend());
  // The heading of the social network invites to log in, so it is left out after a login, or when
  // the constant `HideFacebook` is 1.
  const bool hasNetwork = VadiriZuz::ConstValue("HideFacebook") != 1 && !DIDAZIziz::Instance()->isFbLogin();
  for (const auto& [key, info] : people) {
    if (key == FriendProxy::socialNetwork ? hasNetwork : true) add(key, info);
  }
  return entries;
}

void FriendSysUI::RefreshScrollView(bool fromStart)
{
  const FriendProxy* const known = FriendProxy::Instance();
  const auto entries = Entries();
  sv->SetDatas(Args(entries.begin(), entries.end()), fromStart);
  countTxt->SetText(std::to_string(known->friendCount()) + "/" + std::to_string(known->MaxFriendCount()));
  // The list counts as empty when the robot friend is the only one.
  const bool isEmpty = lastTabType == FriendState::Friend ? known->allFriendCount() == 0 : entries.empty();
  emptyTxt->object()->SetActive(isEmpty);
  const bool isLoading = lastTabType == FriendState::Footsteps && !areVisitorsKnown_;
  if (isEmpty) emptyTxt->SetText(TextOf(isLoading ? "common_hint_serverLoading" : EmptyHint(lastTabType)));
  // Ids left over from the previous list are dropped, and headings are skipped as they have no
  // player.
  friendUserIDs.clear();
  for (const auto& entry : entries) {
    if (entry->info) friendUserIDs.push_back(entry->info->userId);
  }
  // The raised number makes answers to earlier questions outdated, so they can't take ids from the
  // new list.
  AskWhoNeedsHelp(++helpQuestion_);
}

// Asks for some players at a time, and shows the marks after the last answer. `question` changes with each
// new list, so that answers for an old one are ignored.
void FriendSysUI::AskWhoNeedsHelp(int question)
{
  // With 23 ids the portions are 10, 10 and 3. The third answer finds no ids left and updates the
  // marks.
  const auto end =
      friendUserIDs.begin() + static_cast<std::ptrdiff_t>(std::min(friendUserIDs.size(), maxCount));
  const std::vector<int> some(friendUserIDs.begin(), end);
  // The portion is removed before the request, because the callback looks at what remains to
  // decide whether to go on.
  friendUserIDs.erase(friendUserIDs.begin(), end);
  FriendProxy::Instance()->AskWhoNeedsHelp(some, {this, [this, question] {
                                                    if (question != helpQuestion_) return;
                                                    if (!friendUserIDs.empty())
                                                      return AskWhoNeedsHelp(question);
                                                    sv->UpdateAttribute({});
                                                  }});
}

// The search

void FriendSysUI::OnSearchBtnClick()
{
  if (Text::Trim(searchCode->text()).empty()) return Tell::Dialog("common_txt_inputEmpty");
  // `std::exchange` sets the flag and returns its old value, so a second tap during a search does
  // nothing. The check for empty input comes first, as its return would otherwise leave the flag
  // set; `Finally` clears it.
  if (std::exchange(isSearching_, true)) return;
  std::make_shared<FriendSearchWithCodeReq>(AppData::USER_ID, searchCode->text())
      ->Finally({this, [this] { isSearching_ = false; }})
      .Do({this, &FriendSysUI::OnFound});
}

void FriendSysUI::OnFound(const std::shared_ptr<Vo::SearchResultInfo>& answer)
{
  FriendProxy* const known = FriendProxy::Instance();
  known->ExplainSearchResultData(answer);
  const auto found = known->searchFriendInfo();
  // A code of success isn't enough: `found` must also be there, since its `userId` is read below.
  const bool isFound = known->SearchResultCode() == FriendFollowAck::SEARCH_USER_SUCCESS && found;
  searchState->SetActive(!isFound);
  resultState->SetActive(isFound);
  searchResultTxt->SetText(isFound ? "" : TextOf("common_txt_nofindPlayer"));
  if (!isFound) return Tell::Dialog("common_txt_nofindPlayer");
  // The key is the user id, as in the lists, so a tap on the result takes the same way to
  // `OnFriendItemClick`.
  searchResultFriendGo->UpdateData(
      std::make_shared<FriendEntry>(FriendEntry{std::to_string(found->userId), found}));
}

void FriendSysUI::BackToSearch()
{
  searchState->SetActive(true);
  resultState->SetActive(false);
  searchResultTxt->SetText(TextOf("friend_search_hint"));
}

// Taps on a cell

void FriendSysUI::OnFriendItemClick(const std::string& key)
{
  // This key isn't a number, so it has to be handled before the conversion to a user id.
  if (key == FriendProxy::socialNetwork) {
    DIDAZIziz* const network = DIDAZIziz::Instance();
    return network->isFbLogin() ? network->FB_InviteFriends() : network->Account_FacebookLogin();
  }
  const int userId = Text::ToNumber<int>(key).value_or(0);
  const auto shown = UserDataManager::Automatic()->user;
  // If the tapped player's town is already on the screen, there is only a message and the window
  // stays open.
  if (shown && shown->userId == userId) return Tell::Message("friend_hint_athome");
  Close();
  // During a visit, players can find themselves by their own code.
  if (userId == AppData::USER_ID) return DataManager::Instance()->ExitVisit();
  DataManager::Instance()->EnterVisit(userId, VisitInitReq::Trigger_HY);
}

void FriendSysUI::onClose()
{
  redGo->SetActive(false);
  UIBasePanel::onClose();
}
