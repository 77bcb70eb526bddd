#pragma once

#include "engine/UIBasePanel.h"
#include "map/ThingCtrller.h"

class PlantMenu;
class PlantProgressDisp;
class ScissorUIItem;

// What can be done with a bed, a crop or the player's fruit trees: the seeds for an empty bed, the time that
// something still grows, or the scissors for what is ripe. It opens with
//   {kind of bed, what grows, its state, callback after it changed, the thing, camera may move, its zoom}
class PlantUI : public UIBasePanel {
  REFLECTED
 public:
  Vec3 m_ProgressOffset, m_PlantOffset, m_ScissorsOffset;  // from there to the thing
  Ref<PlantProgressDisp> progressDisp;
  Ref<PlantMenu> Menu;
  Ref<Object> ScissorsRoot;
  Ref<ScissorUIItem> Scissor;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void OnCalcDepth(int baseDepth) override;
  void onClose() override;
  void Locating(int itemID) override;

  // Puts a tool beside a thing, and moves the map until both are well in view.
  static void __AdjustPositionByTarget(const Ref<ThingCtrller>& target, const Ref<Object>& ui, Vec3 offset,
                                       float cameraZoom);

 private:
  void Show(const Args& args);
  std::string ShownTool() const;
  static Vec2 FieldAround(const ThingCtrller& bed);
  static void BringBeside(Vec2 place, const Object& ui, Vec3 offset, float cameraZoom);

  std::string tool_;  // that the guidance was told of
};
