#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Event.h"
#include "platform/drawing/Renderer.h"
#include "platform/skeleton/SkeletonData.h"

// Shows a skeleton and plays its animations, one at a time and without blending: each begins from the pose of
// rest. Skins can be copied and changed for this one character.
class SkeletonAnimation : public Renderer {
  REFLECTED
 public:
  SkeletonPtr data;
  float timeScale = 1;
  float pixelsPerUnit = 25;  // of the data; 1 below a widget
  bool flipX = false;
  Event<> onLoop;  // each time the end of an animation is reached, a single play's too
  Event<> onEnd;   // after that, when a single play is over

  // Takes over new data, drops changed skins, and plays an endless animation when one is named.
  void Initialize(std::string_view defaultAnimation = "");
  bool HasAnimation(std::string_view name) const;
  bool HasSkin(std::string_view name) const;

  // From the start. False, and all goes on, when there is no such animation.
  bool Play(std::string_view animation, bool loop);
  void Stop();                  // back to the pose of rest
  std::string current() const;  // "" when nothing plays

  const std::string& skin() const { return skin_; }
  bool SetSkin(std::string_view name);  // false, and all stays, when there is none
  void SetSlotsToRest();                // after a single play the last pose stays until then
  void AddSkin(std::string name, std::string_view from);  // a copy to change; replaces one of that name
  // Puts a picture into a skin that was added; shown where the slot holds that name. False without such a
  // skin or slot.
  bool SetAttachment(std::string_view skin, std::string_view slot, std::string_view name,
                     Attachment attachment);

  Bounds localBounds() const override;
  void OnFill(Quads& quads) override;

 protected:
  void Awake() override;
  void Update() override;

 private:
  struct SlotState {
    const std::string* attachment;
    Color color;
  };
  struct Part {  // a picture as it lies in the pose
    const Attachment* attachment;
    Placement placement;
    Color color;
  };
  const SkeletonData::Skin* FindSkin(std::string_view name) const;
  const Attachment* FindAttachment(size_t slot, const std::string& name) const;
  void Pose();
  void PoseBones();
  void PoseSlots();
  void Arrange();
  Placement fromData() const;  // from the data's pixels to the space of the object

  SkeletonPtr shown_;
  std::string skin_ = "default";
  std::map<std::string, SkeletonData::Skin, std::less<>> ownSkins_;

  const SkeletonData::Animation* animation_ = nullptr;
  bool isPlaying_ = false, isLooping_ = false;
  float time_ = 0;
  int turn_ = 0;  // changes whenever something else begins to play or all stops

  std::vector<Placement> bones_;
  std::vector<SlotState> slots_;
  std::vector<Part> parts_;  // from back to front
  Bounds partBounds_;
};
