/*
 * Hides an effect until its delay is over, destroys it at its end and then removes its entry from
 * EFX.
 */
#include "ui/motion/FXS.h"

#include "platform/base/Reflection.h"
#include "ui/motion/EFX.h"

REFLECT(FXS, Component)

void FXS::Go(const Ref<Object>& go, float randomDelay, float duration, const EFXDataPtr& data)
{
  mdata = data;
  // Both times count from now: with a delay of 1 and a duration of 3 it is seen for 2 seconds.
  if (duration > 0) CallLater(duration, {go.get(), [go] { go->Destroy(); }});
  if (randomDelay <= 0) return;
  // Must be set before hiding, or OnDisable would destroy the effect.
  isUnderDelayMode = true;
  go->SetActive(false);
  CallLater(randomDelay, {go.get(), [this, go] {
                            go->SetActive(true);
                            isUnderDelayMode = false;
                          }});
}

void FXS::OnDisable()
{
  if (!isUnderDelayMode) object()->Destroy();
}

void FXS::OnDestroy()
{
  if (!mdata) return;
  mdata->Clear();
  EFX::Instance()->Forget(mdata);
}
