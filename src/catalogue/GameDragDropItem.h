#pragma once

#include "catalogue/GameDragDropThing.h"
#include "platform/widgets/ScrollView.h"
#include "ui/drag/UIDragDropItem.h"

// An icon of the build shop that is dragged onto the town. When it leaves its list, the thing itself appears
// under the finger, over the cells on which it will stand. It doesn't check or buy anything: that is done by
// whoever listens to its events.
class GameDragDropItem : public UIDragDropItem {
  REFLECTED
 public:
  using Hook = Delegate<void(GameDragDropItem* icon, const PutItemPtr& item)>;

  PutItemPtr Item;
  std::optional<Grid> grid2Drop;                               // the cell below it
  Delegate<bool(const PutItemPtr& item)> OnDragStartCallback;  // whether it may be pulled out of the list
  Hook OnDragBegin, OnDragOut;  // `OnDragOut`: it has left the list; once for each drag
  // Called once after each `OnDragOut`. `surface` is none when the icon was released outside the window.
  Delegate<void(GameDragDropItem* icon, Object* surface, const PutItemPtr& item)> OnDropRelease;
  Delegate<void(bool isPressed, const PutItemPtr& item)> OnPressCallback;
  bool CanCameraFollow = true;
  bool FocusOnFlowerShop = false;  // the camera moves there when the icon leaves the list

  // See `GameDragDropThing::IsFarFrom`.
  bool IsFarFromFinger() const;

  // Makes a building record for a thing that isn't built yet. The record says which way it faces.
  static void GiveBuilding(PutItem& item);
  // When the thing has reached one of these cells, it doesn't leave them again. An empty list allows all
  // cells.
  void PushOperationalGrids(const std::vector<Grid>& cells) { operationalGrids = cells; }

 protected:
  void Update() override;
  void OnPress(bool isPressed) override;
  void StartDragging() override;
  void OnClone(UIDragDropItem* me, UIDragDropItem* clone) override;
  void OnDragDropStart() override;
  void OnDrag(Vec2 delta) override;
  void OnDragDropRelease(Object* surface) override;
  void OnDisable() override;

 private:
  bool IsOutOfContainer() const;
  void focusOnFlowerShop() const;
  void __InitOutOfContainerState();
  Ref<GameDragDropThing> __CreateDragThing() const { return GameDragDropThing::New(Item); }
  void HideItem() const;
  void __UpdatePosition();
  void OnRelease(Object* surface);

  Ref<ScrollView> list_;  // the list that it comes from
  std::vector<Grid> operationalGrids;
  Ref<GameDragDropThing> m_DragThing;  // none for flowers, which show only the icon
  bool m_IsDraging = false, isOutOfBounds = false;
};
