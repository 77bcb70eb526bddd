#pragma once

#include "engine/UIBasePanel.h"
#include "items/EntityData.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

class ThingCtrller;

// The bar beside one thing of the town: a ring that fills until the thing can be dragged, the buttons with
// which it is turned and taken back, or what something costs and whether it shall be bought.
class ManipulateUI : public UIBasePanel {
  REFLECTED
 public:
  MEMBER_ENUM(ManipulateType, PressTime, ToolBox, BuyItem, HideUI)

  float Duration = 0.3f;  // until the ring is full
  Ref<Sprite> ProgressCover, ToolBoxBkgnd;
  Ref<EventListener> RotateBtn, RecycleBtn;
  std::vector<Ref<Object>> TypeGameObject;  // the view of each type
  Ref<Label> CostLabel, CostNum;
  Ref<Sprite> CostIcon;
  Ref<Object> Pointer;                          // to what is asked about
  Vec3 m_ArrayOffsetPos{0, 160, 0};             // of the ring, from the finger
  float Left_Pos = -39.5f, Right_Pos = 45.98f;  // of two buttons

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

  // What the bar shows, as its type and what that needs:
  //   PressTime, ToolBox: thing, may move, may turn, may be taken back, callback
  //   BuyItem: cost, yes, no, whether more is bought by going on
  void SetUIInfo(const Args& info);
  void StopEntering(bool close);   // empties the ring
  void PointAt(Vec2 screenPoint);  // where what is asked about stands
  void OnLevelUnlockOpened();      // a tap on land for sale buys what was asked about

 protected:
  void LateUpdate() override;

 private:
  using Action = Delegate<void()>;

  void SwitchTypeView(int index);
  void TakeThing(const Args& info);
  void updateToolBox(bool canRotate, bool canRecycle);
  void PlaceToolBox();
  void UpdateCost(const EntityData& cost);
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
  Routine co;
};
