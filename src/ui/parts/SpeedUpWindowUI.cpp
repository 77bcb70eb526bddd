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
#include "platform/input/Collider.h"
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

// Below its thing, or above it where the screen has no room below. A second tap on the thing must not pay.
void SpeedUpWindowUI::Place()
{
  constexpr float height = 190;    // of the card with its arrow
  constexpr float farthest = 118;  // then the arrow is beside the card's round corner
  const Ref<Camera> camera = MapMath::MapCamera();
  const bool isInTown = shown->thing && camera;
  if (isInTown) shown->screenPos = camera->WorldToScreen(shown->thing->position()).xy();
  const bool isAbove = shown->screenPos.y * Ui::pixelSize() < height;
  if (isInTown && isAbove) {
    const Vec3 top(0, shown->thing->Get<Collider>()->localBounds().max.y, 0);
    shown->screenPos = camera->WorldToScreen(shown->thing->position() + top).xy();
  }
  const auto foot = m_Frame->Find("Foot"), card = m_Frame->Find("Card");
  card->localPosition.y = isAbove ? 93 : -102;  // its lower edge has a shadow, which the arrow covers
  foot->localPosition.y = isAbove ? 9 : -9;
  foot->localRotation.z = isAbove ? 0 : 180;
  Ui::FitOnScreen(*m_Frame, shown->screenPos);
  foot->localPosition.x = std::clamp(Ui::ScreenToLocal(shown->screenPos, *m_Frame).x, -farthest, farthest);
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
