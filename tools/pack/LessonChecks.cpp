/*
 * Compares the names in each step of the guide table with what exists: methods by reflection, a
 * window by its layout file. CheckLessons also gathers the key of each step, and only when that
 * set is full does it check the settings, because they may name a step from anywhere in the table.
 * Mistakes are added to `problems`, so one mistake doesn't hide the next.
 */
#include "tools/pack/LessonChecks.h"

#include <map>
#include <set>

#include "config/TableFile.h"
#include "guide/BeginnerGuidance.h"
#include "guide/GuideEventData.h"
#include "guide/GuideTrigger.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"

namespace {

// Group 3 and step 2 give "3/2". CheckSettings builds the same form from two values, so both must
// change together.
std::string NameOf(const Vd_game_guideConfig& step)
{
  return std::to_string(step.guideGroup) + "/" + std::to_string(step.step);
}

void CheckStep(const std::string& content, const Vd_game_guideConfig& step, Problems& problems)
{
  // An empty name means that the step doesn't use this field, so `isThere` is ignored then.
  const auto check = [&](const char* kind, const std::string& name, bool isThere) {
    if (!name.empty() && !isThere)
      problems.Add(content + "/things/guide.tsv", 0, NameOf(step) + ": there is no " + kind + " " + name);
  };
  const auto checkMethod = [&](const std::string& name) {
    check("method", name, BeginnerGuidance::StaticType().FindMethod(name));
  };
  checkMethod(step.additionalLogic);
  check("window", step.endUIPanel, Files::Exists(content + "/layouts/views/" + step.endUIPanel + ".xml"));
  for (const std::string& entry : Text::Split(step.relayOnBuildingBehaviour + "|" + step.endBehaviour, "|")) {
    if (GuideEventData::IsMsgEventName(entry)) {
      checkMethod(GuideEventData::Parse(entry).validateMethodName);
    } else {
      // "Tap#3" is looked up as "Tap". Without a '#', the whole entry is the name.
      const std::string touch = entry.substr(0, entry.find('#'));
      check("touch", touch, GuideTrigger::StaticType().FindMethod(touch));
    }
  }
}

// Two settings together name a step: their names differ only in "Group" and "Step". 0 and 0 mean none.
void CheckSettings(const std::string& file, const std::set<std::string>& steps, Problems& problems)
{
  const auto lines = KelEngine::Table::TableLines::Split(Files::Read(file).value_or(""), '\t');
  std::map<std::string, std::string> values;
  for (const auto& line : lines) values[line.front()] = line.back();
  for (size_t i = 0; i < lines.size(); i++) {
    // `replace` changes the copy in place: "ifHouseIsThereGoOn_Group" becomes
    // "ifHouseIsThereGoOn_Step", which is then looked up. With the values 3 and 2 the step is
    // "3/2".
    std::string name = lines[i].front();
    const size_t at = name.rfind("Group");
    const auto other = at == std::string::npos ? values.end() : values.find(name.replace(at, 5, "Step"));
    if (other == values.end()) continue;
    const std::string step = lines[i].back() + "/" + other->second;
    if (step != "0/0" && !steps.contains(step))
      problems.Add(file, static_cast<int>(i) + 1, "there is no step " + step);
  }
}

}  // namespace

void CheckLessons(const Sources& sources, std::span<const Vd_game_guideConfig> steps, Problems& problems)
{
  std::set<std::string> names;
  for (const auto& step : steps) {
    CheckStep(sources.content, step, problems);
    names.insert(NameOf(step));
  }
  CheckSettings(sources.content + "/settings/TypeDefine.txt", names, problems);
}
