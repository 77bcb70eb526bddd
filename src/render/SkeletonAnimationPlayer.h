#pragma once

#include <deque>
#include <string>

#include "platform/skeleton/SkeletonAnimation.h"

// Plays the animations of a skeleton one after another: each one once, several times, or until the next one
// waits.
class SkeletonAnimationPlayer : public Component {
  REFLECTED
 public:
  struct Request {
    std::string animName;
    int count = 0;  // below 1: until the next one starts
    Delegate<void(const Request&)> callback;
    std::string skin;
    bool canBreak = false;  // ends after the present loop when another one waits
    bool resetSlots = false;
  };
  using Callback = Delegate<void(const Request&)>;

  Ref<SkeletonAnimation> skeletonAnimation;  // the one on its own object if none is set; added when missing
  bool isStop() const { return !isPlaying_; }

  // With `reset` it starts at once and removes the waiting ones. Otherwise it waits until those have ended.
  void Play(const std::string& animName, int count = 0, bool reset = true, const Callback& callback = {},
            const std::string& skin = "", bool canBreak = false, bool resetSlots = false);
  // Ends when the animation ends, also when it is interrupted or the player is destroyed.
  Routine PlayCoroutine(std::string animName, int count, bool reset, std::string skin = "");
  void Stop();
  void Initialize(const std::string& defaultAnim) { Skeleton()->Initialize(defaultAnim); }
  void SetData(const SkeletonPtr& data);
  std::string FirstAnimation();
  std::string current() const { return isPlaying_ ? request_.animName : ""; }
  bool hasAnimation(const std::string& name) { return Skeleton()->HasAnimation(name); }

  // Loads an effect, plays it at a point of the world and removes it.
  static void Play(const std::string& asset, Vec3 position, const std::string& animName, int loopCount);
  static void PlayOnece(const std::string& asset, Vec3 position, const std::string& animName)
  {
    Play(asset, position, animName, 1);
  }

 protected:
  void Awake() override;

 private:
  Ref<SkeletonAnimation> Skeleton();
  void Begin(Request request);
  void OnLoop();
  void Finish();
  Request Drop();  // removes the one that plays
  void Next();

  Request request_;
  std::deque<Request> waiting_;
  bool isPlaying_ = false;
  int left_ = 0;
  int run_ = 0;  // a new number for each animation, to notice that it was replaced
};

// The same functions for callers that only have the object. Adds a player to a skeleton that has none.
struct SkeletonAnimationWrap {
  static void Play(const Ref<Object>& object, const std::string& name, const std::string& skin = "",
                   int count = 0, bool reset = true, const SkeletonAnimationPlayer::Callback& callback = {},
                   bool canBreak = false, bool resetSlots = false);
  static std::string currentAnimatioName(const Ref<Object>& object);
  static bool hasAnimation(const Ref<Object>& object, const std::string& name);
  static bool isStop(const Ref<Object>& object);
};
