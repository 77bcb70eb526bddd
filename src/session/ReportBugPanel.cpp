/*
 * Builds a list of four help steps once, by cloning a hidden template row, and makes the addresses
 * in their texts clickable. The rows are laid out when they are built, and the list again one
 * frame after each opening. Closing the panel by any button goes through Close and so returns to
 * the login.
 */
#include "session/ReportBugPanel.h"

#include "config/TextOf.h"
#include "core/time/Defer.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "platform/input/Input.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"

REFLECT(ReportBugPanel, UIBasePanel, btnClose, content, tplItem, ReportBug)

namespace {

void LayOut(const Ref<Object>& object)
{
  if (const auto layout = object->Get<GridLayout>()) layout->Reposition();
}

}  // namespace

void ReportBugPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  // The template stays hidden, so each clone must be switched on after it is filled.
  tplItem->SetActive(false);
  btnClose->object()->SetActive(false);
  for (int number = 1; number <= 4; number++) AddStep(number);
  LayOut(content);
}

void ReportBugPanel::AddStep(int number)
{
  const Ref<Object> row = tplItem->Clone(content);
  const auto step = row->Find("step")->Get<Label>(), detail = row->Find("detail")->Get<Label>();
  step->SetText(TextOf(Format("Login_error_step{0}", {number})));
  const std::string text = TextOf(Format("Login_error_des{0}", {number}));
  const std::string linked = WithLinks(text);
  // A changed text means that at least one address was found, and only such a label gets a click
  // handler.
  if (linked != text) SetClickOpenURL(detail);
  detail->SetText(linked);
  for (const auto& label : {step, detail}) Ui::AddWidgetCollider(*label->object());
  // The separator stands above a step, so the first row goes without one.
  row->Find("separator")->SetActive(number > 1);
  row->SetActive(true);
  LayOut(row);
}

std::string ReportBugPanel::WithLinks(const std::string& text)
{
  std::string linked;
  size_t at = 0;
  for (size_t begin; (begin = text.find("http", at)) != std::string::npos;) {
    // A link ends before the line break, or at the end of the text when there is none. With "http"
    // at 4 and a break at 20, it covers 4 to 19, and the break is copied with the text that
    // follows. The search goes on at 20, so a second address on the same line becomes part of the
    // first link.
    const size_t end = std::min(text.find('\n', begin), text.size());
    linked += text.substr(at, begin - at);
    linked += Format("[url={0}][u][0000ff]{0}[-][/u][/url]", {text.substr(begin, end - begin)});
    at = end;
  }
  return linked + text.substr(at);
}

void ReportBugPanel::SetClickOpenURL(const Ref<Label>& label)
{
  EventListener::Get(*label->object())->onClick += Delegate<void(Object*)>(label.get(), [label](Object*) {
    const Vec2 point = Input::AveragePosition();
    // The tap is turned from screen to world coordinates to find the link beneath it. A tap beside
    // the links gives an empty address and opens nothing.
    const std::string address = label->UrlAt(Ui::camera()->ScreenToWorld({point.x, point.y, 0}));
    if (!address.empty()) Application::OpenUrl(address);
  });
}

void ReportBugPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // The sizes of the labels are only known in the next frame.
  Defer::Frames(1, {this, [this] { LayOut(content); }});
  const auto panel = object()->Get<Panel>(), scroll = content->GetInParents<Panel>();
  // Puts the scrolling list one level above its window, for example at 6 when the window is at 5.
  // Nothing changes when both are the same panel.
  if (panel && scroll && scroll != panel) scroll->depth = panel->depth + 1;
}

void ReportBugPanel::Close(Object* obj)
{
  UIBasePanel::Close(obj);
  Reconnect();
}

void ReportBugPanel::Reconnect()
{
  DataManager::Instance()->ReturnBackToLogin("", "", false);
}
