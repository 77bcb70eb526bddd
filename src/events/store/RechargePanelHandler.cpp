/*
 * Opens the store when a script event asks for it, and tells an open purchase's outcome to the
 * store window by calling one of its methods by name.
 */
#include "events/store/RechargePanelHandler.h"

#include "core/news/SessionParts.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"

REGISTER SessionParts::Handler(HandlerPlace::Recharge,
                               [] { return std::make_unique<RechargePanelHandler>(); });

using KelEngine::UI::UIModule;

RechargePanelHandler::RechargePanelHandler()
{
  On(RechargePanelEvent::OpenRechargePanel, &RechargePanelHandler::OpenStore);
}

void RechargePanelHandler::OpenStore(const Args& args)
{
  // ShowResult in RechargeProxy.cpp looks for this Cover mode. It then closes the store itself and
  // shows the result in Cover mode too.
  UIModule::Instance()->GetWindow(WindowName::RechargePanel)->SetPanelMode(PanelMode::Cover)->Open(args);
}

void RechargePanelHandler::Refresh()
{
  UIModule::Instance()->CallInterface(WindowName::RechargePanel, "RefreshBuyCurrencyCallBack");
}
