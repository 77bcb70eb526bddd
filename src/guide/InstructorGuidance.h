#pragma once

#include <optional>

#include "core/grid/Grid.h"
#include "core/news/Listener.h"
#include "guide/BeginnerGuidance.h"
#include "guide/Spotlight.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/MapText.h"
#include "render/SkeletonAnimationContainer.h"
#include "render/SkeletonAnimationPlayer.h"
#include "ui/motion/IceScalingAnimator.h"

class Camera;

// June on the map. She stands beside the thing of a step and says what to do. A hand points at the thing,
// everything else is dark, and the camera moves there. Touching the thing ends the step. She is drawn between
// the town and the windows, in the same size as in dialogs.
class InstructorGuidance : public SkeletonAnimationContainer, public Listener {
  REFLECTED
 public:
  using Row = BeginnerGuidance::Row;

  float DurationForArrow = 0.4f, DurationForMessageBox = 0.8f;
  Ref<SkeletonAnimationPlayer> Player;
  Ref<Object> Spot;  // the cell where she stands
  Ref<Object> Arrow;
  Ref<MapSprite> Box;
  Ref<Object> Foot;                         // the tip of the box, which points at her
  Ref<IceScalingAnimator> ScalingAnimator;  // the animation with which the box appears
  Ref<MapText> Msg;
  Ref<Spotlight> Light;

  // `unambiguous` is the thing of the step, if it is known.
  void Detonate(const Row& guide, const Ref<Object>& unambiguous);
  void addTrigger(const Row& guide, const Ref<Object>& thing);
  void GotoNext();
  void Say(const std::string& textId);  // instead of the text of the step
  void Close();
  bool isSpeaking() const { return current && object()->activeSelf(); }
  bool LeadBack();  // moves the camera back to the thing if it isn't visible
  // Moves the camera until a place of the town is at `offset` from the screen's middle, in units of windows.
  // It also zooms out if needed, as a house must fit beside June.
  static void LookAt(Vec3 place, Vec2 offset);
  // For a step whose text is in a window: June is hidden, and only the things of the step aren't dark.
  void LightPlaces(const Row& guide);
  std::optional<Vec3> MiddleOfLight() const;  // in the space of windows
  void RefreshStickyArrow();

 protected:
  void Awake() override;
  void LateUpdate() override;

 private:
  void ShowCharacter();
  Ref<Object> SetPosition(const Ref<Object>& go, bool isArrow, const Row& guide,
                          const Ref<Object>& unambiguous);
  Ref<Object> PlaceByThing(const Ref<Object>& go, bool isArrow, const Row& guide,
                           const Ref<Object>& unambiguous);
  Ref<Object> PlaceByName(const Ref<Object>& go, bool isArrow, const Row& guide, const Grid& offset);
  void PutOn(const Ref<Object>& go, bool isArrow, Vec2 place, const Grid& cell);
  Rect PlaceOnScreen(const Camera& town) const;  // of what is lit, in the space of windows
  static Rect PlaceOfJune(bool isLeft);
  void StandAside(const Camera& town);
  void ShowArrow();
  void LookAtThing();
  void WelcomeBack();
  void LightUp(const Ref<Object>& thing);
  void LightKind();
  void ShowText();
  void SayAgain();

  Row current;
  std::string said_;  // the id of her text
  Ref<Object> sticky_unambiguous;
  bool isLeft_ = false;  // her cell is to the left of the thing
  bool looksLater_ = false;
  bool wasAway_ = false;  // the player has used a window
  int returns_ = 0;       // from windows, in this step
  int litKind_ = 0;       // of things, in a step whose words stand in a window
  int widest_ = 0;        // width of a text line in the layout
};
