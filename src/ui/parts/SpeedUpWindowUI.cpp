#include "ui/parts/SpeedUpWindowUI.h"

#include <algorithm>

#include "core/grid/MapMath.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/GemSpeedupProxy.h"
#include "items/goods/PayTap.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Camera.h"
#include "platform/widgets/Ui.h"

REFLECT(SpeedUpWindowUI, UIBasePanel, m_LBName, m_LBTime, m_BtnSpeedUp, m_Frame)

// The button doesn't pay by itself: whoever opened the window takes the gems.
void SpeedUpWindowUI::InitPanel()
{
  UIBasePanel::InitPanel();
  m_BtnSpeedUp->buttonState = CustomButton::HINT_STATE;
  m_BtnSpeedUp->failCallBack = {this, &SpeedUpWindowUI::OnSpeedUp};
}

void SpeedUpWindowUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  TellOpener();  // if the window was open for another wait, close that first
  shown = Arg<std::shared_ptr<OpenParam>>(args, 0);
  if (!shown) return;
  m_LBName->SetText(shown->speedUpName);
  m_BtnSpeedUp->object()->SetActive(shown->isShowSpeedBtn);
  Place();
}

void SpeedUpWindowUI::Place()
{
  const Ref<Camera> camera = MapMath::MapCamera();
  if (shown->thing && camera) shown->screenPos = camera->WorldToScreen(shown->thing->position()).xy();
  Ui::FitOnScreen(*m_Frame, shown->screenPos);
  constexpr float farthest = 118;  // then the arrow is beside the card's round corner
  m_Frame->Find("Foot")->localPosition.x =
      std::clamp(Ui::ScreenToLocal(shown->screenPos, *m_Frame).x, -farthest, farthest);
}

int SpeedUpWindowUI::Left() const
{
  return std::max(ServerTime::Until(shown->endTime), 0);
}

int SpeedUpWindowUI::Price() const
{
  return GemSpeedupProxy::Instance()->GetGemSpeedupInfo(shown->speedUpId)->GetCost(Left());
}

void SpeedUpWindowUI::Update()
{
  if (!shown) return;
  Place();
  m_LBTime->SetText(TimeStringFormat::FormatCDTime(Left()));
  m_BtnSpeedUp->ShowPriceOfWait(Price());
  if (Left() > 0) return;
  const auto ended = std::exchange(shown, nullptr);
  KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::SpeedUpWindowUI);
  if (ended->endTimeCallback) ended->endTimeCallback();
}

void SpeedUpWindowUI::OnSpeedUp(Object*)
{
  if (!shown || !shown->speedUpClickCallback || !PayTap::IsMeant(m_BtnSpeedUp->object(), Price())) return;
  shown->speedUpClickCallback(Left(), shown->speedUpId, Price());
}

void SpeedUpWindowUI::onClose()
{
  UIBasePanel::onClose();
  TellOpener();
}

void SpeedUpWindowUI::TellOpener()
{
  if (!shown) return;
  const int left = Left(), price = Price();
  const auto closed = std::exchange(shown, nullptr);
  if (closed->maskClickCallback) closed->maskClickCallback(closed->openedFS, left, closed->speedUpId, price);
}
