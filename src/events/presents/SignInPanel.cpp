/*
 * Shows the entries as tabs, with the title and view of the selected one. OnOpen and the calls by
 * name both go through SwitchTab, which stores the selection before the tabs, title and view are
 * drawn from it.
 */
#include "events/presents/SignInPanel.h"

#include "config/TextOf.h"
#include "platform/base/Reflection.h"

REFLECT(SignInPanel, UIBasePanel, Icons, Title, Views, (SwitchTab, &SignInPanel::SwitchTab),
        (UpdatePanel, &SignInPanel::UpdatePanel))

void SignInPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const auto entries = Arg<std::vector<ActivityDataPtr>>(args, 0);
  Icons->SetDatas(Args(entries.begin(), entries.end()), true);
  const auto first = Arg<ActivityDataPtr>(args, 1);
  SwitchTab(first ? Args{first} : entries.empty() ? Args() : Args{entries.front()});
}

void SignInPanel::SwitchTab(const Args& args)
{
  m_select = Arg<ActivityDataPtr>(args, 0);
  UpdateTabButton();
  Title->SetText(m_select ? TextOf(m_select->Title) : "");
  ShowView();
}

void SignInPanel::UpdatePanel(const Args&)
{
  if (!m_select) return;
  ShowView();
  UpdateTabButton();
}

void SignInPanel::UpdateTabButton()
{
  Icons->UpdateAttribute({m_select});
}

void SignInPanel::ShowView()
{
  for (const auto& view : Views) {
    // Views are found by the name of their object, which must equal the entry's PanelName. With no
    // selection all are hidden.
    const bool isShown = m_select && view->object()->name == m_select->PanelName;
    view->object()->SetActive(isShown);
    if (!isShown) continue;
    // Set before UpdateData, so the view can already reach its window there.
    view->basePanel = this;
    view->UpdateData(m_select);
  }
}
