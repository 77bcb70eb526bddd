/*
 * Shows a long message list with a few rows that are reused during scrolling. The wrap list
 * reports which row has moved to which message, and SetItem fills that row. RefreshAllItems is the
 * way in after the list has changed: it creates the rows the first time, later keeps the messages
 * being read in place, and then redraws. Help marks and levels follow when their answers arrive.
 */
#include "guild/board/MsgBoardMessageView.h"

#include <algorithm>

#include "guild/board/MsgBoardPanel.h"
#include "guild/board/MsgBoardProxy.h"
#include "guild/members/COCHelper.h"
#include "items/town/FriendProxy.h"
#include "net/AppData.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"

REFLECT(MsgBoardMessageView, Component, itemParent, ItemPrefab)

void MsgBoardMessageView::initView(MsgBoardPanel* msgPanel)
{
  panel = msgPanel;
  // Until this is set, RefreshAllItems and ShowNewest return at once, so calls before initView do
  // nothing.
  WrapContent = itemParent->Get<WrapList>();
  WrapContent->SetEnabled(true);
  scroll_ = itemParent->GetInParents<ScrollView>();
  scroll_->onDragStarted += Delegate<void()>(msgPanel, [msgPanel] { msgPanel->HideTipView(); });
  RefreshAllItems();
}

// One row more than fit into the view, because during scrolling the first and the last one are cut.
void MsgBoardMessageView::CreateItems(int itemCount)
{
  for (int i = 0; i < itemCount; i++) {
    const auto row = ItemPrefab->Clone(itemParent);
    row->name = "item" + std::to_string(i + 1);
    row->SetActive(true);
    row->localPosition = {0, static_cast<float>(-WrapContent->itemSize * i)};
    EventListener::Get(*row)->onClick = {panel.get(), &MsgBoardPanel::OnShowMessageTip};
    // The order of this list matters: the wrap list's row number is used as the index into it.
    messageitems.push_back(row->Get<MsgBoardMessageItem>());
  }
  WrapContent->onInitializeItem = {this, &MsgBoardMessageView::OnUpdateItem};
  WrapContent->SortByPlace();
}

void MsgBoardMessageView::RefreshAllItems()
{
  if (!WrapContent) return;
  const int count = static_cast<int>(MsgBoardProxy::Instance()->chatCocList().size());
  // The highest place the wrap list may ask for: 8 messages give 7, while 0, 1 or 2 messages give
  // 1.
  WrapContent->maxIndex = std::max(count - 1, 1);
  if (messageitems.empty()) {
    CreateItems(ItemCount + 1);
  } else if (currentMinChatIndex >= 1) {
    // A lowest place of 1 or more means that the player has scrolled to older messages, which
    // shouldn't jump when new ones arrive. At 0 the rows keep their places and simply show the
    // newer messages.
    CheckAllItemsOffset();
  }
  for (const auto& row : messageitems) row->RefreshItem(-1);
  UpdateRedState();
  UpdateLevels();
}

void MsgBoardMessageView::ShowNewest()
{
  if (!WrapContent) return;
  scroll_->ResetPosition();
  RefreshAllItems();
}

void MsgBoardMessageView::ShowAges()
{
  for (const auto& row : messageitems) row->ShowAge();
}

void MsgBoardMessageView::OnUpdateItem(Object*, int wrapIndex, int realIndex)
{
  SetItem(wrapIndex, realIndex);
}

void MsgBoardMessageView::SetItem(int index, int chatIndex)
{
  // A place beyond the newest message is ignored. One beyond the oldest is let through, and the
  // row then hides itself.
  if (chatIndex < 0 || index < 0 || index >= static_cast<int>(messageitems.size())) return;
  messageitems[static_cast<size_t>(index)]->SetItem(index, chatIndex, chatIndex == 0);
  UpdateCurrentMinChatIndex(chatIndex);
}

void MsgBoardMessageView::UpdateCurrentMinChatIndex(int nowChatIndex)
{
  // The rows cover ItemCount + 1 places in a row, so the lowest can't be further than ItemCount
  // from any of them. If ItemCount were 6 and the lowest 3, a row at 10 would raise it to 4, one
  // at 8 would leave it at 3, and one at 2 would lower it to 2.
  currentMinChatIndex = currentMinChatIndex < nowChatIndex
                            ? std::max(currentMinChatIndex, nowChatIndex - ItemCount)
                            : nowChatIndex;
}

// Finds a message that is still there, and moves all rows to the new places of their messages.
void MsgBoardMessageView::CheckAllItemsOffset()
{
  const auto& messages = MsgBoardProxy::Instance()->chatCocList();
  for (const auto& row : messageitems) {
    const auto found = std::ranges::find_if(messages, [&](const MsgBoardProxy::Message& message) {
      return row->ChatData && message->chatId == row->ChatData->chatId;
    });
    // The message of this row was removed or the row is empty, so the next row is tried.
    if (found == messages.end()) continue;
    // A message that was at place 4 and is at 6 after two new ones gives 2, and all rows move by
    // 2. One row is enough to know the offset.
    const int offset = static_cast<int>(found - messages.begin()) - row->ChatIndex;
    if (offset <= 0) return;
    WrapContent->MoveAllItemsOffset(offset);
    for (const auto& moved : messageitems) {
      // RefreshItem stores the new place in the row, and the next line relies on that.
      moved->RefreshItem(moved->ChatIndex + offset);
      UpdateCurrentMinChatIndex(moved->ChatIndex);
    }
    return;
  }
}

void MsgBoardMessageView::UpdateRedState()
{
  std::vector<int> writers;
  for (const auto& message : MsgBoardProxy::Instance()->chatCocList()) {
    // News has sender 0 and no player behind it, so it isn't asked about.
    if (message->senderId > 0) writers.push_back(message->senderId);
  }
  FriendProxy::Instance()->AskWhoNeedsHelp(writers, {this, [this] {
                                                       // The rows may have changed since the question, so
                                                       // each one checks the writer it shows now.
                                                       for (const auto& row : messageitems) row->ShowHelp();
                                                     }});
}

// The levels are those of the guild's members. A writer who isn't among them may have joined lately, so for
// each such writer the members are fetched again, but only once.
void MsgBoardMessageView::UpdateLevels()
{
  const auto guild = COCHelper::Instance()->myCOCInfo();
  bool isAnyNew = false;
  for (const auto& message : MsgBoardProxy::Instance()->chatCocList()) {
    const int writer = message->senderId;
    if (writer < 1 || writer == AppData::USER_ID || (guild && guild->GetCOCMemberInfo(writer))) continue;
    // The insertion succeeds only the first time a writer is met, so someone who has left the
    // guild doesn't cause a new fetch at each refresh. The operator doesn't stop early, and so all
    // strangers are remembered in one pass.
    isAnyNew |= strangers_.insert(writer).second;
  }
  const auto show = [this](const std::shared_ptr<COCInfo>&) {
    for (const auto& row : messageitems) row->ShowLevel();
  };
  COCHelper::Instance()->GetMyCOCInfo({this, show}, isAnyNew, true, true);
}
