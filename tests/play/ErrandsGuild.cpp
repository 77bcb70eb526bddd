// The guild: both players join the same one, do its missions, and help with its big order.

#include <algorithm>

#include "guild/COCBigOrderInfo.h"
#include "guild/COCHelper.h"
#include "guild/CocMissionProxy.h"
#include "platform/scene/Scene.h"
#include "tests/play/Errands.h"
#include "tests/play/Ids.h"
#include "tests/play/Sight.h"

namespace {

using namespace Ids;
constexpr int hall = 28950001, orderHouse = 28970001;
const std::string top = Sight::top, guild = top + "COCUI/Frame/", task = guild + "Tasks/",
                  things = top + "COCBigOrderUI/Frame/Things/Grid";

}  // namespace

// Finishes a mission or takes the next one.
bool Errands::DoGuildMission()
{
  using State = MissionInfo::MissionState;
  const auto* missions = CocMissionProxy::Instance();
  if (COCHelper::Instance()->myCOCId() < 1 || missions->CanFinishCount < 1) return false;
  const auto& all = missions->MissionCocList();
  // Gives the first mission in that state, or the end of the list if there is none.
  const auto with = [&](State state) { return std::ranges::find(all, state, &MissionInfo::State); };
  const auto reached = with(State::CouldSubmit);
  const bool isReached = reached != all.end();
  const auto next = isReached ? reached : with(State::CouldRequest);
  // A mission under way blocks only the taking of another; a reached one can still be handed in.
  if (next == all.end() || (!isReached && missions->IsProcessing())) return false;
  // Rows are named from 1 in the order of the list, so the mission at index 2 is in item3. The
  // iterator has to come from this same list for the difference to be its row.
  const std::string row = task + "List/View/Grid/item" + std::to_string(next - all.begin() + 1);
  return player_.Did(
      isReached ? "guild mission" : "guild mission taken",
      player_.Do({Tap(hall), Sees("COCUI"), Tap(guild + "Tab2"), Rest(1), Tap(row),
                  Tap(task + (isReached ? "Task/Reached/Finish" : "Task/Offered/Take")), Rest(2)}));
}

// Hands in one thing of each kind that the player has too much of.
bool Errands::HelpWithGuildOrder()
{
  const auto known = COCHelper::Instance()->myCOCInfo();
  if (!known) return false;
  std::vector<int> spare;
  for (const auto& wanted : known->bigOrderConditionList()) {
    // More than three must be left over, so a kind is offered from the fourth spare piece on.
    constexpr int enough = 3;
    if (wanted->leftCount() > 0 && player_.supplies().Spare(wanted->itemDefId()) > enough)
      spare.push_back(wanted->itemDefId());
  }
  if (spare.empty()) return false;
  // The step takes its own copy of the list of spare things, so it doesn't depend on this
  // function's local variable.
  return DidOnce("guild order",
                 {Tap(orderHouse), Rest(2), [=, this]() -> Result {
                    for (const int thing : spare) {
                      const auto picture = Sight::Picture(things, thing);  // none between two orders
                      // Climbs from the picture to the nearest parent that contains the submit
                      // button. Without a picture, or past the topmost parent, row is empty and
                      // the thing is skipped below, as it is when its button is hidden.
                      Ref<Object> row = picture;
                      while (row && !row->Find("submit/btn_submit")) row = row->parent();
                      if (!row || !row->Find("submit/btn_submit")->activeInScene()) continue;
                      const Result result =
                          player_.Do({Tap(row->Find("submit/btn_submit")), Sees("SelectItemCountUI"),
                                      Tap(top + "SelectItemCountUI/Frame/Select"), Rest(2)});
                      // The first failure ends the round; what was handed in before stays handed
                      // in.
                      if (!result) return result;
                    }
                    // Also reached when every row was skipped, which counts as success.
                    return testing::AssertionSuccess();
                  }});
}
