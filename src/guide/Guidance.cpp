#include "guide/Guidance.h"

#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "guide/AnimationGuidance.h"
#include "guide/DialogGuidance.h"
#include "guide/NarrateGuidance.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"

REFLECT(Guidance, UIBasePanel, DGuidance, AGuidance, NGuidance, bg)

using KelEngine::KEngineExtensions;
using KelEngine::UI::UIModule;

// When the window has the mask of all windows, its own one would make the town too dark.
void Guidance::SetOpenPanelParam(const PanelParamPtr& param)
{
  UIBasePanel::SetOpenPanelParam(param);
  if (param) bg->Get<Sprite>()->SetEnabled(!param->bNeedUIMask);
}

void Guidance::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  constexpr int aboveOthers = 100;
  const auto panel = object()->Get<Panel>();
  if (panel) panel->depth = aboveOthers;
  shown_ = Arg<Row>(args, 1);
  if (!shown_) return;
  gt = Arg<GuideType>(args, 0);
  isRepeat_ = args.size() == 3 && Arg<bool>(args, 2);
  for (const auto& part : {DGuidance->object(), AGuidance->object(), NGuidance->object()})
    part->SetActive(false);
  bg->SetActive(gt != GuideType::Narrate);
  if (gt == GuideType::Dialog) {
    DGuidance->object()->SetActive(true);
    DGuidance->Detonate(shown_);
  } else if (gt == GuideType::PopupAnim) {
    AGuidance->object()->SetActive(true);
    AGuidance->Detonate(shown_, bg, isRepeat_);
  } else if (gt == GuideType::Narrate) {
    NGuidance->object()->SetActive(true);
    NGuidance->Detonate(shown_);
  }
}

// Another window may close this one. Then the step must end too, or the guide would stop for ever. It doesn't
// end if the guide itself went on, or if the player left the town.
void Guidance::onClose()
{
  UIBasePanel::onClose();
  const Row left = std::exchange(shown_, nullptr);
  if (!left || isRepeat_) return;
  Defer::Frames(1, {TownStay::Now(), [left] {
                      const bool isLeft = BeginnerGuidance::Instance()->CurrentGuide() == left &&
                                          !UIModule::Instance()->IsOpen(WindowName::Guidance);
                      if (isLeft) EndStep(left);
                    }});
}

void Guidance::EndStep(const Row& guide)
{
  const auto window = UIModule::Instance()->GetUIBase(WindowName::Guidance);
  const auto panel = window ? window->object()->Get<Guidance>() : Ref<Guidance>();
  const bool isRepeat = panel && panel->isRepeat_;
  if (panel) panel->shown_ = nullptr;
  UIModule::Instance()->CloseWindow(WindowName::Guidance);
  if (isRepeat) return;
  BeginnerGuidance* const guidance = BeginnerGuidance::Instance();
  guidance->ResetGTip();
  guidance->TellServer(guide->guideGroup, guide->step);
  const Row current = guidance->CurrentGuide();
  BeginnerGuidance::ShowMainUI();
  if (guidance->CurrentGuide() != current) return;  // the main screen has already started the next step
  if (const Row next = guidance->GetNextStep(guide)) {
    guidance->ShowGuide(next);
  } else {
    guidance->TakeATry(false);
  }
}
