#include "guild/members/COCInfoHelper.h"

#include <algorithm>
#include <map>

#include "config/ConfigManager.h"
#include "guild/members/COCHelper.h"
#include "items/goods/ID.h"
#include "platform/base/Text.h"

namespace {

// What a player can do with another one. The first key is the player's own right, the second that of the
// other player. `None` means somebody who asks to join.
const std::map<COCMemberRight, std::map<COCMemberRight, std::vector<COCMemberOP>>>& Allowed()
{
  using enum COCMemberRight;
  using enum COCMemberOP;
  static const std::map<COCMemberRight, std::map<COCMemberRight, std::vector<COCMemberOP>>> allowed{
      {Chairman,
       {{None, {Confirm, Refuse}},
        {ViceChairman, {Visit, Set_Chairman, Set_Member, Remove}},
        {Member, {Visit, Set_Chairman, Set_ViceChairman, Remove}}}},
      {ViceChairman,
       {{None, {Confirm, Refuse}}, {Chairman, {Visit}}, {ViceChairman, {Visit}}, {Member, {Visit, Remove}}}},
      {Member, {{Chairman, {Visit}}, {ViceChairman, {Visit}}, {Member, {Visit}}}}};
  return allowed;
}

template <class Row>
std::vector<int> AllNumbers()
{
  std::vector<int> numbers;
  for (const Row& row : ConfigManager::FindTable<Row>()) numbers.push_back(row.index);
  return numbers;
}

}  // namespace

void COCInfoHelper::Init()
{
  gameConfig_ = ConfigManager::Find<Vd_gameConfig>();
  const auto rows = ConfigManager::FindTable<Vd_coc_levelConfig>();
  levels_.assign(rows.begin(), rows.end());
  if (!levels_.empty()) levels_.pop_back();  // the last row only tells where the last level ends
  std::ranges::stable_sort(levels_, {}, &Vd_coc_levelConfig::level);
  if (!levels_.empty() && levels_.front().level != 1) levels_.insert(levels_.begin(), {1, 0, 0});
}

int COCInfoHelper::cocNameLengthLimit() const
{
  return gameConfig_ ? gameConfig_->cocNameBit : 15;
}

int COCInfoHelper::defaultCreateCOCGold() const
{
  return gameConfig_ ? gameConfig_->cocCreateGold : 5000;
}

int COCInfoHelper::presidentAssignmentTime() const
{
  constexpr int tenDays = 864000;
  return gameConfig_ ? gameConfig_->cocPresidentAssignmentTime : tenDays;
}

int COCInfoHelper::CheckCOCName(const std::string& cocName) const
{
  if (cocName.empty()) return 2;
  return Text::Utf16Length(cocName) > static_cast<size_t>(std::max(cocNameLengthLimit(), 0));
}

int COCInfoHelper::maxCOCLevel() const
{
  return levels_.empty() ? -1 : levels_.back().level;
}

int COCInfoHelper::GetCOCLevel(int cocExp) const
{
  const auto reached = std::find_if(levels_.rbegin(), levels_.rend(),
                                    [&](const Vd_coc_levelConfig& row) { return row.exp <= cocExp; });
  return reached == levels_.rend() ? -1 : reached->level;
}

int COCInfoHelper::GetCOCLevelReachExp(int cocLevel) const
{
  if (cocLevel <= 1) return 0;
  const auto row = std::ranges::find(levels_, cocLevel, &Vd_coc_levelConfig::level);
  return row == levels_.end() ? 0 : row->exp;
}

int COCInfoHelper::GetCOCMemberUpperLimit(int cocLevel) const
{
  const auto* row = ConfigManager::Find(&Vd_coc_memberConfig::level, cocLevel);
  return row ? row->memberLimit : 0;
}

std::string COCInfoHelper::GetLogoResource(int logo) const
{
  return ID::ToCOCLogoResource(logo);
}

std::string COCInfoHelper::GetCountryResource(int country) const
{
  return ID::ToCOCCountryResource(country);
}

std::string COCInfoHelper::GetCOCCountryLogoResId(int index) const
{
  const auto* row = ConfigManager::Find(&Vd_coc_logoConfig::index, index);
  return row ? row->logoId : "";
}

std::string COCInfoHelper::GetCOCCountryResId(int index) const
{
  const auto* row = ConfigManager::Find(&Vd_coc_countryConfig::index, index);
  return row ? row->countryId : "";
}

std::vector<int> COCInfoHelper::GetAllLogo() const
{
  return AllNumbers<Vd_coc_logoConfig>();
}

std::vector<int> COCInfoHelper::GetAllCountry() const
{
  return AllNumbers<Vd_coc_countryConfig>();
}

COCNetStatus COCInfoHelper::DoMemberOPConvert(COCMemberRight dstMemberRight, COCMemberOP op) const
{
  const auto mine = Allowed().find(COCHelper::Instance()->myCOCMemberRight());
  if (mine == Allowed().end()) return COCNetStatus::OPPermissionDenied;
  const auto those = mine->second.find(dstMemberRight);
  const bool isAllowed = those != mine->second.end() && std::ranges::count(those->second, op) > 0;
  return isAllowed ? COCNetStatus::Success : COCNetStatus::OPPermissionDenied;
}

std::vector<COCMemberOP> COCInfoHelper::GetMemberOPList(COCMemberRight dstMemberRight) const
{
  using enum COCMemberOP;
  std::vector<COCMemberOP> offered;
  for (const COCMemberOP op : {Visit, Set_Chairman, Set_ViceChairman, Set_Member, Remove}) {
    if (DoMemberOPConvert(dstMemberRight, op) == COCNetStatus::Success) offered.push_back(op);
  }
  return offered;
}
