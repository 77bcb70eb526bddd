// The player's progress in the beginner's guide, and what the server is told about it.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/VadiriZuz.h"
#include "config/data/npcs.h"
#include "guide/BeginnerGuidance.h"
#include "guide/LessonOffers.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/Request.h"
#include "platform/base/Json.h"
#include "platform/device/Preferences.h"
#include "sdk/ZEVediziZizare.h"
#include "session/DataManager.h"

namespace {

// The login name is part of the key, so players who share a device each have their own switch.
std::string EnableKey()
{
  return Preferences::GetText("MyLoginName") + "GuidanceEnable";
}

std::vector<std::string> ReadTexts(const std::string& info)
{
  std::vector<std::string> texts;
  const auto saved = Json::Parse(info);
  if (!saved || !saved->isList()) return texts;
  // An entry that isn't text becomes an empty one and is dropped later, instead of spoiling the
  // whole list.
  for (const Json& text : saved->list()) texts.push_back(text.isText() ? text.text() : "");
  return texts;
}

}  // namespace

// Both lists share the same row objects: `table_` keeps the order of the table, `configs` is
// sorted by group and then step.
void BeginnerGuidance::ReadTable()
{
  table_.clear();
  for (const auto& row : ConfigManager::FindTable<Vd_game_guideConfig>())
    table_.push_back(std::make_shared<Vd_game_guideConfig>(row));
  configs = table_;
  // Searches below rely on this order. The sort is stable, so rows with equal group and step stay
  // in table order.
  std::stable_sort(configs.begin(), configs.end(), [](const Row& a, const Row& b) {
    return std::pair(a->guideGroup, a->step) < std::pair(b->guideGroup, b->step);
  });
}

void BeginnerGuidance::InitData(const std::shared_ptr<Vo::ModuleProfileInfo>& info)
{
  // Must come before the return below, so that the rows are there in any town.
  if (table_.empty()) ReadTable();
  if (!Session::Available()) return;  // in other towns the progress from the player's own town stays
  const auto texts = ReadTexts(info ? info->info : "");
  SellFlowerDefindId = 0;
  if (!DataManager::IsGameLoggedIn) {  // not when the player comes home from a visit
    openedFor_ = 0;
    LessonOffers::Instance()->Reset();
  }
  history = stringArryToListGuideProgress(texts);
  progress = VadiriZuz::GetLast(texts);
}

// Parses each text on its own, as a list of one. Group 0 means that no position was found, so such
// entries don't enter the history.
std::vector<GuideProgress> BeginnerGuidance::stringArryToListGuideProgress(
    const std::vector<std::string>& ary) const
{
  std::vector<GuideProgress> positions;
  for (const std::string& text : ary) {
    const GuideProgress position = VadiriZuz::GetLast({text});
    if (position.guideGroup != 0) positions.push_back(position);
  }
  return positions;
}

bool BeginnerGuidance::IsEnable()
{
  // The guide is on until the player turns it off.
  return Preferences::GetInt(EnableKey(), 1) == 1;
}

void BeginnerGuidance::SetIsEnable(bool isOn)
{
  Preferences::SetInt(EnableKey(), isOn);
  if (!isOn) Dispose(false);
}

bool BeginnerGuidance::IsCompleted(int group, int step) const
{
  return std::any_of(history.begin(), history.end(), [=](const GuideProgress& done) {
    return done.guideGroup == group && done.stepId == step;
  });
}

// Returns the first committed step of the group, or its last step if none is committed, or 0 for a
// group without rows. With steps 1, 2, 3 and only 2 committed it gives 2; with none committed, 3.
int BeginnerGuidance::FindKeyStepIndex(int group) const
{
  int last = 0;
  for (const Row& row : configs) {
    if (row->guideGroup != group) continue;
    if (row->committedStep) return row->step;
    last = row->step;
  }
  return last;
}

bool BeginnerGuidance::isAnyGroupTouched(int group) const
{
  return std::any_of(history.begin(), history.end(),
                     [=](const GuideProgress& done) { return done.guideGroup == group; });
}

bool BeginnerGuidance::isGuildFinished() const
{
  return isAnyGroupTouched(VadiriZuz::ConstValue("Guidance_IsFinished_30")) &&
         isAnyGroupTouched(VadiriZuz::ConstValue("Guidance_IsFinished_31"));
}

// Up to the highest trigger level, the last committed row must be done as well as the two final
// groups. Above that level only the groups count: if the highest trigger is 10, a player at level
// 10 is still checked for the row, one at level 11 isn't.
bool BeginnerGuidance::isFinished() const
{
  if (!IsEnable() || configs.empty()) return true;
  int lastLevel = -1;
  Row lastKey;
  for (const Row& row : configs) {
    lastLevel = std::max(lastLevel, row->triggerValue);
    if (row->committedStep) lastKey = row;
  }
  if (lastLevel >= UserDataManager::Automatic()->UserLevel()) {
    if (!lastKey) return true;
    if (!IsCompleted(lastKey)) return false;
  }
  return isGuildFinished();
}

bool BeginnerGuidance::isVisitGuidaFinished() const
{
  return UserDataManager::Instance()->UserLevel() > VadiriZuz::ConstValue("VisitGuidance_Level") ||
         isAnyGroupTouched(VadiriZuz::ConstValue("VisitGuidanceGroupID"));
}

// Steps of a group

BeginnerGuidance::Rows BeginnerGuidance::FindStepsByGroup(int group) const
{
  return GroupOf(configs, group);
}

BeginnerGuidance::Rows BeginnerGuidance::GroupOf(const Rows& rows, int group)
{
  Rows found;
  std::ranges::copy_if(rows, std::back_inserter(found),
                       [=](const Row& row) { return row->guideGroup == group; });
  return found;
}

BeginnerGuidance::Row BeginnerGuidance::GetNextStep(const Row& guide) const
{
  Row next;
  for (const Row& row : guide ? FindStepsByGroup(guide->guideGroup) : Rows()) {
    // Rows come in ascending order, so `<=` only lets a later row with the same step replace the
    // found one. From step 1 in 1, 2, 2, 3 this gives the second row of step 2.
    if (row->step > guide->step && (!next || row->step <= next->step)) next = row;
  }
  return next;
}

BeginnerGuidance::Row BeginnerGuidance::GetPrevStep(const Row& guide) const
{
  Row before;
  for (const Row& row : guide ? FindStepsByGroup(guide->guideGroup) : Rows()) {
    if (row->step < guide->step) before = row;
  }
  return before;
}

std::string BeginnerGuidance::GuideToString(const Row& guide)
{
  return guide ? std::to_string(guide->guideGroup) + "/" + std::to_string(guide->step) : "";
}

// Finished steps

void BeginnerGuidance::TellServer(int group, int step)
{
  // Must run before `Remember`, which adds the step to the history that `mark` looks at.
  mark(group, step);
  ResetAnimators();
  // Moves even when the step was done before, while the server hears of each step only once.
  progress = {group, step};
  Remember(progress);
}

void BeginnerGuidance::Remember(const GuideProgress& position)
{
  if (!addFootPrintWhenFinishOneStep(position)) return;
  const auto user = UserDataManager::Instance()->user;
  const Args done{user ? user->userId : 0, position.guideGroup, position.stepId};
  std::make_shared<Request>(APINameConst::GameGuide, done)->SetImmediate(true).Do();
}

// Records the steps as done but leaves `progress` where it is.
void BeginnerGuidance::LeaveOut(int group)
{
  for (const Row& row : FindStepsByGroup(group)) {
    mark(group, row->step);
    Remember({group, row->step});
  }
}

void BeginnerGuidance::mark(int group, int step) const
{
  const bool isEnd = group == VadiriZuz::ConstValue("EndGuidanceGroupID") &&
                     step == VadiriZuz::ConstValue("EndGuidanceStepID");
  // Logged only the first time, as a repeated step is already in the history.
  if (isEnd && !IsCompleted(group, step)) ZEVediziZizare::LogTutorialComplete();
}

bool BeginnerGuidance::addFootPrintWhenFinishOneStep(const GuideProgress& position)
{
  if (IsCompleted(position.guideGroup, position.stepId)) return false;
  history.push_back(position);
  return true;
}

// Questions of other features

bool BeginnerGuidance::IsWaitingFor(const std::string& window, const std::string& button)
{
  const Row& guide = Instance()->currentGuide;
  // The slash makes the whole last part of the path count: "Box/BuyBtn" matches "BuyBtn" but not
  // "Btn".
  return IsEnable() && guide && guide->endUIPanel == window &&
         guide->endTargetDisplay.ends_with("/" + button) && !Instance()->IsCompleted(guide);
}

bool BeginnerGuidance::DisablePlantBehaviour()
{
  constexpr int sellingLesson = 2;
  // `progress` holds the last recorded position, not the step on show, so this stays true until a
  // step of another group is recorded.
  return IsEnable() && Instance()->progress.guideGroup == sellingLesson;
}

bool BeginnerGuidance::IsCarRelatedGuideFinished()
{
  return IsGuideFinished("IsCarRelatedGuideFinished");
}

bool BeginnerGuidance::IsFlowerSellRelatedGuideFinished()
{
  return IsGuideFinished("IsFlowerSellRelatedGuideFinished");
}

// `setting` is the common beginning of three settings, ending in _Level, _Group and _Step. With
// the guide off, or above that level, the answer is yes whatever the history says.
bool BeginnerGuidance::IsGuideFinished(const std::string& setting)
{
  if (!IsEnable() || UserDataManager::Instance()->UserLevel() > VadiriZuz::ConstValue(setting + "_Level"))
    return true;
  const std::pair wanted(VadiriZuz::ConstValue(setting + "_Group"), VadiriZuz::ConstValue(setting + "_Step"));
  const auto& done = Instance()->history;
  return std::any_of(done.begin(), done.end(), [&](const GuideProgress& position) {
    // Pairs compare the group first, then the step. If (7, 3) is wanted, (7, 4) and (8, 1) count,
    // but (7, 2) doesn't.
    return std::pair(position.guideGroup, position.stepId) >= wanted;
  });
}
