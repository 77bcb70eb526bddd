#pragma once

#include <string>
#include <vector>

// An event that ends a step, as it is written in the guide table. With "$Thing.Create#21010001" the guide
// goes on when this thing was built. With "!UI.PlantMenu.Close" it goes back. After "@" there may be a method
// of `BeginnerGuidance` that must return true, with its own values: "$EditTownName.HasInput@Goto#3#2".
struct GuideEventData {
  std::string eventName;
  std::vector<std::string> parameters;  // the arguments that the event must have; empty: any
  bool isNext = false;
  std::string validateMethodName;
  std::vector<std::string> validateParameters;

  static bool IsMsgEventName(const std::string& entry);
  static GuideEventData Parse(const std::string& eventData);  // throws when the text isn't an event
};
