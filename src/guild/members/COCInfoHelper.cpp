/*
 * Turns the config tables into answers about guild levels, limits, sprites and permissions. `Init`
 * copies the level rows and builds the permission table, and has to run before levels or
 * permissions are asked for; sprites and member limits are looked up at each call. Permission
 * checks take the player's own right from `COCHelper`, so their answers change with the player's
 * guild and rank.
 */
#include "guild/members/COCInfoHelper.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "guild/members/COCHelper.h"
#include "items/goods/ID.h"
#include "platform/base/Text.h"

namespace {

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
  // May be null; the getters that read it then fall back to fixed values.
  m_GameConfig = ConfigManager::Find<Vd_gameConfig>();
  __InitCOCLevel();
  __InitMemberOPConvert();
}

void COCInfoHelper::__InitCOCLevel()
{
  const auto rows = ConfigManager::FindTable<Vd_coc_levelConfig>();
  m_ListCOCLevel.assign(rows.begin(), rows.end());
  if (!m_ListCOCLevel.empty())
    m_ListCOCLevel.pop_back();  // the last row only tells where the last level ends
  // Sorting has to wait until the row above is removed, since that row is last in the order of the
  // table, whatever its level. The searches below rely on ascending levels.
  std::ranges::stable_sort(m_ListCOCLevel, {}, &Vd_coc_levelConfig::level);
  // A table that doesn't start at level 1 gets a row for it, so that a new guild without
  // experience has a level.
  if (!m_ListCOCLevel.empty() && m_ListCOCLevel.front().level != 1)
    m_ListCOCLevel.insert(m_ListCOCLevel.begin(), {1, 0, 0});
}

int COCInfoHelper::cocNameLengthLimit() const
{
  return m_GameConfig ? m_GameConfig->cocNameBit : 15;
}

int COCInfoHelper::defaultCreateCOCGold() const
{
  return m_GameConfig ? m_GameConfig->cocCreateGold : 5000;
}

int COCInfoHelper::presidentAssignmentTime() const
{
  constexpr int tenDays = 864000;
  return m_GameConfig ? m_GameConfig->cocPresidentAssignmentTime : tenDays;
}

int COCInfoHelper::CheckCOCName(const std::string& cocName) const
{
  if (cocName.empty()) return 2;
  // The comparison gives 1 or 0. Length is counted in UTF-16 units, so a character outside the
  // basic plane, such as most emoji, counts as two. With a limit of 15, 15 units pass and 16
  // don't. A negative limit is raised to 0, because the cast would make it huge and let any name
  // pass.
  return Text::Utf16Length(cocName) > static_cast<size_t>(std::max(cocNameLengthLimit(), 0));
}

int COCInfoHelper::maxCOCLevel() const
{
  return m_ListCOCLevel.empty() ? -1 : m_ListCOCLevel.back().level;
}

int COCInfoHelper::GetCOCLevel(int cocExp) const
{
  // Searches from the highest level down and takes the first one whose threshold is reached. With
  // thresholds 0, 100 and 300, 250 gives level 2 and 300 gives level 3. The result is -1 if no
  // levels are loaded or none is reached.
  const auto reached = std::find_if(m_ListCOCLevel.rbegin(), m_ListCOCLevel.rend(),
                                    [&](const Vd_coc_levelConfig& row) { return row.exp <= cocExp; });
  return reached == m_ListCOCLevel.rend() ? -1 : reached->level;
}

int COCInfoHelper::GetCOCLevelReachExp(int cocLevel) const
{
  if (cocLevel <= 1) return 0;
  const auto row = std::ranges::find(m_ListCOCLevel, cocLevel, &Vd_coc_levelConfig::level);
  // A level missing from the list also gives 0, which looks like a threshold already reached.
  // Callers that loop over levels must stop at `maxCOCLevel`, as `COCInfo::AddExp` does.
  return row == m_ListCOCLevel.end() ? 0 : row->exp;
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

void COCInfoHelper::__InitMemberOPConvert()
{
  using enum COCMemberRight;
  using enum COCMemberOP;
  struct Allowed {
    COCMemberRight mine, theirs;
    std::vector<COCMemberOP> operations;
  };
  // Only allowed operations are listed; a pair or operation that isn't here is denied by
  // `DoMemberOPConvert`. A deputy may remove a plain member, for example, but not another deputy.
  // No row starts with `None`, so a player without a right in a guild can do nothing.
  const std::vector<Allowed> table{{Chairman, None, {Confirm, Refuse}},
                                   {Chairman, ViceChairman, {Visit, Set_Chairman, Set_Member, Remove}},
                                   {Chairman, Member, {Visit, Set_Chairman, Set_ViceChairman, Remove}},
                                   {ViceChairman, None, {Confirm, Refuse}},
                                   {ViceChairman, Chairman, {Visit}},
                                   {ViceChairman, ViceChairman, {Visit}},
                                   {ViceChairman, Member, {Visit, Remove}},
                                   {Member, Chairman, {Visit}},
                                   {Member, ViceChairman, {Visit}},
                                   {Member, Member, {Visit}}};
  m_MemberOPConvert.clear();
  for (const auto& [mine, theirs, operations] : table) {
    for (const COCMemberOP op : operations) __AddMemberOPConvert(mine, theirs, op, COCNetStatus::Success);
  }
}

void COCInfoHelper::__AddMemberOPConvert(COCMemberRight opMemberRight, COCMemberRight dstMemberRight,
                                         COCMemberOP op, COCNetStatus retCode)
{
  m_MemberOPConvert[opMemberRight][dstMemberRight][op] = retCode;
}

COCNetStatus COCInfoHelper::DoMemberOPConvert(COCMemberRight dstMemberRight, COCMemberOP op) const
{
  // Uses `find` at each step, because `operator[]` would add empty entries and can't be used in a
  // const method.
  const auto mine = m_MemberOPConvert.find(COCHelper::Instance()->myCOCMemberRight());
  if (mine == m_MemberOPConvert.end()) return COCNetStatus::OPPermissionDenied;
  const auto those = mine->second.find(dstMemberRight);
  if (those == mine->second.end()) return COCNetStatus::OPPermissionDenied;
  const auto answer = those->second.find(op);
  return answer == those->second.end() ? COCNetStatus::OPPermissionDenied : answer->second;
}

std::vector<COCMemberOP> COCInfoHelper::GetMemberOPList(COCMemberRight dstMemberRight) const
{
  using enum COCMemberOP;
  std::vector<COCMemberOP> offered;
  // This order is the order of the result. A deputy looking at a plain member gets `Visit` and
  // `Remove`. `Confirm` and `Refuse` aren't tried, so for somebody who asks to join the list is
  // empty.
  for (const COCMemberOP op : {Visit, Set_Chairman, Set_ViceChairman, Set_Member, Remove}) {
    if (DoMemberOPConvert(dstMemberRight, op) == COCNetStatus::Success) offered.push_back(op);
  }
  return offered;
}
