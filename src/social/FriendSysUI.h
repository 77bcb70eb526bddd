#pragma once

#include <string>
#include <vector>

#include "engine/windows/UIBasePanel.h"
#include "items/town/FriendProxy.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/Toggle.h"
#include "social/FriendCell.h"
#include "ui/lists/DataWrapContent.h"

// The friends' window: friends, fans, followed players, visitors, and a search by code. A tap on a player
// visits this player.
class FriendSysUI : public UIBasePanel {
  REFLECTED
 public:
  using FriendState = ::FriendState;
  static constexpr const char* RefreshFriendsMSG = "RefreshFriendsMSG";

  std::vector<Ref<Object>> tabItems;  // their names are those of `FriendState`
  Ref<DataWrapContent> sv;
  Ref<Object> listPanel, searchPanel, searchState, resultState, redGo, countGo;
  Ref<Label> myCodeTxt, countTxt, emptyTxt, searchResultTxt;
  Ref<InputField> searchCode;
  Ref<FriendCell> searchResultFriendGo;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  void Open();
  void OnTabClick();
  void RefreshFriends();
  void AskForStrangers();
  void RefreshScrollView(bool fromStart = true);
  std::vector<std::shared_ptr<FriendEntry>> Entries() const;
  void AskWhoNeedsHelp(int question);
  void OnSearchBtnClick();
  void OnFound(const std::shared_ptr<Vo::SearchResultInfo>& answer);
  void BackToSearch();
  void OnFriendItemClick(const std::string& key);

  FriendState lastTabType = FriendState::Friend;
  std::vector<int> friendUserIDs;  // players for whom `AskWhoNeedsHelp` hasn't asked yet
  int helpQuestion_ = 0;
  bool isSearching_ = false;
  bool areVisitorsKnown_ = false;  // the server has told them once
};
