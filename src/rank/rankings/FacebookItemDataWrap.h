#pragma once

#include "rank/rankings/RankItemDataWrap.h"

// A friend in the hall, with their level instead of a score.
class FacebookItemDataWrap : public RankItemDataWrap {
  REFLECTED
 protected:
  void UpdateUI(const Value& data) override;
};
