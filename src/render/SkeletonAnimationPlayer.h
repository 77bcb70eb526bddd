#pragma once

#include <deque>
#include <string>

#include "platform/skeleton/SkeletonAnimation.h"

// Plays the animations of a skeleton one after another, each once, several times or until the next one waits.
class SkeletonAnimationPlayer : public Component {
  REFLECTED
 public:
  struct Request {
    std::string animName;
    int count = 0;  // below 1: until another takes over
    Delegate<void(const Request&)> callback;
    std::string skin;
    bool canBreak = false;  // gives way at the end of a loop
    bool resetSlots = false;
  };
  using Callback = Delegate<void(const Request&)>;

  Ref<SkeletonAnimation> skeletonAnimation;  // by default the one on its own object, made when missing
  bool isStop() const { return !isPlaying_; }

  // With `reset` it cuts in at once and the others are forgotten, else it waits for its turn.
  void Play(const std::string& animName, int count = 0, bool reset = true, const Callback& callback = {},
            const std::string& skin = "", bool canBreak = false, bool resetSlots = false);
  // Ends with the play, also when that is cut off or the player is gone.
  Routine PlayCoroutine(std::string animName, int count, bool reset, std::string skin = "");
  void Stop();
  void Initialize(const std::string& defaultAnim) { Skeleton()->Initialize(defaultAnim); }
  void SetData(const SkeletonPtr& data);
  std::string FirstAnimation();
  std::string current() const { return isPlaying_ ? request_.animName : ""; }
  bool hasAnimation(const std::string& name) { return Skeleton()->HasAnimation(name); }

  // Loads something, plays it at a place in the world and removes it.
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
  Request Drop();  // the one that plays
  void Next();

  Request request_;
  std::deque<Request> waiting_;
  bool isPlaying_ = false;
  int left_ = 0;
  int run_ = 0;  // tells a play from those that replaced it
};

// The same for who holds only the object. A player is added to a bare skeleton.
struct SkeletonAnimationWrap {
  static void Play(const Ref<Object>& object, const std::string& name, const std::string& skin = "",
                   int count = 0, bool reset = true, const SkeletonAnimationPlayer::Callback& callback = {},
                   bool canBreak = false, bool resetSlots = false);
  static std::string currentAnimatioName(const Ref<Object>& object);
  static bool hasAnimation(const Ref<Object>& object, const std::string& name);
  static bool isStop(const Ref<Object>& object);
};
