#pragma once

#include <map>

#include "building/SpeedUpUI.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "map/things/ConstructionManager.h"
#include "map/things/ThingCtrller.h"
#include "render/SkeletonAnimationPlayer.h"
#include "render/tk2dMixedSprite.h"

class MapText;

// Base of all building controllers. It has a table of states: what happens when a state begins, and how the
// building looks in it. States of subclasses begin at 10.
class ConstructionCtrller2 : public ThingCtrller {
  REFLECTED
 public:
  MEMBER_ENUM(ConstructionState, None = -1, Put = 0, Lock, Construct, Upgrade, AutoUpgrade, NeedPaint,
              NeedRepair, RibbonCutting, Finish, Max)
  enum class ConstructionStateResourceType { Sprite = 1, SkeletonAnim = 2 };
  struct StateResource {
    std::string resource;
    Vec2 sourceSize;  // the cells for which the picture was drawn
    ConstructionStateResourceType type = ConstructionStateResourceType::Sprite;
    std::string archive;
    Delegate<void()> finishHandle;  // called when the picture is shown
  };
  using ChangeCallback = Delegate<void(bool alreadyInMap)>;

  Ref<tk2dMixedSprite> m_Sprite;
  Ref<Object> SelfAnimator;
  Ref<SkeletonAnimationPlayer> m_SkeletonAnim;
  std::string m_FinishSpriteName;  // used when there is no item
  int m_NormalSourceSize = 6;      // the camera shows a square of this many cells
  bool m_UseSpeicailLock = false;  // has its own picture while it is locked
  std::string m_LockSpriteName;    // the name of that picture if it isn't the usual one
  Ref<MapText> m_LockLevel;        // the needed level, on its sign

  std::shared_ptr<ConstructionItem2> item() const
  {
    return std::dynamic_pointer_cast<ConstructionItem2>(Item());
  }
  void SetItem(const PutItemPtr& item) override;
  bool hasEntered() const override { return m_CurrStateCache != None; }

  void _ChangeState(int state, bool alreadyInMap, bool dontChangeSameState);
  void _ChangeToCurrentState(bool alreadyInMap, bool dontChangeSameState) override;
  int _GetCurrentState();
  void _CallStateEndCallback(int state);
  bool IsCanGoGoGo() { return _OnIsReadyToUse(); }
  void Tick() override;
  bool WillWake() override;
  void SpeedUp(int price);  // ends the building time; the gems were paid before

  void OnClicked() override;
  void OnSetOrient(PutItemOrient orient) override;
  void ReDepth(const Grid& grid) override;
  bool CanMove() override;
  bool CanRotate() override;
  bool CanRecycle() override;
  std::string Introduction() const override;

  virtual void _OnInitStateResourceData();
  virtual bool _OnIsReadyToUse();
  virtual void _OnClicked(int state) {}
  virtual void _OnRegisterState() {}
  virtual int _OnGetCurrentState(int state) { return state; }
  virtual void _OnUnlock();
  virtual void _OnFinish(bool alreadyInMap);

 protected:
  static constexpr int None = static_cast<int>(ConstructionState::None);

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

  void _RegisterState(int state, ChangeCallback changeCallback, Delegate<void()> endCallback = {});
  // Uses an animation if the resource has one, otherwise a sprite.
  void _AddStateResourceData(int state, const std::string& resource, Vec2 sourceSize,
                             const Delegate<void()>& finishHandle = {});
  void _AddStateResourceData(int state, StateResource resource) { looks_[state] = std::move(resource); }
  const StateResource* _GetStateResourceData(int state) const;
  ConstructionStateResourceType _GetStateResourceType(int state) const;
  void _ChangeStateResource(int state);
  void _PlaySkeletonAnimation(int state, const Delegate<void()>& callback, const std::string& animationName,
                              int loopCount);

  // Call this when the player takes something from above the building. The player may tap once too often, and
  // that tap must not open a window. So `isCollecting_` is true for so many seconds.
  void BeginCollecting(float seconds = quickTap);
  virtual void EndCollecting() { isCollecting_ = false; }
  static constexpr float quickTap = 0.4f;

  bool LooksLocked() const { return shownLockInfo_.lockType != ConstructionLockType::Unlock; }

  const BuildingInfo::Row* m_Config = nullptr;
  ConstructionLockInfo m_LockInfoCache;
  std::shared_ptr<BuildingUpgradeInfo> m_UpgradeInfo;
  int m_CurrStateCache = None;
  bool isCollecting_ = false;

 private:
  struct StateCallbacks {
    ChangeCallback change;
    Delegate<void()> end;
  };
  void RefreshInfo();
  void SayWhyLocked();
  void StartCountdown();
  void EndCountdown();
  void CutRibbon();
  void Open(int exp);
  void AskForNextStep();
  void UpgradeSoon(bool alreadyInMap);
  void OnBlockUnlocked(const std::shared_ptr<BlockInfo>& block) { Unlock(); }
  void OnLookRenewed(int) { Unlock(); }
  void Unlock();
  void ShowLook(int state);
  void ShowLockLevel();
  Ref<SkeletonAnimationPlayer> Player(const StateResource& look);
  Vec2 Size() const;

  ConstructionLockInfo shownLockInfo_;  // what it looks like
  Ref<SpeedUpUI> countdown_;
  std::map<int, StateCallbacks> states_;
  std::map<int, StateResource> looks_;
};
