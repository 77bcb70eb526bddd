#pragma once

#include "core/time/TownStay.h"
#include "engine/windows/UIBasePanel.h"
#include "items/goods/EntityData.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

class ThingCtrller;

// The bar beside a thing of the town. It shows one of three things: a ring that fills until the thing can be
// dragged, buttons to turn it or take it back, or a price with yes and no.
class ManipulateUI : public UIBasePanel {
  REFLECTED
 public:
  MEMBER_ENUM(ManipulateType, PressTime, ToolBox, BuyItem, HideUI)

  float Duration = 0.3f;  // seconds until the ring is full
  Ref<Sprite> ProgressCover, ToolBoxBkgnd;
  Ref<EventListener> RotateBtn, RecycleBtn;
  std::vector<Ref<Object>> TypeGameObject;  // the object that shows each type
  Ref<Label> CostLabel, CostNum;
  Ref<Sprite> CostIcon;
  Ref<Object> Pointer;                          // an arrow to the thing that the question is about
  Vec3 m_ArrayOffsetPos{0, 160, 0};             // from the finger to the ring
  float Left_Pos = -39.5f, Right_Pos = 45.98f;  // x of the two buttons

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

  // Sets what the bar shows. The arguments are the type, then for this type:
  //   PressTime, ToolBox: thing, may move, may turn, may be taken back, callback
  //   BuyItem: cost, yes, no, whether the player may go on and buy more, seconds for which "yes" rests after
  //   a tap
  void SetUIInfo(const Args& info);
  void StopEntering(bool close);   // stops and empties the ring
  void PointAt(Vec2 screenPoint);  // puts the arrow at this point
  // The buttons of a thing stay until the player taps something else. This closes them if the player hasn't
  // touched anything for some seconds.
  static void CloseUnused();
  // A tap on land for sale answers "yes" to an open question about a purchase.
  void OnLevelUnlockOpened();

 protected:
  void LateUpdate() override;

 private:
  using Action = Delegate<void()>;

  void SwitchTypeView(int index);
  void TakeThing(const Args& info);
  void updateToolBox(bool canRotate, bool canRecycle);
  void PlaceToolBox();
  void UpdateCost(const EntityData& cost);
  void setCostIcon(const EntityData& cost);
  Vec2 ThingOnScreen() const;
  Routine playAnim();
  void HandleYes(Object* button = nullptr);
  void HandleNo(Object* button = nullptr);
  void CloseWith(Action& action);
  void handleRotate(Object* button);
  void handleRecycle(Object* button);

  ManipulateType viewType = ManipulateType::PressTime;
  Ref<ThingCtrller> tCtrller;
  bool isRotate = false, isRecycle = false;
  Action fromThingCallback, yesCallback, noCallback;
  bool isContinually = false, isSelfClose = false;
  double pauseAfterYes_ = 0;  // the bar may offer the next thing at once
  Ref<TownStay> stay_;        // the stay in the town during which it asks
  Routine co;
};
