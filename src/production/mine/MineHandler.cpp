/*
 * Links the mine's events to its window and to the server. StartMine marks the mine as working and
 * sends the tool. The answer ends in MineSuccess, which stores the finds and has them drawn, or in
 * MineFail, which frees the mine. The state is shared through MineProxy, so a path that leaves
 * nothing to take has to end in Rest.
 */
#include "production/mine/MineHandler.h"

#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "core/news/SessionParts.h"
#include "core/time/TownStay.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/town/DataUtility.h"
#include "net/APINameConst.h"
#include "net/Requests.h"
#include "net/records/events.h"
#include "production/mine/MineProxy.h"

REGISTER SessionParts::Handler(HandlerPlace::Mine, [] { return std::make_unique<MineHandler>(); });

namespace {

using KelEngine::UI::UIModule;

}  // namespace

MineHandler::MineHandler()
{
  On(MineEvent::OpenMinePanel, &MineHandler::Open);
  On(MineEvent::StartMine, &MineHandler::Start);
  On(MineEvent::ReceiveMine, &MineHandler::Receive);
}

void MineHandler::Open(const Args& param)
{
  UIModule::Instance()->GetWindow(WindowName::MinePanel)->Open(param);
}

void MineHandler::Receive()
{
  std::make_shared<Request>(APINameConst::MineReceive, Args{AppData::USER_ID, ServerTime::Now()})
      ->SetImmediate(true)
      .Do();
}

void MineHandler::Start(const std::string& gridId, int layer, int tool)
{
  MineProxy::Instance()->isWorking = true;
  MineProxy::Instance()->CurConsumeItemId = tool;
  // If the server doesn't answer, the mine can be used again, but nobody knows whether the tool was used. The
  // next login tells.
  std::make_shared<SureRequest>(APINameConst::MineBurst,
                                Args{AppData::USER_ID, gridId, layer, tool, ServerTime::Now()})
      ->SetImmediate(true)
      .DoWithFailHandle({TownStay::Now(), this, &MineHandler::MineSuccess},
                        {TownStay::Now(), [this, tool](FailResponse& response) {
                           // A positive code counts as a refusal, and the tool is given back.
                           // Otherwise -1 is passed instead of the tool, so this tool isn't
                           // refunded, but Rest still runs.
                           MineFail(response.code > 0 ? tool : MineProxy::nothing);
                         }});
}

void MineHandler::MineSuccess(const std::shared_ptr<Vo::BrushMineAck>& ack)
{
  auto* const mine = MineProxy::Instance();
  // Without finds there is nothing to take, so the mine is freed at once. Otherwise isWorking
  // stays set.
  if (!ack || ack->drop.empty() || !mine->InfoData) return mine->Rest();
  // The finds must be stored before RefreshDropItems asks for a redraw.
  mine->InfoData->SetDropItemData(ack->drop);
  mine->RefreshDropItems();
  UIModule::Instance()->CallInterface(WindowName::MinePanel, "RefreshMineCallBack", {ack});
}

// Gives the tool back to the player. The mine can be used again.
void MineHandler::MineFail(int tool)
{
  // MinePanel::ConsumeItem books the same row, so both must use the same item and cost.
  const auto* row = ConfigManager::Find(&Vd_building_mine_dropConfig::mineId, tool);
  if (row) EntityBehaviourUtil::GiveBack({{row->requireId, row->cost}});
  MineProxy::Instance()->Rest();
}
