/*
 * Shows one question at a time and hands the chosen number to the function that waits for it. Ask
 * stores that function, and both the buttons and Decline end in Choose, which closes the screen
 * and notes the time.
 */
#include "sdk/KitScreen.h"

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/outside/Outside.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"

REFLECT(KitScreen, Component, questions, Choose)

void KitScreen::Ask(const std::string& question, Answer answer)
{
  const auto screen = Scene::FindComponent<KitScreen>();
  // Answered later, so the caller gets its answer after Ask has returned, as with a real screen.
  if (!screen) return Outside::Later(0, [answer] { answer(1); });
  screen->Choose(0);  // answers an older question with "no"
  screen->answer_ = std::move(answer);
  for (Object* const shown : screen->questions->children()) shown->SetActive(shown->name == question);
  if (const auto panel = screen->object()->Get<Panel>()) panel->depth = Ui::NextDepth();
  screen->object()->SetActive(true);
  Ui::ShowsNew(*screen->object());
}

bool KitScreen::Decline()
{
  const auto screen = Scene::FindComponent<KitScreen>();
  if (!screen || !screen->answer_) return false;
  screen->Choose(0);
  return true;
}

double KitScreen::SecondsSinceAnswer()
{
  const auto screen = Scene::FindComponent<KitScreen>();
  // Equals what a screen gives before its first answer, because answered_ starts at 0.
  if (!screen) return Clock::realTime;
  return screen->answer_ ? 0 : Clock::realTime - screen->answered_;
}

void KitScreen::Choose(int choice)
{
  object()->SetActive(false);
  answered_ = Clock::realTime;
  // answer_ is emptied before the call, and the screen is hidden earlier still, so the answer may
  // itself ask a new question without that one being lost or closed.
  if (const Answer answer = std::exchange(answer_, nullptr)) answer(choice);
}
