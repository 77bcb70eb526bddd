#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Object.h"

// Beside the touch target of a thing on the map: the map tells it what a finger does, and whoever cares for
// the thing subscribes here.
class tk2dUIItemWrapper : public Component {
  REFLECTED
 public:
  using Action = Delegate<void()>;
  Event<> OnClick, OnDown, onRelease, onMoved;

  static Ref<tk2dUIItemWrapper> GetMyWrap(const Ref<Object>& object);  // added when missing
  // An action that is there already stays there once.
  static void AddClick(const Ref<Object>& object, const Action& action);
  static void AddDown(const Ref<Object>& object, const Action& action);
  static void AddRelease(const Ref<Object>& object, const Action& action);
  static void AddMove(const Ref<Object>& object, const Action& action);

  void Ontk2dClick() { OnClick(); }
  void Ontk2dDown() { OnDown(); }
  void Ontk2dRelease() { onRelease(); }
  void Ontk2dMoved() { onMoved(); }
};
