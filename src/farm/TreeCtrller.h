#pragma once

#include "farm/TreeProxy.h"
#include "map/things/ThingCtrller.h"
#include "render/tk2dMixedSprite.h"

class ThanksLetter;

// Describes a fruit tree that is put on the map.
class TreePutItem : public PutItem {
 public:
  TreeInfoPtr treeInfo;

  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override;
  int itemDefId() const override { return treeInfo ? treeInfo->config->fruiterId : 0; }
  int itemId() const override { return treeInfo ? treeInfo->tree->decorId : 0; }
  std::string resName() const override { return treeInfo ? "26010000" : ""; }
  PutItemLayer layer() const override { return PutItemLayer::Building; }
  void MoveTo(const Grid& cell) override;
  Grid startGrid() const override { return treeInfo ? treeInfo->startGrid : Grid::Zero(); }
  Grid endGrid() const override { return startGrid(); }
  int HarvestTime() const { return treeInfo ? treeInfo->tree->grownTime : 0; }
};

// A fruit tree. It shows its state, whether it needs water, and who has watered it.
class TreeCtrller : public ThingCtrller {
  REFLECTED
 public:
  using Status = TreeInfo::TreeStatus;

  Ref<tk2dMixedSprite> m_spriteRenderer;
  Ref<Object> AssistantMark;  // shown while it waits for water
  Ref<ThanksLetter> letter;
  TreeInfoPtr ti;  // its data

  static Ref<TreeCtrller> At(const Grid& cell);
  static void Refresh(const Grid& cell);  // updates the tree on this cell after a change
  static void OpenTreeUI(const TreeInfoPtr& tree, const Ref<TreeCtrller>& ctrller);

  void onTime();  // reads the tree's data again and shows its state
  void updateArt();
  std::string getArt(Status status) const;  // the name of the picture
  void updateCollider(const Ref<Object>& art);
  void ThankLetter();
  Status status() const { return ti ? ti->GetStatus() : Status::Seed; }  // only for scripts

  void SetItem(const PutItemPtr& item) override;
  bool _PlayDefaultClickSound() const override;
  bool IsInteractable() const override { return true; }
  void OnClicked() override;
  // The window that a tap opens moves the camera.
  bool _UseDefaultMoveOnClick(ClickMove&) override { return true; }
  void OnPositionChanged(const Grid& origin, const Grid& targetStart, const Grid& targetEnd) override;

 private:
  Routine Poll();
};
