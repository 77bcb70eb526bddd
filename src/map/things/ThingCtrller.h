#pragma once

#include "config/data/items.h"
#include "core/news/Listener.h"
#include "items/town/UserChangedData.h"
#include "map/things/PutItem.h"
#include "map/things/tk2dUITweenItemX.h"
#include "platform/base/Event.h"
#include "platform/input/Collider.h"
#include "render/ISortableThing.h"

class BlockInfo;
class CellMarks;
class ManipulateUI;
class SelectedShineAnimation;
namespace KelEngine::UI {
class UIController;
}

// Base of everything in the town that can be touched. It has a place in the drawing order, and looks locked
// until its land is open and the player's level is high enough. It tells taps from long presses. After a long
// press the thing follows the finger, and moves to the place where it is released, if it may stand there.
class ThingCtrller : public Component, public ISortableThing, public Listener {
  REFLECTED
 public:
  static inline float PressDuration = 0.18f;  // seconds after which a press is a long one
  static inline float MoveDelta = 60;         // how far a finger may move before that

  // How a tap moves the camera.
  struct ClickMove {
    Vec3 dstPosition;
    Vec2 offset;
    float cameraZoom = -1;  // -1: keep the zoom
    bool needMove = false;
    Delegate<void()> callback;
  };

  Ref<TouchItem> uiItem;
  Ref<tk2dUITweenItemX> uiTweener;
  Ref<Collider> m_Collider;
  bool ControlUnlockByLevelUp = false;  // shows whether the thing is locked
  bool isUnderManipulate = false;       // a finger drags it
  Event<const PutItemPtr&> PutCallBack;

  const PutItemPtr& Item() const { return put; }
  virtual void SetItem(const PutItemPtr& item);

  virtual bool UseNewDepth() const { return put && put->layer() == PutItemLayer::Building; }
  virtual bool IsMovingDepthThing() const { return false; }
  int priority() const override { return SortableThingPriority::Thing; }
  Ref<Object> transform() const override { return object(); }
  std::optional<Grid> sGrid() const override;
  std::optional<Grid> eGrid() const override;
  virtual bool _IsResizeCollider() const { return false; }
  virtual void _ResizeCollider(int xSize, int ySize);
  virtual void applyAvailable(int lv);
  virtual bool _PlayDefaultClickSound() const { return true; }
  virtual bool _UseDefaultMoveOnClick(ClickMove& move);
  virtual void _OnCustomMoveOnClick() {}
  virtual bool IsInteractable() const;
  virtual std::string Introduction() const;  // what visitors read after a tap
  virtual void OnClicked();
  virtual void ReDepth(const Grid& grid);
  virtual void OnSetOrient(PutItemOrient orient);
  virtual bool CanRotate();
  virtual bool CanMove();
  virtual bool ShouldBeWithinFlowerShop() const { return false; }
  virtual bool CanRecycle();
  virtual void ButtonDown();
  virtual void ButtonUp();
  virtual void updateThingPosition();  // called each frame while it is dragged
  virtual void OnPositionChanged(const Grid& origin, const Grid& targetStart, const Grid& targetEnd);
  virtual void OnDragStart();
  virtual void OnDragEnd() {}

  // Buildings have states, which other things don't have.
  virtual bool hasEntered() const { return false; }  // whether it shows a state
  virtual void _ChangeToCurrentState(bool alreadyInMap, bool dontChangeSameState) {}
  virtual void Tick() {}  // called each frame while the building time runs
  // Whether it still looks closed, although the player's level allows it, see `TownLook`.
  virtual bool WillWake() { return false; }

  void ForceClick(bool useCustomMove);
  bool GetDefaultMovePosition(ClickMove& move) { return _UseDefaultMoveOnClick(move); }
  void SendGuideMessage(const std::string& eventName);
  bool getUnLockInfo(int lv);
  bool IsBlockUnlock() const;  // whether its land is open
  Vec3 GetTopScreenPosByGrid() const;
  Vec3 GetCenterScreenPosByGrid() const;
  void CheckButtonUp();        // called each frame while it is pressed
  void PlayScale();            // a small bounce that the player notices
  void Describe();             // answers a tap that does nothing else
  void PlayLanding();          // moves down from the height at which it was dragged
  void Resort(bool hasMoved);  // updates its place in the drawing order after it was turned or moved

 protected:
  void Awake() override;
  void OnEnable() override;
  void OnDestroy() override;

  const BuildingInfo::Row* buildingConfig = nullptr;

 private:
  void callOnClicked();
  void _DefaultMoveOnClick(Vec3 moveToPos, Vec2 offset, float cameraZoom, const Delegate<void()>& callback);
  void CloseTools() const;
  void Introduce();
  void exitManipulate();
  Routine AwaitLongPress();
  void enterManipulateMode();
  bool HasFingerStrayed() const;
  void ExplainLongPress();
  void showManipulateUI(const Delegate<void()>& callback, int viewType);
  void onUIOpen(KelEngine::UI::UIController* window);
  void enterManipulate();
  Vec3 calculateNewPos() const;
  bool CanStandAt(const Grid& start, const Grid& end) const;
  void AutoSetWallDecorationOrient(const Grid& grid);
  void snapToGrid();
  void Settle();
  void PlayMoveEFX();
  void SendRotation();
  void SetSortingLayer(const std::string& name);
  void __SetDragSortingLayer() { SetSortingLayer("Drag"); }
  void __ResetDragSortingLayer() { SetSortingLayer("Default"); }
  Routine Land();
  bool IsItemUnlock(int lv);
  void apply(bool isAvailable);
  void handleOnLevelUp(const UserLevelChangedData& data);
  void handleBlockUnlocked(const std::shared_ptr<BlockInfo>& block);
  Routine Bounce();
  Vec3 ScreenPosition(bool atTop) const;

  PutItemPtr put;
  const Verdania::Config::Module_item_defConfig* defConfig = nullptr;
  Routine countDownCoroutine;
  Ref<ManipulateUI> ui;
  bool m_HasExitManipulateMode = false;
  bool m_IsCheckMove = false;
  bool isLongPress_ = false;  // too long for a tap
  Vec2 m_LastPressPosition;
  Vec2 grip_;                 // the point of the map where the finger has lifted it
  Vec2 toMiddle_;             // from there to the middle of the thing
  Vec2 offset;                // from the middle to the first cell
  std::optional<Grid> over_;  // the cell below it while it is dragged
  float lift_ = 0;
  Ref<SelectedShineAnimation> hlAnim;
  Ref<CellMarks> marks_;
  Routine landing_;
};
