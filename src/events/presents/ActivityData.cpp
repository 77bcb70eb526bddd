/*
 * Tells whether a daily present is waiting, and packs a tab's content into one Value and back.
 */
#include "events/presents/ActivityData.h"

#include <algorithm>

#include "core/basics/DataCopy.h"

bool ActivitySignInData::isWaiting() const
{
  return std::ranges::any_of(days, [](const auto& day) { return day->isWaiting(); });
}

Value ActivityData::Data() const
{
  // The first member that is set wins. Otherwise the payment pair is returned, even if both parts
  // are empty.
  if (signIn) return signIn;
  if (notice) return notice;
  return Args{recharge.record, recharge.config};
}

void ActivityData::SetData(const Value& data)
{
  const auto parts = data.As<Args>();
  signIn = data.As<std::shared_ptr<ActivitySignInData>>();
  notice = data.As<std::shared_ptr<Vo::GmSaveNotice>>();
  // A table is written as JSON and read back as a record, but only for notices.
  if (!notice && Type == ActivityType::Notice)  // it may be a table
    notice = DataCopy::CopyDataStructure<Vo::GmSaveNotice>(RecordJson::Write(data));
  // The order must match the list made in Data: record first, then config.
  recharge = {Arg<std::shared_ptr<Vo::ActivityVoLP>>(parts, 0),
              Arg<const Vd_game_event_rechargeConfig*>(parts, 1)};
}

std::string ActivityData::IconPath() const
{
  switch (Type) {
    case ActivityType::Signin:
      return "activity_icon2";
    case ActivityType::Notice:
      return "activity_icon1";
    case ActivityType::Activity:
      return "activity_icon3";
    case ActivityType::RechargeRewards:
      return "activity_qian";
  }
  return "activity_icon";
}
