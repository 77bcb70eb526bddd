/*
 * Puts the sign-in part of an entry on the screen, with the total as text and the days as grid
 * cells.
 */
#include "events/presents/SignIn.h"

#include "config/TextOf.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"

REFLECT(SignIn, ActivityBase, Describe, DayGridList)

void SignIn::UpdateData(const ActivityDataPtr& data)
{
  ActivityBase::UpdateData(data);
  aData = data ? data->signIn : nullptr;
  // Without sign-in data the old content stays.
  if (!aData) return;
  Describe->SetText(TextOf("activity_totalsignin", {aData->totalSignedDays}));
  const auto& days = aData->days;
  DayGridList->SetDatas(Args(days.begin(), days.end()));
}
