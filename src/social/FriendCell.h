#pragma once

#include <memory>
#include <string>

#include "net/records/people.h"
#include "platform/input/Collider.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContentItem.h"

// An entry in the lists of the friends' window: a player, or a heading between players.
struct FriendEntry {
  std::string key;  // the user id, or one of the headings' names in `FriendProxy`
  std::shared_ptr<Vo::FriendInfo> info;
  bool isNew = false;
};

// Shows an entry: head, level, name, and whether the player is new or needs help. A tap visits the player.
// The object's name is `key`, because the beginner guidance looks for the robot friend by name.
class FriendCell : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Object> FriendState, HelpState, VisitState, FBState, LevelBg, NewImg, RedImg, Robot;
  Ref<Sprite> Ground, HeadIcon;
  Ref<Label> LevelTxt, NameTxt;
  Ref<Collider> Touch;
  // Called after a tap; set by the window that shows the cells.
  static inline Delegate<void(const std::string& key)> onVisit;

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args&) override { ShowMarks(); }

 private:
  void ShowMarks();
  void Visit();
};
