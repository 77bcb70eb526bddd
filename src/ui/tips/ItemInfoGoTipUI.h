#pragma once

#include <string>

#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// The tip of an item, with a button that leads to the place where it is made. There is only one. A tap on its
// text or beside it hides it.
class ItemInfoGoTipUI : public Component {
  REFLECTED
 public:
  static inline Ref<ItemInfoGoTipUI> instance;

  Ref<Label> Name, Description;
  Ref<Sprite> Source;

  Ref<Object> target;
  Vec3 posOffset;
  int itemDefId = -1;

  void Show();
  static int TreeFor(int fruit);  // the kind of tree that bears it; 0 for none
  // Icon of the first building that makes the item, or of its tree. "" for none.
  static std::string GetSourceIcon(int itemDefId);
  // Names the building that gives the item and its level, if the player has to wait for it. Otherwise "".
  static std::string WhenItOpens(int itemDefId);
  static bool Go(int itemDefId, bool isCheck = false);  // with `isCheck` it only tells whether there is a way

 protected:
  void Awake() override { instance = this; }
  void Update() override;

 private:
  void OnGo(Object* go);
  void OnClick();
};
