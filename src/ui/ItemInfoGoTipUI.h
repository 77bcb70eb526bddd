#pragma once

#include <string>

#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// The tip of an item with a button that leads to where it is made. There is one; the next tap beside it hides
// it.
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
  static std::string GetSourceIcon(int itemDefId);      // of the first place that makes it; "" for none
  static bool Go(int itemDefId, bool isCheck = false);  // `isCheck`: only whether there is a way

 protected:
  void Awake() override { instance = this; }
  void Update() override;

 private:
  void OnGo(Object* go);
};
