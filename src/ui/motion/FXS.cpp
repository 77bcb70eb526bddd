#include "ui/motion/FXS.h"

#include "platform/base/Reflection.h"
#include "ui/motion/EFX.h"

REFLECT(FXS, Component)

void FXS::Go(float randomDelay, float duration, const EFXDataPtr& data)
{
  mdata = data;
  if (duration > 0) CallLater(duration, {this, [this] { object()->Destroy(); }});
  if (randomDelay <= 0) return;
  isUnderDelayMode = true;
  object()->SetActive(false);
  CallLater(randomDelay, {this, [this] {
                            object()->SetActive(true);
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
