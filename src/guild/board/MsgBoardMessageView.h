#pragma once

#include <set>
#include <vector>

#include "guild/board/MsgBoardMessageItem.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/WrapList.h"

class MsgBoardPanel;

// The list of messages, with the newest one at the bottom. A few rows are used again and again. When new
// messages come while the player reads older ones, these stay where they are.
class MsgBoardMessageView : public Component {
  REFLECTED
 public:
  static constexpr int ItemCount = 5;  // rows in view

  Ref<Object> itemParent, ItemPrefab;

  void initView(MsgBoardPanel* msgPanel);
  void RefreshAllItems();
  void ShowNewest();  // scrolls to the newest message
  void ShowAges();

 private:
  void CreateItems(int itemCount);
  void SetItem(int index, int chatIndex);
  void OnUpdateItem(Object* go, int wrapIndex, int realIndex);
  void UpdateCurrentMinChatIndex(int nowChatIndex);
  void CheckAllItemsOffset();
  void UpdateRedState();
  void UpdateLevels();

  Ref<MsgBoardPanel> panel;
  Ref<WrapList> WrapContent;
  Ref<ScrollView> scroll_;
  std::vector<Ref<MsgBoardMessageItem>> messageitems;
  int currentMinChatIndex = 0;  // the newest message in view
  std::set<int> strangers_;     // writers for whom the members were fetched again
};
