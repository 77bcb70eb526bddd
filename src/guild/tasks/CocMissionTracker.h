#pragma once

#include <memory>
#include <vector>

#include "platform/input/Collider.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

class COCInfo;

// Shows on the main screen which mission of the guild the player works on. A tap opens the list of missions.
// In other players' towns it is hidden.
class CocMissionTracker : public Component {
  REFLECTED
 public:
  Ref<Object> TrackerUIroot;
  Ref<Sprite> Icon;
  Ref<Label> Num;
  std::vector<Ref<Object>> StateGameObjects;  // one for each state of a mission

  void RefreshUI();

 protected:
  void OnEnable() override { RefreshUI(); }

 private:
  void ShowTraker(bool isShow);
  void SetCurrentState(int stateIndex);
  void OnClicked();
  void OpenCocMissionUI(std::shared_ptr<COCInfo> cocInfo);
};
