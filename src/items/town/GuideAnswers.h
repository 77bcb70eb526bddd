#pragma once

#include <functional>
#include <string>

#include "platform/base/Enum.h"
#include "platform/scene/Object.h"

ENUM(GuideUIEventType, Open = 0, Load = 1, Close = 2)

// Questions and messages from features to the guided beginning. `BeginnerGuidance`, in a higher folder, sets
// these functions and has methods of the same names. Without it there are no lessons.
struct GuideAnswers {
  // Before that there is no truck.
  static inline std::function<bool()> IsCarRelatedGuideFinished = [] { return true; };
  // Before that no other customers come, and the shop's furniture can't be moved.
  static inline std::function<bool()> IsFlowerSellRelatedGuideFinished = [] { return true; };
  // Whether beds can't be moved during the present lesson.
  static inline std::function<bool()> DisablePlantBehaviour = [] { return false; };
  // The ripe crop that the present lesson wants to be tapped. Meanwhile a tap on an empty bed counts for it.
  static inline std::function<Ref<Object>()> WantedCrop = [] { return Ref<Object>(); };
  // Whether the present lesson waits for a tap on this button.
  static inline std::function<bool(const std::string& window, const std::string& button)> IsWaitingFor =
      [](const std::string&, const std::string&) { return false; };

  static inline std::function<void()> TellAndTry = [] {};  // the present step is done
  // A thing has moved, so the arrow must follow.
  static inline std::function<void()> RefreshStickyArrow = [] {};
  static inline std::function<void(int itemDefId)> OnFlowerOffered = [](int) {};  // put on a flower stand
  static inline std::function<void(const std::string& uiName, GuideUIEventType eventType)> TriggerUIEvent =
      [](const std::string&, GuideUIEventType) {};

  // Call it when the player has put a tool away. The step of the tool begins again, unless a `T` is being
  // dragged.
  template <class T>
  static void HelpToDoBackTrack(const Ref<Object>& tool)
  {
    OnPutAway(tool, [](const Object& drags) { return !drags.template GetInChildren<T>().empty(); });
  }
  static inline std::function<void(const Ref<Object>& tool, bool (*isDragged)(const Object& drags))>
      OnPutAway = [](const Ref<Object>&, bool (*)(const Object&)) {};
};
