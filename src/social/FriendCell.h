#pragma once

#include <memory>
#include <string>

#include "net/records/people.h"
#include "platform/input/Collider.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/DataWrapContentItem.h"

// A place in the lists of the friends' window: a player, or a sign between the players.
struct FriendEntry {
  std::string key;  // the user id as text, or one of the signs of `FriendProxy`
  std::shared_ptr<Vo::FriendInfo> info;
  bool isNew = false;
};

// Shows it: head, level, name, and whether the player is new or needs help. A tap is a visit. The object is
// called by the key, by which the guidance finds the robot friend.
class FriendCell : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Object> FriendState, HelpState, VisitState, FBState, LevelBg, NewImg, RedImg, Robot;
  Ref<Sprite> Ground, HeadIcon;
  Ref<Label> LevelTxt, NameTxt;
  Ref<Collider> Touch;
  static inline Delegate<void(const std::string& key)> onVisit;  // whoever shows cells says what a tap does

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args&) override { ShowMarks(); }

 private:
  void ShowMarks();
  void Visit();
};
