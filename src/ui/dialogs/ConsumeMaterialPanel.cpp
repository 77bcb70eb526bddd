/*
 * Puts a yes-or-no question about some items and gives one answer at most. At start-up the `ask`
 * hook of ConsumeMaterial is set to open this window with the items and both callbacks.
 * Confirming, closing and a newer question all end in Answer, which takes the question out, so
 * only the first of them counts.
 */
#include "ui/dialogs/ConsumeMaterialPanel.h"

#include "config/TextOf.h"
#include "core/time/Defer.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(ConsumeMaterialPanel, UIBasePanel, m_LBText, m_GridItems, m_GridItemsTemplate, OnConfirm, OnCancel)

namespace {

using KelEngine::UI::UIModule;

// The initializer runs for its effect, which is to set the hook. The value only gives it a place
// to run.
const bool joins = [] {
  ConsumeMaterial::ask = [](const std::vector<int>& itemIds, const ConsumeMaterial::ConsumeCallBack& yes,
                            const ConsumeMaterial::ConsumeCallBack& no) {
    const ConsumeMaterialPanel::Question question{itemIds, yes, no};
    UIModule::Instance()
        ->GetWindow(WindowName::ConsumeMaterialPanel)
        ->Open({std::make_shared<ConsumeMaterialPanel::Question>(question)});
  };
  return true;
}();

}  // namespace

void ConsumeMaterialPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*object());
  Answer(false);  // answer an earlier question, as this one replaces it
  question_ = Arg<std::shared_ptr<Question>>(args, 0);
  if (!question_) return;
  std::string names;
  // Joins the names step by step: for A, B and C, `names` is first A, then the text for A and B,
  // then the text for that and C.
  for (const int id : question_->itemIds) {
    const std::string name = ID::ItemName(id);
    names = names.empty() ? name : TextOf("list_more", {names, name});
  }
  m_LBText->SetText(TextOf("common_hint_flowerLast", {names}));
  const auto cells = Utility::ResizeByTemplate(m_GridItems, m_GridItemsTemplate,
                                               static_cast<int>(question_->itemIds.size()));
  for (size_t i = 0; i < cells.size() && i < question_->itemIds.size(); i++) {
    const int id = question_->itemIds[i];
    GameObjectExtends::RefreshItemIconUI(cells[i], id, ItemProxy::Instance()->GetItemCount(id));
  }
}

void ConsumeMaterialPanel::OnConfirm(Object*)
{
  // This must come before closing, as onClose answers "no" and the first answer wins.
  Answer(true);
  UIModule::Instance()->CloseWindow(WindowName::ConsumeMaterialPanel);
}

void ConsumeMaterialPanel::OnCancel(Object*)
{
  // No answer is needed here, since onClose gives the "no".
  UIModule::Instance()->CloseWindow(WindowName::ConsumeMaterialPanel);
}

void ConsumeMaterialPanel::onClose()
{
  UIBasePanel::onClose();
  Answer(false);
}

// Calls the callback after the window has closed.
void ConsumeMaterialPanel::Answer(bool isYes)
{
  // The field is emptied before anything else, so a later call finds no question and does nothing.
  const auto asked = std::exchange(question_, nullptr);
  if (asked) Defer::Frames(1, isYes ? asked->successCall : asked->failCall);
}
