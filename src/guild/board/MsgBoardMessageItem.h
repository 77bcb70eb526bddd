#pragma once

#include <memory>

#include "net/records/guild.h"
#include "platform/scene/Component.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// A row of the message board: who wrote what, and how long ago.
class MsgBoardMessageItem : public Component {
  REFLECTED
 public:
  Ref<Label> PlayerName, ContentText, TimeText;
  Ref<Label> LevelNumText;  // on a star, which is hidden while the level isn't known
  Ref<Sprite> PlayerIcon;
  Ref<Object> LineSpr;     // the line below the row
  Color ownName, ownText;  // of what the player has written
  Color others, news;      // of what other members have written, and of the guild's news

  std::shared_ptr<Vo::ChatCoc> ChatData;  // none when the row is empty
  int Index = 0;                          // the place of the row in the list of rows
  int ChatIndex = 0;                      // the place of the message; 0 is the newest one

  void SetItem(int itemIndex, int cIndex, bool isBottom);
  void RefreshItem(int cIndex);  // -1: the same place as before
  void ShowAge();
  void ShowLevel();
  void ShowHelp();  // a mark when the writer needs help

 private:
  void SetItem(const std::shared_ptr<Vo::ChatCoc>& chat);
};
