#pragma once

#include <deque>
#include <map>
#include <set>

#include "missions/MissionInfo.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Panel.h"
#include "ui/UIAutoChangeLanguage.h"

// A small notice that fades in when a mission is complete. Each kind of mission has its own, whose layout is
// loaded with the first that is complete; all wait in one queue.
class MissionTipUI : public Component, public TextModifier {
  REFLECTED
 public:
  using Type = MissionInfo::MissionType;

  Ref<Label> Text;
  std::vector<Ref<Object>> StateGameObjects;  // one for each state of a mission
  Ref<ValueTween> BeginTweenA, EndTweenA;     // by default the object's own that begins clear, and solid

  // Shows the mission as soon as nobody else's is seen. Answers whether it shows already.
  static bool Show(Type type, const std::string& view, const MissionInfoPtr& info);
  static void StoreMissionInfo(const MissionInfoPtr& info);
  static Ref<MissionTipUI> InstanceOf(Type type);
  static void CheckShowNextTip();
  static void Forget(std::int64_t missionId);  // its reward has been taken
  static void Clear();                         // nobody's are waiting any more

  void _ShowTip(const MissionInfoPtr& info);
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
  static std::set<Type> loading;  // whose layouts are on their way

  Ref<Panel> tweenPanel;
};
