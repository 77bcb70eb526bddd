#pragma once

#include <optional>

#include "core/Grid.h"
#include "guide/BeginnerGuidance.h"
#include "guide/Spotlight.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/MapText.h"
#include "render/SkeletonAnimationContainer.h"
#include "render/SkeletonAnimationPlayer.h"
#include "ui/IceScalingAnimator.h"

class Camera;

// June on the map: she stands beside the thing that a step is about and says what to do, a hand points at the
// thing, all others get dark, and the camera goes there. Touching the thing ends the step. She herself is
// drawn between town and windows, as large as in dialogs.
class InstructorGuidance : public SkeletonAnimationContainer {
  REFLECTED
 public:
  using Row = BeginnerGuidance::Row;

  float DurationForArrow = 0.4f, DurationForMessageBox = 0.8f;
  Ref<SkeletonAnimationPlayer> Player;
  Ref<Object> Spot;  // her cell
  Ref<Object> Arrow;
  Ref<MapSprite> Box;
  Ref<Object> Foot;                         // of the box, points at her
  Ref<IceScalingAnimator> ScalingAnimator;  // how the box pops up
  Ref<MapText> Msg;
  Ref<Spotlight> Light;

  // With the very thing that the step is about, if that is known.
  void Detonate(const Row& guide, const Ref<Object>& unambiguous);
  void addTrigger(const Row& guide, const Ref<Object>& thing);
  void GotoNext();
  void Close();
  bool isSpeaking() const { return current && object()->activeSelf(); }
  bool LeadBack();  // the camera, when the thing is out of sight
  // Brings a place in the town under a point of the screen, told from its middle in units of windows. From
  // too near, a house wouldn't fit beside June.
  static void LookAt(Vec3 place, Vec2 offset);
  // For a step whose words stand in a window: she stays away, only what it is about isn't dark.
  void LightPlaces(const Row& guide);
  std::optional<Vec3> MiddleOfLight() const;  // in the space of windows
  void RefreshStickyArrow();

 protected:
  void LateUpdate() override;

 private:
  void ShowCharacter();
  Ref<Object> SetPosition(const Ref<Object>& go, bool isArrow);
  Ref<Object> PlaceByThing(const Ref<Object>& go, bool isArrow, const std::vector<int>& values);
  Ref<Object> PlaceByName(const Ref<Object>& go, bool isArrow, const Grid& offset);
  void PutOn(const Ref<Object>& go, bool isArrow, Vec2 place, const Grid& cell);
  Rect PlaceOnScreen(const Camera& town) const;  // of what is lit, in the space of windows
  static Rect PlaceOfJune(bool isLeft);
  void StandAside(const Camera& town);
  void ShowArrow();
  void LookAtThing();
  void LightUp(const Ref<Object>& thing);
  void LightKind();
  void ShowText();

  Row current;
  Ref<Object> sticky_unambiguous;
  bool isLeft_ = false;  // her cell is to the left of the thing
  int litKind_ = 0;      // of things, in a step whose words stand in a window
  int widest_ = 0;       // a line of her words, by the layout
};
