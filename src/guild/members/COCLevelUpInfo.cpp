/*
 * Looks up the experience for a guild's level and the next one; at the highest level both are the
 * same.
 */
#include "guild/members/COCLevelUpInfo.h"

#include <algorithm>

#include "guild/members/COCInfoHelper.h"

void COCLevelUpInfo::Init(int cocLevel)
{
  const COCInfoHelper& rules = *COCInfoHelper::Instance();
  currLevel = cocLevel;
  currLevelReachExp = rules.GetCOCLevelReachExp(currLevel);
  nextLevel = std::min(rules.maxCOCLevel(), cocLevel + 1);
  nextLevelReachExp = rules.GetCOCLevelReachExp(nextLevel);
}
