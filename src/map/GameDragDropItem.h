#pragma once

#include "map/GameDragDropThing.h"
#include "platform/widgets/ScrollView.h"
#include "ui/UIDragDropItem.h"

// An icon of the build shop that is dragged out onto the town. As soon as it has left its list the thing
// itself hangs under the finger, over the cells on which it will stand. It never decides whether that is
// right: whoever wires it hears of the drop.
class GameDragDropItem : public UIDragDropItem {
  REFLECTED
 public:
  using Hook = Delegate<void(GameDragDropItem* icon, const PutItemPtr& item)>;

  PutItemPtr Item;
  std::optional<Grid> grid2Drop;  // where it hangs
  Delegate<bool(const PutItemPtr& item)> OnDragStartCallback;
  Hook OnDragBegin, OnDragOut;  // out of the list, once
  // Each `OnDragOut` is followed by one of these; without a surface it was let go outside the window.
  Delegate<void(GameDragDropItem* icon, Object* surface, const PutItemPtr& item)> OnDropRelease;
  Delegate<void(bool isPressed, const PutItemPtr& item)> OnPressCallback;
  bool CanCameraFollow = true;
  bool FocusOnFlowerShop = false;  // the camera goes there as the icon leaves the list

  // The record of a building that isn't there yet, which knows how it faces.
  static void GiveBuilding(PutItem& item);
  // Other cells don't take it along. None: all do.
  void PushOperationalGrids(const std::vector<Grid>& cells) { operationalGrids = cells; }

 protected:
  void Update() override;
  void OnPress(bool isPressed) override;
  void OnDragStart() override;
  void OnClone(UIDragDropItem* me, UIDragDropItem* clone) override;
  void OnDragDropStart() override;
  void OnDrag(Vec2 delta) override;
  void OnDragDropRelease(Object* surface) override;
  void OnDisable() override;

 private:
  bool IsOutOfContainer() const;
  void LeaveContainer();
  void UpdatePosition();

  Ref<ScrollView> list_;  // that it comes from
  std::vector<Grid> operationalGrids;
  Ref<GameDragDropThing> m_DragThing;  // none for a flower, which keeps its icon
  bool m_IsDraging = false, isOutOfBounds = false;
};
