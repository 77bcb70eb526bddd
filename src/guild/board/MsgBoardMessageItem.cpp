/*
 * Fills one row of the board from a message in MsgBoardProxy. The rows are reused: SetItem gives a
 * row its place and message, and RefreshItem reads the list again for the same or a new place.
 * Age, level and help mark have methods of their own, because they change or become known after
 * the message was drawn. These methods do nothing while the row is empty.
 */
#include "guild/board/MsgBoardMessageItem.h"

#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "guild/board/MsgBoardProxy.h"
#include "guild/members/COCHelper.h"
#include "items/town/FriendProxy.h"
#include "items/town/PlayerUtility.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/scene/Show.h"

REFLECT(MsgBoardMessageItem, Component, PlayerName, ContentText, TimeText, LevelNumText, PlayerIcon, LineSpr,
        ownName, ownText, others, news)

void MsgBoardMessageItem::SetItem(int itemIndex, int cIndex, bool isBottom)
{
  Index = itemIndex;
  ChatIndex = cIndex;
  const auto& messages = MsgBoardProxy::Instance()->chatCocList();
  const bool isFilled = cIndex >= 0 && cIndex < static_cast<int>(messages.size());
  // A place past the end of the list, as on a board with fewer messages than rows, empties the row
  // and hides it.
  ChatData = isFilled ? messages[static_cast<size_t>(cIndex)] : nullptr;
  object()->SetActive(isFilled);
  if (isFilled) SetItem(ChatData);
  Show(LineSpr, !isBottom);
}

void MsgBoardMessageItem::RefreshItem(int cIndex)
{
  // The row keeps its own Index here; only the message's place can change. Place 0 is the bottom
  // row, which has no line below it.
  const int place = cIndex < 0 ? ChatIndex : cIndex;
  SetItem(Index, place, place == 0);
}

// The colours are those of the labels and not marks in the text. Otherwise marks that a player writes would
// change them.
void MsgBoardMessageItem::SetItem(const std::shared_ptr<Vo::ChatCoc>& chat)
{
  // This changes the message in the proxy's list too, as the row shares it. Trimming it again at a
  // later refresh does no harm.
  chat->name = Text::Trim(chat->name, "\"");
  const bool isMine = chat->senderId == AppData::USER_ID;
  const Color& theirs = chat->senderId == 0 ? news : others;
  PlayerName->color = isMine ? ownName : theirs;
  ContentText->color = isMine ? ownText : theirs;
  PlayerName->SetText(chat->name);
  ContentText->SetText(chat->content);
  // Sender 0 stands for the guild's news. It has a fixed picture only when it brings no icon of
  // its own.
  const bool isByJune = chat->senderId == 0 && chat->icon == 0;
  PlayerIcon->spriteName = isByJune ? "player_june" : PlayerUtility::ToPlayerIconStr(chat->icon);
  ShowAge();
  ShowLevel();
  ShowHelp();
}

void MsgBoardMessageItem::ShowAge()
{
  if (!ChatData) return;
  // A message can be stamped later than the local idea of server time: created at 105 and read at
  // 100, it counts as 0 seconds old and not as -5.
  const int seconds = std::max(ServerTime::Now() - ChatData->createTime, 0);
  const std::string age = TimeStringFormat::Format(seconds, TimeStringFormat::Mode_Simple2);
  TimeText->SetText(age.empty() ? "" : TextOf("board_ago", {age}));
}

void MsgBoardMessageItem::ShowLevel()
{
  if (!ChatData) return;
  const auto guild = COCHelper::Instance()->myCOCInfo();
  const auto member = guild ? guild->GetCOCMemberInfo(ChatData->senderId) : nullptr;
  const bool isMine = ChatData->senderId == AppData::USER_ID;
  // The player's own level comes from the user data, that of others from the guild's member list.
  // A writer who isn't in the list gets 0, which hides the star.
  const int level = isMine ? UserDataManager::Instance()->UserLevel() : member ? member->userLevel() : 0;
  Show(LevelNumText->object()->parent(), level > 0);
  LevelNumText->SetText(std::to_string(level));
}

void MsgBoardMessageItem::ShowHelp()
{
  // Also called when the answer about helpers arrives, and by then the row may have been emptied.
  if (ChatData)
    Show(object()->Find("Potrait/RedImg"), FriendProxy::Instance()->IsNeedHelp(ChatData->senderId));
}
