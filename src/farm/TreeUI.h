#pragma once

#include "engine/windows/UIBasePanel.h"
#include "farm/TreeProxy.h"
#include "items/goods/EntityData.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"

class ThingCtrller;
class TreeDragUIItem;

// The tools for a withered tree, which the player drags onto it: an axe and a call for water, or a kettle in
// a friend's town. Its arguments are {the tree, callback after a change, the thing on the map}.
class TreeUI : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridLayout> Tools;
  Ref<TreeDragUIItem> Axe, Kettle, Seek;
  Ref<Label> AxeCount;
  Ref<Object> Advice;  // tells below the tree what the player can do

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;
  // The tree can change while its tools are shown, for example when the robot waters it.
  void Update() override;

  static float GetOffset(const TreeInfoPtr& tree);  // the tree's height on the map
  // Harvests a ripe tree. Only for scripts: the player uses the scissors of `PlantUI`.
  void handleHarvest(const TreeInfoPtr& tree);
  static void RemoveTree(const TreeInfoPtr& tree);  // takes it from the map

 private:
  void Show(bool axe, bool seek, bool kettle);
  float AboveTree() const;
  void PlaceAdvice(float toolsAboveTree);
  void TryAgain();
  void hideAllManipulate();
  void showMine();
  void updateAxeIconAndNum(const Ref<Object>& axe);
  void showOthers();
  bool OffersKettle();  // shows it to a guest who can use it; otherwise false
  void TellHowItIs();
  void handleRemove(const TreeInfoPtr& tree);
  void Fell(const TreeInfoPtr& tree);
  void doRemove(const TreeInfoPtr& tree, const EntityData& cost);
  void seekForHelp(const TreeInfoPtr& tree);
  void handleKettle(const TreeInfoPtr& tree);

  static inline TreeInfoPtr CurrTree;
  Ref<ThingCtrller> treeCtrller;
  float zoom_ = 0;  // of the town, when the tools were put beside the tree
  Delegate<void()> onSwitch;
  bool isWaitingForResponse = false;  // true after the kettle was used
};
