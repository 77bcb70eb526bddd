/*
 * Shows a text with one button, opened by an event. The handler registered here receives the
 * event, sets the panel mode if one is given and opens the window with the text, which OnOpen
 * writes into the content. InitPanel finds the parts by their paths, so these must match the
 * layout.
 */
#include "ui/dialogs/ConfirmPanel.h"

#include "config/TextOf.h"
#include "core/news/SessionParts.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Reflection.h"
#include "ui/parts/CustomButton.h"
#include "ui/parts/Utility.h"

REFLECT(ConfirmPanel, UIBasePanel, OkBtnClick)

namespace {

REGISTER SessionParts::Handler(HandlerPlace::Confirm, [] { return std::make_unique<ConfirmHandler>(); });

}  // namespace

void ConfirmPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  OkBtn = object()->Find("CenterAnchor/OkBtn");
  Title = object()->Find("CenterAnchor/Title");
  Content = object()->Find("CenterAnchor/Content");
  OkBtn->Get<CustomButton>()->SetBtnName(TextOf("common_button_ok"));
  Utility::SetText(OkBtn, "Text", TextOf("common_button_ok"));  // what the button of an older release shows
  Title->SetActive(false);
}

void ConfirmPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // Without arguments the content keeps the text it had.
  if (!args.empty()) Utility::SetText(Content, "Text", args[0].ToText());
}

void ConfirmPanel::OkBtnClick(Object*)
{
  KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::ConfirmPanel);
}

void ConfirmHandler::handler(const std::string& eventType, const Args& param)
{
  if (eventType != ConfirmEvent::OpenConfirmPanel) return;
  const std::string text = param.empty() ? "empty hint" : param[0].ToText();
  const auto window = KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::ConfirmPanel);
  // The mode is set before the window opens. Without a second argument the window keeps the mode
  // it has.
  if (param.size() > 1) window->SetPanelMode(Arg<PanelMode>(param, 1));
  window->Open({text});
}
