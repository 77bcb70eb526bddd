#pragma once

#include <map>
#include <string>
#include <vector>

#include "config/data/constants.h"
#include "config/data/orders.h"
#include "core/basics/Singleton.h"
#include "guild/members/COCNetStatus.h"
#include "items/town/COCTypes.h"

// The rules of guilds, from the tables: levels, numbers of members, signs and colours, and which members can
// do what.
class COCInfoHelper : public SingletonSimple<COCInfoHelper> {
 public:
  void Init();  // called for each town; before that no level is known

  int cocNameLengthLimit() const;
  int defaultCreateCOCGold() const;
  int presidentAssignmentTime() const;                 // in seconds
  int CheckCOCName(const std::string& cocName) const;  // 0: good; 1: too long; 2: empty

  int maxCOCLevel() const;
  int GetCOCLevel(int cocExp) const;
  int GetCOCLevelReachExp(int cocLevel) const;
  int GetCOCMemberUpperLimit(int cocLevel) const;

  // Names of sprites for the numbers that a guild stores. For an unknown number it is the number itself, or
  // "".
  std::string GetLogoResource(int logo) const;
  std::string GetCountryResource(int country) const;
  std::string GetCOCCountryLogoResId(int index) const;
  std::string GetCOCCountryResId(int index) const;
  std::vector<int> GetAllLogo() const;
  std::vector<int> GetAllCountry() const;

  // Whether the player can do this with a member who has this right: `Success` or `OPPermissionDenied`.
  COCNetStatus DoMemberOPConvert(COCMemberRight dstMemberRight, COCMemberOP op) const;
  std::vector<COCMemberOP> GetMemberOPList(COCMemberRight dstMemberRight) const;  // for a member's menu

 private:
  void __InitCOCLevel();
  void __InitMemberOPConvert();
  void __AddMemberOPConvert(COCMemberRight opMemberRight, COCMemberRight dstMemberRight, COCMemberOP op,
                            COCNetStatus retCode);

  const Vd_gameConfig* m_GameConfig = nullptr;
  std::vector<Vd_coc_levelConfig> m_ListCOCLevel;  // the lowest level first
  // What a player can do with another one. The first key is the player's own right, the second that of the
  // other player. `None` means somebody who asks to join.
  std::map<COCMemberRight, std::map<COCMemberRight, std::map<COCMemberOP, COCNetStatus>>> m_MemberOPConvert;
};
