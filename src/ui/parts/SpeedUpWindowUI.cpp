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
  shown_ = Arg<std::shared_ptr<OpenParam>>(args, 0);
  if (!shown_) return;
  m_LBName->SetText(shown_->speedUpName);
  m_BtnSpeedUp->object()->SetActive(shown_->isShowSpeedBtn);
  Place();
}

// Below its thing, or above it where the screen has no room below. A second tap on the thing must not pay.
void SpeedUpWindowUI::Place()
{
  constexpr float height = 190;    // of the card with its arrow
  constexpr float farthest = 118;  // then the arrow is beside the card's round corner
  const Ref<Camera> camera = MapMath::MapCamera();
  const bool isInTown = shown_->thing && camera;
  if (isInTown) shown_->screenPos = camera->WorldToScreen(shown_->thing->position()).xy();
  const bool isAbove = shown_->screenPos.y * Ui::pixelSize() < height;
  if (isInTown && isAbove) {
    const Vec3 top(0, shown_->thing->Get<Collider>()->localBounds().max.y, 0);
    shown_->screenPos = camera->WorldToScreen(shown_->thing->position() + top).xy();
  }
  const auto foot = m_Frame->Find("Foot"), card = m_Frame->Find("Card");
  card->localPosition.y = isAbove ? 93 : -102;  // its lower edge has a shadow, which the arrow covers
  foot->localPosition.y = isAbove ? 9 : -9;
  foot->localRotation.z = isAbove ? 0 : 180;
  Ui::FitOnScreen(*m_Frame, shown_->screenPos);
  foot->localPosition.x = std::clamp(Ui::ScreenToLocal(shown_->screenPos, *m_Frame).x, -farthest, farthest);
}

int SpeedUpWindowUI::Left() const
{
  return std::max(ServerTime::Until(shown_->endTime), 0);
}

int SpeedUpWindowUI::Price() const
{
  return GemSpeedupProxy::Instance()->GetGemSpeedupInfo(shown_->speedUpId)->GetCost(Left());
}

void SpeedUpWindowUI::Update()
{
  if (!shown_) return;
  Place();
  m_LBTime->SetText(TimeStringFormat::FormatCDTime(Left()));
  m_BtnSpeedUp->ShowPriceOfWait(Price());
  if (Left() > 0) return;
  const auto ended = std::exchange(shown_, nullptr);
  KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::SpeedUpWindowUI);
  if (ended->endTimeCallback) ended->endTimeCallback();
}

void SpeedUpWindowUI::OnSpeedUp(Object*)
{
  if (!shown_ || !shown_->speedUpClickCallback || !PayTap::IsMeant(m_BtnSpeedUp->object(), Price())) return;
  shown_->speedUpClickCallback(Left(), shown_->speedUpId, Price());
}

void SpeedUpWindowUI::onClose()
{
  UIBasePanel::onClose();
  TellOpener();
}

void SpeedUpWindowUI::TellOpener()
{
  if (!shown_) return;
  const int left = Left(), price = Price();
  const auto closed = std::exchange(shown_, nullptr);
  if (closed->maskClickCallback) closed->maskClickCallback(closed->openedFS, left, closed->speedUpId, price);
}
