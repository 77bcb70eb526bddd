#pragma once

#include <string>
#include <vector>

#include "config/data/constants.h"
#include "config/data/orders.h"
#include "core/Singleton.h"
#include "guild/COCNetStatus.h"
#include "items/COCTypes.h"

// The rules of guilds, as the tables have them: levels, room for members, signs and colours to choose, and
// who may do what with whom.
class COCInfoHelper : public SingletonSimple<COCInfoHelper> {
 public:
  void Init();  // with each town; until then no level is known

  int cocNameLengthLimit() const;
  int defaultCreateCOCGold() const;
  int presidentAssignmentTime() const;                 // in seconds
  int CheckCOCName(const std::string& cocName) const;  // 0 when it is good, 1 too long, 2 none

  int maxCOCLevel() const;
  int GetCOCLevel(int cocExp) const;
  int GetCOCLevelReachExp(int cocLevel) const;
  int GetCOCMemberUpperLimit(int cocLevel) const;

  // Sprites by the numbers that a guild keeps. An unknown number is its own name, or "".
  std::string GetLogoResource(int logo) const;
  std::string GetCountryResource(int country) const;
  std::string GetCOCCountryLogoResId(int index) const;
  std::string GetCOCCountryResId(int index) const;
  std::vector<int> GetAllLogo() const;
  std::vector<int> GetAllCountry() const;

  // Whether the player may do this with somebody of that right: `Success` or `OPPermissionDenied`.
  COCNetStatus DoMemberOPConvert(COCMemberRight dstMemberRight, COCMemberOP op) const;
  std::vector<COCMemberOP> GetMemberOPList(COCMemberRight dstMemberRight) const;  // for the menu of a member

 private:
  const Vd_gameConfig* gameConfig = nullptr;
  std::vector<Vd_coc_levelConfig> levels;  // from the lowest
};
