/*
 * Gives one press of the back key to the first layer that takes it. The helpers return true when
 * they have used up the press or when something must stay, and Update then stops. So the order of
 * its checks is the order of priority.
 */
#include "hud/BackKey.h"

#include <algorithm>

#include "catalogue/UnpaidThing.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guide/AnimationGuidance.h"
#include "guide/GuidanceTip.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Movie.h"
#include "platform/widgets/Ui.h"
#include "sdk/KitScreen.h"
#include "ui/drag/UIDragDropRoot.h"
#include "ui/tips/UITipHelper.h"

REFLECT(BackKey, Component)

namespace {

// June's demonstrations can be closed, but her other lessons must stay.
bool EndDemonstration()
{
  const auto shown = Scene::FindComponent<AnimationGuidance>();
  const auto button = shown ? shown->SkipBtn->object() : Ref<Object>();
  if (!button || !button->activeInScene()) return false;
  // Clicks the visible skip button, so that leaving by key runs the same code as a tap.
  Ui::Click(button);
  return true;
}

// Being in a lesson uses up the press without closing anything. A tip counts only while its mask
// is visible.
bool IsInLesson()
{
  if (KelEngine::UI::UIModule::Instance()->IsOpen(WindowName::Guidance)) return true;
  const auto tips = Ui::root()->GetInChildren<GuidanceTip>(false);
  return std::ranges::any_of(tips, [](const auto& tip) { return tip->Mask->object()->activeInScene(); });
}

// Returns whether there was one.
bool CloseTips()
{
  UITipHelper* const helper = UITipHelper::Instance();
  const std::vector<Object*> tips = helper->Root()->children();
  // Must be read before the loop hides them.
  const bool isAnyOpen = std::ranges::any_of(tips, &Object::activeSelf);
  for (Object* tip : tips) tip->SetActive(false);
  helper->HideAllTips();
  return isAnyOpen;
}

}  // namespace

// Asks from front to back. If something must stay, nothing behind it is closed either.
void BackKey::Update()
{
  if (!Input::KeyDown("Escape") && !Input::KeyDown("AC Back")) return;
  if (KitScreen::Decline()) return;
  if (const auto film = Scene::FindComponent<Movie>()) return film->object()->Destroy();
  if (GlobalBubble::I && GlobalBubble::I->GoBack()) return;
  // EndDemonstration is asked before IsInLesson, which could otherwise hold back the press.
  if (Kel::UIManager::Instance()->AreWindowsCovered() || EndDemonstration() || IsInLesson()) return;
  // Stops at the first that had something to end, so a press that ends a drag leaves the tips
  // open.
  if (UIDragDropRoot::EndDrags() || UnpaidThing::EndDrag() || CloseTips()) return;
  OpenPanelManager::Instance()->GoBack();
}
