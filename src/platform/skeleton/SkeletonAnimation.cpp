/*
 * Turns skeleton data, an animation and a time into a list of placed pictures, and writes them as
 * quads. While an animation plays, each frame moves the time on and then poses bones, slots and
 * pictures in this order, because pictures are placed with finished bones and current slot states.
 * Drawing and bounds only read that last list. `shown_` keeps alive the data into which the
 * animation and slot pointers lead, so a new `data` changes the pose only after `Initialize`.
 */
#include "platform/skeleton/SkeletonAnimation.h"

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"

REFLECT(SkeletonAnimation, Renderer, data, timeScale, pixelsPerUnit, flipX, onLoop, onEnd, Stop)

void SkeletonAnimation::Awake()
{
  // `Play` may have initialized this already, and doing it again would stop its animation.
  if (!shown_) Initialize();
}

void SkeletonAnimation::Initialize(std::string_view defaultAnimation)
{
  // Until `Stop` has run, `animation_` and `slots_` may still point into the former data, so
  // nothing may read them in between.
  shown_ = data;
  skin_ = "default";
  ownSkins_.clear();
  Stop();
  if (!defaultAnimation.empty()) Play(defaultAnimation, true);
}

bool SkeletonAnimation::HasAnimation(std::string_view name) const
{
  return data && data->FindAnimation(name);
}

bool SkeletonAnimation::HasSkin(std::string_view name) const
{
  return FindSkin(name) != nullptr;
}

bool SkeletonAnimation::Play(std::string_view animation, bool loop)
{
  if (!shown_) Initialize();
  const SkeletonData::Animation* found = shown_ ? shown_->FindAnimation(animation) : nullptr;
  if (!found) return false;
  Stop();
  animation_ = found;
  isPlaying_ = true;
  isLooping_ = loop;
  // Shows time 0 at once, without waiting for the next `Update`.
  Pose();
  return true;
}

void SkeletonAnimation::Stop()
{
  // `Update` compares this number to notice that a handler called `Play` or `Stop`.
  turn_++;
  animation_ = nullptr;
  isPlaying_ = false;
  time_ = 0;
  // Without an animation this gives the basic pose. It must come before `SetSlotsToRest`, which
  // arranges the pictures on these bones.
  PoseBones();
  SetSlotsToRest();
}

std::string SkeletonAnimation::current() const
{
  // `animation_` stays set after an animation has ended, so only `isPlaying_` tells whether one is
  // running.
  return isPlaying_ ? animation_->name : "";
}

void SkeletonAnimation::Update()
{
  if (!isPlaying_) return;
  time_ += Clock::delta * timeScale;
  const int turn = turn_;
  // A long frame can pass the end several times: with length 1, a repeated animation at 2.5 goes
  // to 1.5 and then 0.5, and calls `onLoop` twice.
  while (isPlaying_ && time_ >= animation_->length) {
    // An animation with length 0 ends once in each frame.
    const bool isStill = animation_->length <= 0;
    // Without repetition the time stays at the end, so `Pose` below shows the last pose.
    time_ = isLooping_ && !isStill ? time_ - animation_->length : animation_->length;
    isPlaying_ = isLooping_;
    onLoop();
    if (turn == turn_ && !isPlaying_) onEnd();
    // The handler's `Play` or `Stop` has already made the new pose. After `Stop` there is no
    // animation, which `PoseSlots` needs.
    if (turn != turn_) return;
    // The time never gets below a length of 0, so a repeated animation would stay in this loop
    // forever.
    if (isStill) break;
  }
  Pose();
}

const SkeletonData::Skin* SkeletonAnimation::FindSkin(std::string_view name) const
{
  // The character's own skins come first, so a copy hides a shared skin with the same name.
  if (const auto own = ownSkins_.find(name); own != ownSkins_.end()) return &own->second;
  const SkeletonData* from = shown_ ? shown_.get() : data.get();
  if (!from) return nullptr;
  const auto found = from->skins.find(name);
  return found == from->skins.end() ? nullptr : &found->second;
}

bool SkeletonAnimation::SetSkin(std::string_view name)
{
  if (!HasSkin(name)) return false;
  skin_ = name;
  Arrange();
  return true;
}

void SkeletonAnimation::AddSkin(std::string name, std::string_view from)
{
  const SkeletonData::Skin* source = FindSkin(from);
  // An unknown source gives an empty skin, but still with an entry for each slot, because skins
  // are indexed by slot.
  SkeletonData::Skin copy = source ? *source : SkeletonData::Skin(shown_ ? shown_->slots.size() : 0);
  ownSkins_[std::move(name)] = std::move(copy);
  // `parts_` points into the skins, and replacing one can destroy the attachments there, so the
  // list must be made again.
  Arrange();
}

bool SkeletonAnimation::SetAttachment(std::string_view skin, std::string_view slot, std::string_view name,
                                      Attachment attachment)
{
  const int place = shown_ ? shown_->FindSlot(slot) : -1;
  const auto own = ownSkins_.find(skin);
  if (place < 0 || own == ownSkins_.end()) return false;
  own->second[static_cast<size_t>(place)][std::string(name)] = std::move(attachment);
  Arrange();
  return true;
}

// If the skin doesn't have the part, the default skin is used.
const Attachment* SkeletonAnimation::FindAttachment(size_t slot, const std::string& name) const
{
  for (const std::string_view skin : {std::string_view(skin_), std::string_view("default")}) {
    const SkeletonData::Skin* found = FindSkin(skin);
    if (!found) continue;
    const auto attachment = (*found)[slot].find(name);
    if (attachment != (*found)[slot].end()) return &attachment->second;
  }
  return nullptr;
}

void SkeletonAnimation::Pose()
{
  PoseBones();
  PoseSlots();
  Arrange();
}

void SkeletonAnimation::PoseBones()
{
  bones_.clear();
  if (!shown_) return;
  bones_.resize(shown_->bones.size());
  // First set the position of each bone relative to its parent, with the animation. Then calculate the
  // absolute positions.
  for (size_t i = 0; i < bones_.size(); i++) {
    const SkeletonData::Bone& bone = shown_->bones[i];
    bones_[i] = Placement::Of(bone.position, bone.angle, {bone.scale.x, bone.scale.y, 1});
  }
  if (animation_) {
    for (const auto& tracks : animation_->bones) {
      const SkeletonData::Bone& bone = shown_->bones[static_cast<size_t>(tracks.bone)];
      Vec2 move, scale{1, 1};
      float turn = 0;
      // Empty tracks leave the values above, which change nothing. `Read` writes two floats from
      // `x` on, so it relies on `y` following directly.
      tracks.move.Read(time_, &move.x);
      tracks.turn.Read(time_, &turn);
      tracks.scale.Read(time_, &scale.x);
      // Calculated from the basic pose and not from the last frame, so nothing adds up: angle 10
      // with turn 90 is 100 in each frame.
      bones_[static_cast<size_t>(tracks.bone)] = Placement::Of(
          bone.position + move, bone.angle + turn, {bone.scale.x * scale.x, bone.scale.y * scale.y, 1});
    }
  }
  // Parents have lower places than their children, so a parent is already absolute when its child
  // is multiplied with it.
  for (size_t i = 0; i < bones_.size(); i++) {
    const int parent = shown_->bones[i].parent;
    if (parent >= 0) bones_[i] = bones_[static_cast<size_t>(parent)] * bones_[i];
  }
}

void SkeletonAnimation::SetSlotsToRest()
{
  slots_.clear();
  if (shown_) {
    for (const SkeletonData::Slot& slot : shown_->slots) slots_.push_back({&slot.attachment, {}});
  }
  Arrange();
}

void SkeletonAnimation::PoseSlots()
{
  for (const auto& tracks : animation_->slots) {
    SlotState& state = slots_[static_cast<size_t>(tracks.slot)];
    tracks.color.Read(time_, &state.color.r);
    for (const auto& [time, attachment] : tracks.attachments) {
      // The last key that was reached wins: with keys at 0 and 0.5, time 0.7 takes the second.
      // Before the first key the slot keeps what it had.
      if (time <= time_) state.attachment = &attachment;
    }
  }
}

void SkeletonAnimation::Arrange()
{
  parts_.clear();
  partBounds_ = {};
  for (size_t i = 0; i < slots_.size(); i++) {
    const Attachment* attachment = FindAttachment(i, *slots_[i].attachment);
    // A name that no skin has, such as "", hides the slot.
    if (!attachment || !attachment->image || !attachment->image->texture) continue;
    const Placement& bone = bones_[static_cast<size_t>(shown_->slots[i].bone)];
    const Placement placement = bone * Placement::Of(attachment->offset, attachment->rotation,
                                                     {attachment->scale.x, attachment->scale.y, 1});
    parts_.push_back({attachment, placement, slots_[i].color});
    const Vec2 half = attachment->image->size() / 2;
    // A turned picture can reach furthest with any corner, so all four count.
    for (const Vec2 corner : {Vec2{-half.x, -half.y}, Vec2{-half.x, half.y}, half, Vec2{half.x, -half.y}})
      partBounds_.Add(placement * corner);
  }
}

Placement SkeletonAnimation::fromData() const
{
  return Placement::Of({}, 0, {(flipX ? -1 : 1) / pixelsPerUnit, 1 / pixelsPerUnit, 1});
}

Bounds SkeletonAnimation::localBounds() const
{
  Bounds bounds;
  if (partBounds_.empty()) return bounds;
  // `fromData` only scales and mirrors, so two opposite corners are enough.
  bounds.Add(fromData() * partBounds_.min);
  bounds.Add(fromData() * partBounds_.max);
  return bounds;
}

void SkeletonAnimation::OnFill(Quads& quads)
{
  for (const Part& part : parts_) {
    const Image& image = *part.attachment->image;
    const Vec2 size = image.size();
    quads.Use(image.texture.get());
    quads.AddImage(image, {-size.x / 2, -size.y / 2, size.x, size.y}, color * part.color);
    const Placement placement = fromData() * part.placement;
    // Moves only the four vertices that `AddImage` has just added; those before them belong to
    // other pictures.
    for (size_t i = quads.vertices.size() - 4; i < quads.vertices.size(); i++) {
      const Vec2 at = placement * Vec2{quads.vertices[i].x, quads.vertices[i].y};
      quads.vertices[i].x = at.x;
      quads.vertices[i].y = at.y;
    }
  }
}
