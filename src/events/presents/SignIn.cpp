#include "events/presents/SignIn.h"

#include "config/TextOf.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"

REFLECT(SignIn, ActivityBase, Describe, DayGridList)

void SignIn::UpdateData(const ActivityDataPtr& data)
{
  ActivityBase::UpdateData(data);
  if (!data || !data->signIn) return;
  Describe->SetText(TextOf("activity_totalsignin", {data->signIn->totalSignedDays}));
  const auto& days = data->signIn->days;
  DayGridList->SetDatas(Args(days.begin(), days.end()));
}
