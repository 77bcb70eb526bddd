#pragma once

#include <deque>
#include <map>
#include <set>

#include "missions/MissionInfo.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Panel.h"
#include "ui/parts/UIAutoChangeLanguage.h"

// A small notice that appears when a mission is complete. Each kind of mission has its own layout, which is
// loaded when the first one is needed. All notices wait in one queue.
class MissionTipUI : public Component, public TextModifier {
  REFLECTED
 public:
  using Type = MissionInfo::MissionType;

  Ref<Label> Text;
  std::vector<Ref<Object>> StateGameObjects;  // one for each state of a mission
  // By default the alpha tweens of this object; the first one starts at 0.
  Ref<ValueTween> BeginTweenA, EndTweenA;

  // Shows the mission when no other notice is visible. Returns whether it is shown already.
  static bool Show(Type type, const std::string& view, const MissionInfoPtr& info);
  static void StoreMissionInfo(const MissionInfoPtr& info);
  static Ref<MissionTipUI> InstanceOf(Type type);
  // None until its layout is loaded; this loads it.
  static Ref<MissionTipUI> Instance(Type type, const std::string& view);
  static void Hide(Type type);  // then the next notice is shown
  static void CheckShowNextTip();
  static void Forget(std::int64_t missionId);  // call it when the reward was taken
  static void Clear();                         // removes all notices that wait

  void _ShowTip(const MissionInfoPtr& info);
  void SetCurrentState(int stateIndex);
  void BeginHideTip();
  void _HideTip();
  std::string SpecialModifier(const std::string& inputString) override;

 protected:
  void Awake() override;

 private:
  static bool IsAnySeen();
  static void Load(Type type, const std::string& view);

  static std::deque<MissionInfoPtr> infoDatas;
  static MissionInfoPtr currentInfoData;
  static std::map<Type, Ref<MissionTipUI>> tipInstances;
  static std::set<Type> loading_;  // kinds whose layouts are being loaded

  Ref<Panel> tweenPanel;
};
