#pragma once

// Not built yet: sunshine, clouds and falling flowers over the map. The entrance waits as long as they take.

class EnvironmentAnimation {
 public:
  enum class Type { Sunshine, FallingFlower, CloudFlow, CloudStationary };
  static EnvironmentAnimation* Instance()
  {
    static EnvironmentAnimation animation;
    return &animation;
  }
  float PlayAll(bool autoStop) { return 1.8f; }
  void PauseAll() {}
  void PlayAnimation(Type type, bool autoStop) {}
  void StopAnimation(Type type) {}
  void Clear() {}
};
