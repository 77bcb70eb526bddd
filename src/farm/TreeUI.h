#pragma once

#include "engine/UIBasePanel.h"
#include "farm/TreeProxy.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"

class ThingCtrller;
class TreeDragUIItem;

// The tools for a withered tree, to be dragged onto it: an axe, and the call for a friend's water; for a
// guest the kettle. It opens with {the tree, callback after it changed, the thing on the map}.
class TreeUI : public UIBasePanel {
  REFLECTED
 public:
  Ref<GridLayout> Tools;
  Ref<TreeDragUIItem> Axe, Kettle, Seek;
  Ref<Label> AxeCount;

  void InitPanel() override;
  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  void Show(bool axe, bool seek, bool kettle);
  void showMine();
  bool showOthers();  // whether there is a tool for a guest
  void TellHowItIs();
  void handleRemove(const TreeInfoPtr& tree);
  void seekForHelp(const TreeInfoPtr& tree);
  void handleKettle(const TreeInfoPtr& tree);

  TreeInfoPtr CurrTree;
  Delegate<void()> onSwitch;
  bool isWaitingForResponse = false;  // after the kettle
};
