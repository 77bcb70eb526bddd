#pragma once

#include "engine/windows/UIBasePanel.h"
#include "map/things/ThingCtrller.h"

class BuildableObject;
class BuildingInfo;
class PlantInfo;
class PlantMenu;
class PlantProgressDisp;
class ScissorUIItem;

// Shows what can be done with a bed, a crop or the player's fruit trees: seeds for an empty bed, the time
// left for something that grows, scissors for something ripe. Its arguments are:
//   {kind of bed, what grows, its state, callback after a change, the thing, may the camera move, its zoom}
class PlantUI : public UIBasePanel {
  REFLECTED
 public:
  Vec3 m_ProgressOffset, m_PlantOffset, m_ScissorsOffset;  // from each tool to the thing
  Ref<PlantProgressDisp> progressDisp;
  Ref<PlantMenu> Menu;
  Ref<Object> ScissorsRoot;
  Ref<ScissorUIItem> Scissor;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void OnCalcDepth(int baseDepth) override;
  void onClose() override;
  void Locating(int itemID) override;
  void Update() override;

  // Puts a tool beside a thing and moves the map until both are visible.
  static void __AdjustPositionByTarget(const Ref<ThingCtrller>& target, const Ref<Object>& ui, Vec3 offset,
                                       float cameraZoom);
  static void PutBeside(const ThingCtrller& target, Object& ui, Vec3 offset);
  // Whether the player has zoomed since the last call. Then a tool must be put beside its thing again.
  static bool HasZoomed(float& lastZoom);

 private:
  void Show(const Args& args);
  std::string ShownTool() const;
  // Harvests a crop under the scissors. False when it still grows.
  bool gatherFilter(const Ref<ScissorUIItem>& item, const std::shared_ptr<PlantInfo>& crop,
                    const std::shared_ptr<BuildingInfo>& building);
  static Bounds FieldAround(const ThingCtrller& bed);

  Ref<ThingCtrller> m_TargetCtrller;
  std::shared_ptr<BuildableObject> target;  // what grows there; none on an empty bed
  std::string tool_;                        // the tool whose opening was reported to the guide
  // The tool that stands beside a thing.
  struct {
    Ref<ThingCtrller> thing;
    Ref<Object> tool;
    Vec3 offset;
    float zoom = 0;
  } beside_;
};
