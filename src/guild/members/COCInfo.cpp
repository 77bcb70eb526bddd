/*
 * Keeps one guild's record in step with the data derived from it. `Init` takes the record first,
 * then the members, then the requests to join; later data enters the same object through
 * `CopyFrom`, `RefreshMember` or `__JoinMember`. Filling either list drops the requests of players
 * who are already members. Rights come from the ids in the record, and the member list is sorted
 * by them. The big order's texts and rewards come from a config row, its open conditions from the
 * record.
 */
#include "guild/members/COCInfo.h"

#include <algorithm>
#include <map>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/basics/DataCopy.h"
#include "guild/members/COCInfoHelper.h"
#include "items/goods/ID.h"
#include "platform/base/Text.h"

namespace {

// Some fields of the record contain a list as text. If it can't be read, the list is empty.
template <class T>
T ListIn(const std::string& text)
{
  try {
    if (const auto list = DataCopy::CopyDataStructure<T>(text)) return *list;
  } catch (const RecordJson::Error&) {
  }
  return {};
}

// Serves members and requests alike, since both have `userId()`. An unknown user gives null, which
// callers use as the test for "not in the list".
template <class List>
typename List::value_type FindUser(const List& list, int userId)
{
  const auto found = std::ranges::find_if(list, [&](const auto& user) { return user->userId() == userId; });
  return found == list.end() ? nullptr : *found;
}

}  // namespace

std::shared_ptr<COCInfo> COCInfo::Of(std::shared_ptr<Vo::Coc> coc,
                                     const MaybeList<Vo::CocMember>& cocMemberList,
                                     const List<Vo::CocRequested>& cocRequestedList)
{
  // The object needs a `shared_ptr` owner before `Init` runs: `InitMember` calls
  // `shared_from_this`, which throws without one.
  const auto made = std::make_shared<COCInfo>();
  made->Init(std::move(coc), cocMemberList, cocRequestedList);
  return made;
}

void COCInfo::Init(std::shared_ptr<Vo::Coc> coc, const MaybeList<Vo::CocMember>& cocMemberList,
                   const List<Vo::CocRequested>& cocRequestedList)
{
  // The order matters when the object is filled again. Requests are checked against the member
  // list, so with the old members still in place, a player who has left and asks to join again
  // would lose the request.
  InitCoc(std::move(coc));
  InitMember(cocMemberList);
  InitRequestedMember(cocRequestedList);
}

void COCInfo::InitCoc(std::shared_ptr<Vo::Coc> coc)
{
  m_Coc = std::move(coc);
  m_COCName = m_Coc ? ID::ParseUnicodeZhString(m_Coc->name) : "";
  m_COCOrderConfig =
      m_Coc ? ConfigManager::Find(&Vd_coc_orderConfig::cocOrderId, m_Coc->bigOrderId) : nullptr;
  // Parsed before any members are set, because `GetCOCMemeberRight` recognises deputies by this
  // list.
  m_ListViceChairmanUserId = ListIn<std::vector<int>>(m_Coc ? m_Coc->viceChairmanUserIdList : "");
  if (m_Coc) m_LevelUpInfo.Init(m_Coc->level);
  __InitBigOrderCondition();
}

void COCInfo::__InitBigOrderCondition()
{
  m_ListBigOrderCondition.clear();
  if (!m_Coc) return;
  // The text holds a list of maps from a request id to the count still needed. A map with the keys
  // 7 and 9 gives two conditions; a key that isn't a number is skipped. Conditions with nothing
  // left are kept too, and `leftNoCompleteConditionCount` passes over them.
  for (const Vo::IntMap& wanted : ListIn<std::vector<Vo::IntMap>>(m_Coc->bigOrderList)) {
    for (const auto& [key, leftCount] : wanted) {
      const auto requestId = Text::ToNumber<int>(key);
      if (!requestId) continue;
      m_ListBigOrderCondition.push_back(std::make_shared<COCBigOrderRequestInfo>());
      m_ListBigOrderCondition.back()->Init(*requestId, leftCount);
    }
  }
}

void COCInfo::InitMember(const MaybeList<Vo::CocMember>& cocMemberList)
{
  m_ListMember.clear();
  // Without a list the record's `memberCount` stays as it is, so `cocMemberCount` can still
  // answer. A list that is present but empty sets it to 0.
  if (!cocMemberList) return;
  for (const auto& member : *cocMemberList) {
    m_ListMember.push_back(std::make_shared<COCMemberInfo>());
    m_ListMember.back()->Init(member, shared_from_this());
  }
  Set(&Vo::Coc::memberCount, static_cast<int>(m_ListMember.size()));
  __SortListMember();
  __CheckRequestedListByMemberList();
}

void COCInfo::InitMember(List<COCMemberInfo> members)
{
  m_ListMember = std::move(members);
  // These member objects may come from another `COCInfo`, so each is initialised again with its
  // own record and this guild.
  for (const auto& member : m_ListMember) member->Init(member->cocMember(), shared_from_this());
  Set(&Vo::Coc::memberCount, static_cast<int>(m_ListMember.size()));
  __SortListMember();
  __CheckRequestedListByMemberList();
}

void COCInfo::InitRequestedMember(const List<Vo::CocRequested>& cocRequestedList)
{
  List<COCRequestedMemberInfo> requested;
  for (const auto& request : cocRequestedList) {
    requested.push_back(std::make_shared<COCRequestedMemberInfo>());
    requested.back()->Init(request);
  }
  InitRequestedMember(std::move(requested));
}

void COCInfo::InitRequestedMember(List<COCRequestedMemberInfo> requested)
{
  m_ListRequestedMember = std::move(requested);
  __CheckRequestedListByMemberList();
}

// Shares the record and the member objects with the other guild instead of cloning them, and ties
// the members to this one. Nothing happens for null or for the object itself.
void COCInfo::CopyFrom(const std::shared_ptr<COCInfo>& cocInfo)
{
  if (!cocInfo || cocInfo.get() == this) return;
  InitCoc(cocInfo->m_Coc);
  m_ListMember = cocInfo->m_ListMember;
  for (const auto& member : m_ListMember) member->Init(member->cocMember(), shared_from_this());
  // Must come after the members are copied, because it drops requests by looking at
  // `m_ListMember`.
  InitRequestedMember(cocInfo->m_ListRequestedMember);
  // `InitCoc` has built conditions from the record's text; the other object's current ones replace
  // them.
  m_ListBigOrderCondition = cocInfo->m_ListBigOrderCondition;
}

std::string COCInfo::cocName() const
{
  return std::string(Text::Trim(m_COCName, "\""));
}

int COCInfo::cocMemberUpperLimit() const
{
  return COCInfoHelper::Instance()->GetCOCMemberUpperLimit(cocLevel());
}

int COCInfo::cocMemberCount() const
{
  // A guild can be known without its members. Then the list is empty and the number in the record
  // counts.
  return m_ListMember.empty() ? Number(&Vo::Coc::memberCount) : static_cast<int>(m_ListMember.size());
}

void COCInfo::Set(int32_t Vo::Coc::*field, int value)
{
  if (m_Coc) (*m_Coc).*field = value;
}

void COCInfo::AddExp(int exp)
{
  if (!m_Coc) return;
  m_Coc->exp += exp;
  const COCInfoHelper& rules = *COCInfoHelper::Instance();
  // One gain can pass several levels. If level 2 starts at 100 and level 3 at 300, a guild of
  // level 1 with 50 that gets 300 has 350 and ends at level 3. The comparison with `maxCOCLevel`
  // has to come first, because `GetCOCLevelReachExp` gives 0 for levels beyond the table.
  while (m_Coc->level < rules.maxCOCLevel() && m_Coc->exp >= rules.GetCOCLevelReachExp(m_Coc->level + 1)) {
    m_Coc->level++;
  }
}

std::shared_ptr<COCMemberInfo> COCInfo::GetCOCMemberInfo(int userId) const
{
  return FindUser(m_ListMember, userId);
}

COCMemberRight COCInfo::GetCOCMemeberRight(int userId) const
{
  if (!m_Coc) return COCMemberRight::None;
  // The head and the deputies are found by the ids in the record, so their rights are known even
  // while the member list is empty. A plain member is only recognised through the list. The head
  // is tested first and wins if the id is also among the deputies.
  if (userId == m_Coc->chairmanUserId) return COCMemberRight::Chairman;
  if (std::ranges::count(m_ListViceChairmanUserId, userId) > 0) return COCMemberRight::ViceChairman;
  return IsInCOC(userId) ? COCMemberRight::Member : COCMemberRight::None;
}

std::shared_ptr<COCRequestedMemberInfo> COCInfo::GetCOCRequestedMemberInfo(int userId) const
{
  return FindUser(m_ListRequestedMember, userId);
}

// Get all rights first, because `memberRight` reads the list that is being sorted.
void COCInfo::__SortListMember()
{
  // A multimap keeps entries with equal keys in the order of insertion, so members with the same
  // right don't change places among themselves.
  std::multimap<COCMemberRight, std::shared_ptr<COCMemberInfo>> sorted;
  for (const auto& member : m_ListMember) sorted.emplace(member->memberRight(), member);
  m_ListMember.clear();
  for (const auto& [right, member] : sorted) m_ListMember.push_back(member);
}

void COCInfo::__CheckRequestedListByMemberList()
{
  std::erase_if(m_ListRequestedMember, [&](const auto& request) { return IsInCOC(request->userId()); });
}

// The member gets a new object. In an open window the player may be choosing rewards from the old one.
void COCInfo::RefreshMember(const std::shared_ptr<Vo::CocMember>& cocMember)
{
  if (!cocMember) return;
  const auto fresh = std::make_shared<COCMemberInfo>();
  fresh->Init(cocMember, shared_from_this());
  if (const auto known = GetCOCMemberInfo(cocMember->userId)) {
    std::ranges::replace(m_ListMember, known, fresh);
  } else {
    m_ListMember.push_back(fresh);
  }
  __SortListMember();
}

void COCInfo::__JoinMember(const std::shared_ptr<COCMemberInfo>& cocMemberInfo)
{
  // A player who is already in the list keeps the same object and only gets the new data, so the
  // count doesn't rise twice. A new member is stored as passed in, so the caller must have
  // initialised it for this guild.
  if (const auto member = GetCOCMemberInfo(cocMemberInfo->userId())) {
    member->Init(cocMemberInfo->cocMember(), shared_from_this());
  } else {
    m_ListMember.push_back(cocMemberInfo);
    Set(&Vo::Coc::memberCount, Number(&Vo::Coc::memberCount) + 1);
  }
  __SortListMember();
}

COCNetStatus COCInfo::__JoinMember(int userId)
{
  // This pointer keeps the request alive after it is removed from the list; the new member is made
  // from its data below.
  const auto request = GetCOCRequestedMemberInfo(userId);
  if (!request) return COCNetStatus::NoRequested;
  __RemoveMemberFromRequestList(userId);
  const auto member = std::make_shared<COCMemberInfo>();
  member->Init(cocId(), request->cocRequested().get(), shared_from_this());
  __JoinMember(member);
  return COCNetStatus::Success;
}

std::string COCInfo::bigOrderTitle() const
{
  return m_COCOrderConfig ? TextOf(m_COCOrderConfig->title) : "";
}

std::string COCInfo::bigOrderText() const
{
  return m_COCOrderConfig ? TextOf(m_COCOrderConfig->text) : "";
}

int COCInfo::leftNoCompleteConditionCount() const
{
  return static_cast<int>(std::ranges::count_if(
      m_ListBigOrderCondition, [](const auto& condition) { return condition->leftCount() > 0; }));
}

std::vector<std::pair<int, std::shared_ptr<COCMemberInfo>>> COCInfo::listBigOrderLeaderboard() const
{
  // Works on a copy, because `m_ListMember` has to stay sorted by right. The stable sort leaves
  // members with equal points in that order.
  List<COCMemberInfo> helpers = m_ListMember;
  std::erase_if(helpers, [](const auto& member) { return member->bigOrderPoints() == 0; });
  std::ranges::stable_sort(helpers, std::greater(),
                           [](const auto& member) { return member->bigOrderPoints(); });
  std::vector<std::pair<int, std::shared_ptr<COCMemberInfo>>> places;
  for (const auto& member : helpers) {
    const bool isEqual =
        !places.empty() && places.back().second->bigOrderPoints() == member->bigOrderPoints();
    const int last = places.empty() ? 0 : places.back().first;
    // The place only grows when the points differ from those of the entry before. Points of 50, 0,
    // 80 and 50 become 80, 50, 50 with the places 1, 2, 2.
    places.emplace_back(isEqual ? last : last + 1, member);
  }
  return places;
}

int COCInfo::GetMemberBigOrderRank(int userId) const
{
  // Builds the whole leaderboard for each call. Places start at 1, so 0 is free to mean that the
  // user isn't on it.
  for (const auto& [place, member] : listBigOrderLeaderboard()) {
    if (member->userId() == userId) return place;
  }
  return 0;
}
