/*
 * Passes news about trains to the two halves of the window and keeps the sign on the map in step.
 * A train goes to its half by board id, the half redraws itself, and then the sign is worked out
 * from both halves. `InitPanel` must run first, since it makes the halves.
 */
#include "orders/trains/TrainStationPanel.h"

#include "config/TextOf.h"
#include "engine/sounds/SoundFX.h"
#include "orders/trains/TrainStationCtrller.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"

REFLECT(TrainStationPanel, UIBasePanel, Fresh, UpdateCarbin)

void TrainStationPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  normal = std::make_unique<TrainInfo>(object()->Find("CenterAnchor/Normal"));
  luxury = std::make_unique<TrainInfo>(object()->Find("CenterAnchor/Luxury"));
  const auto title = object()->Find("CenterAnchor/Title");
  const auto labels = title ? title->GetInChildren<Label>() : std::vector<Ref<Label>>();
  if (!labels.empty()) labels.front()->SetText(TextOf("train_title"));
}

void TrainStationPanel::OnOpen(const Args& param)
{
  UIBasePanel::OnOpen(param);
  if (param.size() < 2) return;
  normal->UpdateTrainInfo(Arg<TrainOrderInfoPtr>(param, 0));
  luxury->UpdateTrainInfo(Arg<TrainOrderInfoPtr>(param, 1));
  // Aligning comes after the update, because a strip finds its train on the map by the board id of
  // its info.
  normal->Align();
  luxury->Align();
  SoundFX::Instance()->PlayFx(Sound::UI_ClickTrainOrder);
}

TrainInfo& TrainStationPanel::SideOf(const TrainOrderInfo& train)
{
  // Any board other than the normal one lands on the luxury side.
  return train.boardId() == OrderBoardType::normal_train_board_id ? *normal : *luxury;
}

void TrainStationPanel::Fresh(const Args& param)
{
  const auto train = Arg<TrainOrderInfoPtr>(param, 0);
  if (!train) return;
  SideOf(*train).UpdateTrainInfo(train);
  UpdateHelp();
}

void TrainStationPanel::UpdateCarbin(const Args& param)
{
  const auto train = Arg<TrainOrderInfoPtr>(param, 0);
  if (!train) return;
  SideOf(*train).UpdateCarbinInfo(train);
  UpdateHelp();
}

void TrainStationPanel::UpdateHelp()
{
  // Looked up when first needed and then kept. If the station isn't found, the next call tries
  // again.
  if (!help) {
    const auto station = Scene::FindTag("TrainStation");
    const auto controller = station ? station->Get<TrainStationCtrller>() : Ref<TrainStationCtrller>();
    if (controller) help = controller->help;
  }
  if (help) help->SetActive(normal->IsHelp() || luxury->IsHelp());
}

void TrainStationPanel::Update()
{
  normal->Update();
  luxury->Update();
}
