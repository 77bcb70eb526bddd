#include "events/presents/ActivityData.h"

#include <algorithm>

bool ActivitySignInData::isWaiting() const
{
  return std::ranges::any_of(days, [](const auto& day) { return day->isWaiting(); });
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
