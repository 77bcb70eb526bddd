/*
 * Registers a handler that opens one window for each of two events and hands the event's arguments
 * on to it.
 */
#include "ui/dialogs/BuyMaterialHandler.h"

#include "core/news/SessionParts.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"

REGISTER SessionParts::Handler(HandlerPlace::BuyMaterial,
                               [] { return std::make_unique<BuyMaterialHandler>(); });

BuyMaterialHandler::BuyMaterialHandler()
{
  // The window is looked up when the event comes, not when the handler is made.
  const auto open = [this](const std::string& event, const char* window) {
    On(event,
       [window](const Args& args) { KelEngine::UI::UIModule::Instance()->GetWindow(window)->Open(args); });
  };
  open(BuyMaterialEvent::OpenBuyMaterialPanel, WindowName::BuyMaterialPanel);
  open(BuyMaterialEvent::OpenBuySplitMaterialUI, WindowName::BuySplitMaterialUI);
}
