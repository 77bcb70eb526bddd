#pragma once

// Not built yet: the guided beginning, which hears which windows and tools open and close.

#include <string>

enum class GuideUIEventType { Open = 0, Close = 2 };

struct BeginnerGuidance {
  static void TriggerUIEvent(const std::string& uiName, GuideUIEventType eventType) {}
  static bool IsEnable() { return false; }
  static bool IsFlowerSellRelatedGuideFinished() { return true; }  // until then no other customers come
  static inline int SellFlowerDefindId = 0;                        // what the player has put on a stand last
  // A step waits until the player presses a button of this name in a window; it may be done without that.
  static bool IsWaitingFor(const std::string& window, const std::string& button) { return false; }
  static void TellAndTry() {}
  static bool DisablePlantBehaviour() { return false; }  // beds keep still for a lesson
};
