#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Object.h"

// Stands beside the `TouchItem` of a thing on the map. The map reports touches to it, and other classes
// listen to its events.
class tk2dUIItemWrapper : public Component {
  REFLECTED
 public:
  using Action = Delegate<void()>;
  Event<> OnClick, OnDown, onRelease, onMoved;

  static Ref<tk2dUIItemWrapper> GetMyWrap(const Ref<Object>& object);  // adds one if there is none
  // If the action was added before, it isn't added again.
  static void AddClick(const Ref<Object>& object, const Action& action);
  static void AddDown(const Ref<Object>& object, const Action& action);
  static void AddRelease(const Ref<Object>& object, const Action& action);
  static void AddMove(const Ref<Object>& object, const Action& action);

  void Ontk2dClick() { OnClick(); }
  void Ontk2dDown() { OnDown(); }
  void Ontk2dRelease() { onRelease(); }
  void Ontk2dMoved() { onMoved(); }
};
