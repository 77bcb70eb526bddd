/*
 * Opens one of two windows in answer to an event and hands it the event's arguments unchanged.
 */
#include "ui/BuyMaterialHandler.h"

#include "core/SessionParts.h"
#include "engine/UIModule.h"
#include "engine/WindowName.h"

static const SessionParts::Handler joins(HandlerPlace::BuyMaterial,
                                         [] { return std::make_unique<BuyMaterialHandler>(); });

void BuyMaterialHandler::handler(const std::string& eventType, const Args& param)
{
  // Any name but this one opens the purchase panel.
  const bool isStep = eventType == BuyMaterialEvent::OpenBuySplitMaterialUI;
  KelEngine::UI::UIModule::Instance()
      ->GetWindow(isStep ? WindowName::BuySplitMaterialUI : WindowName::BuyMaterialPanel)
      ->Open(param);
}
