#pragma once

#include <array>
#include <optional>

#include "core/grid/Grid.h"
#include "platform/scene/Object.h"
#include "platform/sprites/MapSprite.h"

// The outline around some cells. There is only one: it marks a piece of land or a bed that was tapped.
//   ScaledPad::CheckInstanceCall([=] { ScaledPad::I->Locate(start, end); });
class ScaledPad : public Component {
  REFLECTED
 public:
  static Ref<ScaledPad> I;
  // Makes the outline first if there is none.
  static void CheckInstanceCall(const Delegate<void()>& callback);

  // Puts the outline on the ground. With a `parent` it lies at that thing's origin and moves with it.
  void Locate(const Grid& start, const Grid& end, const Ref<Object>& parent = {});
  void Hide() { object()->localScale = {}; }
  void LeaveThing(const Object& thing);  // call it before this thing is destroyed; an outline on it is hidden
  void UnParent() { object()->SetParent({}, true); }
  void SetSpriteColor(const Color& color);
  void TweenColor(float seconds, const Color& begin, const Color& end, const Delegate<void()>& callback = {});

 protected:
  void Awake() override;
  void Update() override;

 private:
  std::array<Ref<MapSprite>, 4> edges_;
  float duration = -1, currentTime = 0;
  Color from, to;
  Delegate<void()> tweenFinished;
};
