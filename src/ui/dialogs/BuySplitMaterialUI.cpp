/*
 * Fills a window from five positional arguments (title, materials, seconds, callback, purpose).
 * Refresh draws the rows and is also handed to them as their purchase callback, so buying
 * something leads back to it and the confirm button is judged anew. Confirming closes the window
 * and then runs the callback.
 */
#include "ui/dialogs/BuySplitMaterialUI.h"

#include "config/TextOf.h"
#include "core/time/TimeStringFormat.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(BuySplitMaterialUI, UIBasePanel, m_LBTitle, m_LBConfirm, m_LBPurpose, m_GridItems,
        m_GridItemsTemplate, m_BtnConfirm, OnConfirm)

void BuySplitMaterialUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*m_BtnConfirm);
  // Callers may leave out the last arguments: a missing one counts as an empty Value.
  const auto argument = [&](size_t i) { return i < args.size() ? args[i] : Value(); };
  const auto list = argument(1).As<std::shared_ptr<EntityList>>();
  materials_ = list ? *list : EntityList();
  confirmed_ = argument(3).As<Delegate<void()>>();
  const int seconds = argument(2).As<int>();
  m_LBTitle->SetText(argument(0).ToText());
  m_LBPurpose->SetText(argument(4).ToText());
  std::string caption = TextOf("common_button_build");
  if (seconds > 0)
    caption = TextOf("common_button_time", {caption, TimeStringFormat::FormatCDTime2(seconds)});
  m_LBConfirm->SetText(caption);
  Refresh(nullptr);
}

void BuySplitMaterialUI::Refresh(Object*)
{
  MaterialRows::Fill(m_GridItems, m_GridItemsTemplate, materials_, {this, &BuySplitMaterialUI::Refresh});
  GameObjectExtends::SetUsable(m_BtnConfirm,
                               MaterialRows::AreAllThere(materials_) ? "" : "common_hint_missing");
}

void BuySplitMaterialUI::OnConfirm(Object*)
{
  // Taking the callback out first means that a second click finds none. It runs last, so if it
  // opens this window again, the new one isn't closed.
  const auto callback = std::exchange(confirmed_, {});
  KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::BuySplitMaterialUI);
  if (callback) callback();
}
