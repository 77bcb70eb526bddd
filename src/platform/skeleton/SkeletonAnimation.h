#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Event.h"
#include "platform/drawing/Renderer.h"
#include "platform/skeleton/SkeletonData.h"

// Shows a skeleton and plays its animations, one at a time. Each begins in the basic pose, without a
// transition from the last one. Skins can be copied and changed for this character only.
class SkeletonAnimation : public Renderer {
  REFLECTED
 public:
  SkeletonPtr data;
  float timeScale = 1;
  float pixelsPerUnit = 25;  // pixels of the data for one unit; 1 in windows
  bool flipX = false;
  Event<> onLoop;  // each time an animation reaches its end, also if it isn't repeated
  Event<> onEnd;   // after `onLoop`, when an animation isn't repeated

  // Starts to use `data`, removes changed skins, and repeats the named animation if there is one.
  void Initialize(std::string_view defaultAnimation = "");
  bool HasAnimation(std::string_view name) const;
  bool HasSkin(std::string_view name) const;

  // Starts the animation from the beginning. If there is no such animation, it returns false and changes
  // nothing.
  bool Play(std::string_view animation, bool loop);
  void Stop();                  // shows the basic pose
  std::string current() const;  // "" when no animation is playing

  const std::string& skin() const { return skin_; }
  bool SetSkin(std::string_view name);  // false and no change when there is no such skin
  // An animation that isn't repeated keeps its last pose until this call.
  void SetSlotsToRest();
  void AddSkin(std::string name, std::string_view from);  // copies the skin `from`, so that it can be changed
  // Adds a picture to a skin that was made with `AddSkin`. It is shown when the slot has that name. False
  // when there is no such skin or slot.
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
  struct Part {  // a picture at its place in the current pose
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
  Placement fromData() const;  // from pixels of the data to the object's coordinates

  SkeletonPtr shown_;
  std::string skin_ = "default";
  std::map<std::string, SkeletonData::Skin, std::less<>> ownSkins_;

  const SkeletonData::Animation* animation_ = nullptr;
  bool isPlaying_ = false, isLooping_ = false;
  float time_ = 0;
  int turn_ = 0;  // changes when another animation starts or when it stops

  std::vector<Placement> bones_;
  std::vector<SlotState> slots_;
  std::vector<Part> parts_;  // the last one is in front
  Bounds partBounds_;
};
