#pragma once

#include <functional>
#include <string>

#include "platform/base/Enum.h"
#include "platform/scene/Object.h"

ENUM(GuideUIEventType, Open = 0, Load = 1, Close = 2)

// What features ask the guided beginning, and what they tell it. `BeginnerGuidance`, which stands above them,
// answers; the names are the same there. Without it nothing is taught.
struct GuideAnswers {
  static inline std::function<bool()> IsCarRelatedGuideFinished = [] {
    return true;
  };  // else there is no truck
  // Until then no other customers come, and the shop's furniture stays where it is.
  static inline std::function<bool()> IsFlowerSellRelatedGuideFinished = [] { return true; };
  static inline std::function<bool()> DisablePlantBehaviour = [] {
    return false;
  };  // beds keep still for a lesson
  // Whether the step shown waits until the player presses this button.
  static inline std::function<bool(const std::string& window, const std::string& button)> IsWaitingFor =
      [](const std::string&, const std::string&) { return false; };

  static inline std::function<void()> TellAndTry = [] {};                         // the step shown is done
  static inline std::function<void()> RefreshStickyArrow = [] {};                 // a thing has moved
  static inline std::function<void(int itemDefId)> OnFlowerOffered = [](int) {};  // on a flower stand
  static inline std::function<void(const std::string& uiName, GuideUIEventType eventType)> TriggerUIEvent =
      [](const std::string&, GuideUIEventType) {};

  // A tool that the player has put away: unless he drags a `T` just now, the step of the tool begins again.
  template <class T>
  static void HelpToDoBackTrack(const Ref<Object>& tool)
  {
    OnPutAway(tool, [](const Object& drags) { return !drags.template GetInChildren<T>().empty(); });
  }
  static inline std::function<void(const Ref<Object>& tool, bool (*isDragged)(const Object& drags))>
      OnPutAway = [](const Ref<Object>&, bool (*)(const Object&)) {};
};
