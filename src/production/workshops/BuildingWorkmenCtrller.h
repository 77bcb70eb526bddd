#pragma once

#include "building/ConstructionCtrller2.h"
#include "production/making/BuildingWorkmenInfo.h"

class GridList;

// A workshop or flower table on the map. It shows that it works, and above its roof the finished products. A
// tap takes one of them, or opens the window when there is none.
class BuildingWorkmenCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  Ref<Object> huafenAnim;  // shown while it works

  void applyAvailable(int lv) override;
  bool _PlayDefaultClickSound() const override;
  bool _UseDefaultMoveOnClick(ClickMove& move) override;
  void OnSetOrient(PutItemOrient orient) override;
  void _OnClicked(int state) override;
  void _OnFinish(bool alreadyInMap) override;

 protected:
  void Awake() override;
  void Start() override;
  void EndCollecting() override;

 private:
  BuildingWorkmenInfoPtr workmenInfo() const;
  BuildingInfoPtr Building() const { return Item() ? Item()->buidlingInfo : nullptr; }
  bool needPlay() const;
  static bool IsWanted(const BuildingWorkmenInfo& info);
  bool IsOwn(const BuildingWorkmenInfoPtr& info) const;
  Vec2 Covered(Vec3 roof) const;
  std::string startAnimationName() const { return "start"; }
  std::string workingAnimationName() const { return "working"; }
  std::string offAnimationName() const { return "off"; }
  std::string idleAnimationName() const { return "idle"; }

  // Events; they get the event's name and its arguments.
  void AddProduceToSlotSuccess(const std::string& eventType, const Args& param);
  void CompleteOneProduct(const std::string& eventType, const Args& param);
  void HarvestProduct(const std::string& eventType, const Args& param);
  void SkipProduceTimeSuccess(const std::string& eventType, const Args& param);

  void UpdateBubbles();
  void KeepRow();
  static Args WithGaps(const GridList& list, const std::vector<SlotProducePtr>& done);
  void PlaceBubbles();
  void UpdateAnimation();
  void UpdateWorkingFX();

  std::string shown_;  // the last animation that was started
};
