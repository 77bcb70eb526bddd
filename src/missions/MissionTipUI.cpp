/*
 * Shows notices about missions one at a time and keeps the others waiting in order. Show displays
 * a mission at once when the layout of its kind is loaded and nothing is visible; otherwise it
 * queues the mission and starts the load if needed. The end of a load and the hiding of a notice
 * both lead to CheckShowNextTip, which tries the front of the queue. The queue, the loaded notices
 * and the current mission are static, so all kinds share them.
 */
#include "missions/MissionTipUI.h"

#include <algorithm>

#include "core/news/SessionParts.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "items/town/TextUtility.h"
#include "platform/assets/Template.h"
#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/lists/CustomViewItemUI.h"

REFLECT(MissionTipUI, Component, Text, StateGameObjects, OPTIONAL(BeginTweenA, EndTweenA),
        (BeginHideTip, &MissionTipUI::BeginHideTip), (_HideTip, &MissionTipUI::_HideTip))

// Another player may log in next, so remove this player's missions.
REGISTER SessionParts::Step(SessionStep::ClearRewardAnimations,
                            [](const GameInitAck*) { MissionTipUI::Clear(); });

std::deque<MissionInfoPtr> MissionTipUI::infoDatas;
std::set<MissionTipUI::Type> MissionTipUI::loading_;
MissionInfoPtr MissionTipUI::currentInfoData;
std::map<MissionTipUI::Type, Ref<MissionTipUI>> MissionTipUI::tipInstances;

void MissionTipUI::Awake()
{
  tweenPanel = object()->Get<Panel>();
  for (const auto& tween : object()->GetAll<ValueTween>()) {
    if (tween->kind != ValueTween::Kind::Alpha) continue;
    // A tween that starts at 0 fades in and any other fades out. One set in the layout, or found
    // earlier, is kept.
    auto& own = tween->from.x == 0 ? BeginTweenA : EndTweenA;
    if (!own) own = tween;
  }
}

bool MissionTipUI::Show(Type type, const std::string& view, const MissionInfoPtr& info)
{
  const auto tip = InstanceOf(type);
  const bool isFree = tip && !IsAnySeen();
  if (isFree) {
    tip->_ShowTip(info);
  } else {
    StoreMissionInfo(info);
    Instance(type, view);
  }
  return isFree;
}

Ref<MissionTipUI> MissionTipUI::Instance(Type type, const std::string& view)
{
  const auto tip = InstanceOf(type);
  if (!tip) Load(type, view);
  return tip;
}

// If its layout can't be loaded, the next notice is shown.
void MissionTipUI::Load(Type type, const std::string& view)
{
  // A kind that is already loading is not loaded twice; its missions just wait in the queue.
  if (!loading_.insert(type).second) return;
  const auto finish = [=](const std::shared_ptr<Template>& layout) {
    loading_.erase(type);
    const auto root = Ui::root();
    const auto tip = layout ? layout->root->Clone(root)->Get<MissionTipUI>() : Ref<MissionTipUI>();
    if (tip) {
      // Hidden until its turn. If it stayed active, IsAnySeen would count it and CheckShowNextTip
      // would show nothing.
      tip->object()->SetActive(false);
      tipInstances[type] = tip;
    } else {
      Log::Write(Log::Level::Error, "the tip " + view + " can't be shown");
      // CheckShowNextTip looks only at the front, so a mission without a layout would block all
      // those behind it.
      std::erase_if(infoDatas, [=](const auto& info) { return info->Type == type; });
    }
    CheckShowNextTip();
  };
  KelEngine::KStaticAssetLoader::Load(
      "Views/" + view + ".prefab.unity3d",
      [=](bool isOk, const AssetPtr& asset) { finish(std::dynamic_pointer_cast<Template>(asset)); });
}

void MissionTipUI::StoreMissionInfo(const MissionInfoPtr& info)
{
  if (std::find(infoDatas.begin(), infoDatas.end(), info) == infoDatas.end()) infoDatas.push_back(info);
}

Ref<MissionTipUI> MissionTipUI::InstanceOf(Type type)
{
  const auto found = tipInstances.find(type);
  return found == tipInstances.end() ? Ref<MissionTipUI>() : found->second;
}

void MissionTipUI::Hide(Type type)
{
  if (const auto tip = InstanceOf(type)) tip->_HideTip();
}

// All kinds are shown at the same place, so only one may be visible.
bool MissionTipUI::IsAnySeen()
{
  return std::any_of(tipInstances.begin(), tipInstances.end(),
                     [](const auto& entry) { return entry.second && entry.second->object()->activeSelf(); });
}

void MissionTipUI::CheckShowNextTip()
{
  if (infoDatas.empty() || IsAnySeen()) return;
  const MissionInfoPtr next = infoDatas.front();
  // If the front mission's layout is still loading, nothing is shown, even if a later one is
  // ready. The end of that load calls this again.
  if (const auto tip = InstanceOf(next->Type)) tip->_ShowTip(next);
}

void MissionTipUI::Forget(std::int64_t missionId)
{
  // Removed from the queue first, because _HideTip below shows whatever is at the front.
  std::erase_if(infoDatas, [=](const auto& info) { return info->MissionId == missionId; });
  if (!currentInfoData || currentInfoData->MissionId != missionId) return;
  const auto tip = InstanceOf(currentInfoData->Type);
  // currentInfoData stays set after hiding, so the visibility is checked too.
  if (tip && tip->object()->activeSelf()) tip->_HideTip();
}

void MissionTipUI::Clear()
{
  infoDatas.clear();
  loading_.clear();
}

void MissionTipUI::_ShowTip(const MissionInfoPtr& info)
{
  object()->SetActive(true);
  Ui::ShowsNew(*object());  // the player may just tap a thing below it
  // SpecialModifier reads this, so it is set before the text changes.
  currentInfoData = info;
  // The object is reused, and its last fade may have changed the alpha.
  if (tweenPanel) tweenPanel->alpha = 1;
  Text->SetText(info->Title);
  if (EndTweenA) EndTweenA->SetEnabled(false);
  if (BeginTweenA) {
    BeginTweenA->ResetToBeginning();
    BeginTweenA->PlayForward();
  }
  // A mission that Show displays directly was never queued, so the queue is left as it is.
  if (!infoDatas.empty() && infoDatas.front() == info) infoDatas.pop_front();
  SetCurrentState(static_cast<int>(info->State));
}

void MissionTipUI::SetCurrentState(int stateIndex)
{
  CustomViewItemUI::ShowOne(StateGameObjects, stateIndex);
}

// Only starts the fade. The notice still counts as visible until _HideTip runs.
void MissionTipUI::BeginHideTip()
{
  if (!EndTweenA) return;
  EndTweenA->ResetToBeginning();
  EndTweenA->PlayForward();
}

void MissionTipUI::_HideTip()
{
  // Must come first, or IsAnySeen would still find this notice and the next one would not appear.
  object()->SetActive(false);
  CheckShowNextTip();
}

std::string MissionTipUI::SpecialModifier(const std::string& inputString)
{
  if (!currentInfoData) return inputString;
  return TextUtility::GetFormatConditionText(inputString, currentInfoData->FirstCondition());
}
