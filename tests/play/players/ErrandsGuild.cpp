// The guild: both players join the same one, do its missions, and help with its big order.

#include <algorithm>

#include "engine/windows/UIModule.h"
#include "guild/bigorder/COCBigOrderInfo.h"
#include "guild/members/COCHelper.h"
#include "guild/tasks/CocMissionProxy.h"
#include "platform/scene/Scene.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Sight.h"
#include "tests/play/players/Errands.h"

namespace {

using namespace Ids;
// Runs the guild's errands by tapping through the windows, after the game's own data has told
// whether there is anything to do. Without a guild each method returns false at once; otherwise it
// hands over a list of steps. A mission goes through Do and Did and so can be repeated within a
// day, while the order, the board and the gifts go through DidOnce. The steps count on their
// order, as a path can be found only once its window is open.
constexpr int hall = 28950001, orderHouse = 28970001, giftHouse = 28960001;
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
  const auto with = [&](State state) { return std::ranges::find(all, state, &MissionInfo::State); };
  const auto reached = with(State::CouldSubmit);
  const bool isReached = reached != all.end();
  const auto next = isReached ? reached : with(State::CouldRequest);
  // While IsProcessing holds, no further mission is taken, but one that can be submitted is still
  // finished.
  if (next == all.end() || (!isReached && missions->IsProcessing())) return false;
  // Rows count from 1 in the order of MissionCocList, so the mission at index 2 is tapped as
  // item3.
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
    constexpr int enough = 3;
    // More than three must be to spare: with 4 the thing is noted, with 3 it is kept. Collecting
    // them first means that the house isn't even opened for nothing.
    if (wanted->leftCount() > 0 && player_.supplies().Spare(wanted->itemDefId()) > enough)
      spare.push_back(wanted->itemDefId());
  }
  if (spare.empty()) return false;
  return DidOnce("guild order",
                 {Tap(orderHouse), Rest(2), [=, this]() -> Result {
                    for (const int thing : spare) {
                      const auto picture = Sight::Picture(things, thing);  // none between two orders
                      // The picture lies somewhere inside its row, so climb until an object holds
                      // the submit button. A missing picture, or a climb past the root, leaves
                      // null, and the thing is skipped.
                      Ref<Object> row = picture;
                      while (row && !row->Find("submit/btn_submit")) row = row->parent();
                      if (!row || !row->Find("submit/btn_submit")->activeInScene()) continue;
                      const Result result =
                          player_.Do({Tap(row->Find("submit/btn_submit")), Sees("SelectItemCountUI"),
                                      Tap(top + "SelectItemCountUI/Frame/Select"), Rest(2)});
                      if (!result) return result;
                    }
                    // A thing without a usable button was passed over, so even a round that hands
                    // in nothing succeeds.
                    return testing::AssertionSuccess();
                  }});
}

bool Errands::WriteOnBoard()
{
  if (COCHelper::Instance()->myCOCId() < 1) return false;
  const std::string board = top + "MsgBoardPanel/Side/Frame/";
  return DidOnce("message for the guild", {Tap(top + "GameMainUI/BottomRightAnchor/Grid/Board"),
                                           Sees("MsgBoardPanel"), Rest(2), Tap(board + "Slot"),
                                           [this] {
                                             game_.Type("Good morning!");
                                             return testing::AssertionSuccess();
                                           },
                                           Tap(board + "Send"), Rest(2)});
}

// Takes the gifts that have come, asks for others, and gives something to another member.
bool Errands::VisitGiftHouse()
{
  if (COCHelper::Instance()->myCOCId() < 1) return false;
  // Presses the button of one slip and then runs the steps for the window it opens. A slip that is
  // missing or has no active button counts as success, since there is nothing to do. The slips are
  // looked up at each call, so the gift window must be open by then.
  const auto press = [this](size_t slip, const std::string& window,
                            const std::vector<Step>& steps) -> Result {
    const auto slips = Scene::Find(top + "COCGiftUI/Frame/Board/View/Grid")->children();
    const auto button = slip < slips.size() ? slips[slip]->Find("btn_op_wrapper/btn_op") : Ref<Object>();
    if (!button || !button->activeInScene()) return testing::AssertionSuccess();
    if (const Result result = game_.Tap(button); !result) return result;
    game_.Rest(1);
    // Without such a thing in the barn, no window opens.
    return KelEngine::UI::UIModule::Instance()->IsOpen(window) ? player_.Do(steps)
                                                               : testing::AssertionSuccess();
  };
  const std::string picker = top + "COCSelectDepotItemUI/Frame/";
  return DidOnce(
      "guild gifts",
      {Tap(giftHouse), Rest(2), [=, this]() -> Result {
         if (!KelEngine::UI::UIModule::Instance()->IsOpen("COCGiftUI")) {
           // The house thanks for the gifts instead.
           const Result thanks = game_.Tap(top + "GlobalBubble/Dialog/Mask");
           game_.Rest(2);
           return thanks;
         }
         // The first slip asks for a gift and the second gives one. A failure while asking ends
         // the errand before anything is given.
         const Result asked = press(0, "COCSelectDepotItemUI",
                                    {Tap(picker + "List/View/Grid/0"), Tap(picker + "Ask"), Rest(2)});
         if (!asked) return asked;
         return press(1, "SelectItemCountUI", {[this] {
                        game_.Tap(top + "SelectItemCountUI/Frame/Select");  // gray when the player has none
                        return testing::AssertionSuccess();
                      }});
       }});
}
