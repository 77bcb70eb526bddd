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
  const auto made = std::make_shared<COCInfo>();
  made->Init(std::move(coc), cocMemberList, cocRequestedList);
  return made;
}

void COCInfo::Init(std::shared_ptr<Vo::Coc> coc, const MaybeList<Vo::CocMember>& cocMemberList,
                   const List<Vo::CocRequested>& cocRequestedList)
{
  InitCoc(std::move(coc));
  InitMember(cocMemberList);
  InitRequestedMember(cocRequestedList);
}

void COCInfo::InitCoc(std::shared_ptr<Vo::Coc> coc)
{
  record = std::move(coc);
  name = record ? ID::ParseUnicodeZhString(record->name) : "";
  order = record ? ConfigManager::Find(&Vd_coc_orderConfig::cocOrderId, record->bigOrderId) : nullptr;
  viceChairmen_ = ListIn<std::vector<int>>(record ? record->viceChairmanUserIdList : "");
  if (record) levelUp_.Init(record->level);
  InitBigOrderCondition();
}

void COCInfo::InitBigOrderCondition()
{
  conditions.clear();
  if (!record) return;
  for (const Vo::IntMap& wanted : ListIn<std::vector<Vo::IntMap>>(record->bigOrderList)) {
    for (const auto& [key, leftCount] : wanted) {
      const auto requestId = Text::ToNumber<int>(key);
      if (!requestId) continue;
      conditions.push_back(std::make_shared<COCBigOrderRequestInfo>());
      conditions.back()->Init(*requestId, leftCount);
    }
  }
}

void COCInfo::InitMember(const MaybeList<Vo::CocMember>& cocMemberList)
{
  members.clear();
  if (!cocMemberList) return;
  for (const auto& member : *cocMemberList) {
    members.push_back(std::make_shared<COCMemberInfo>());
    members.back()->Init(member, shared_from_this());
  }
  Set(&Vo::Coc::memberCount, static_cast<int>(members.size()));
  SortListMember();
  CheckRequestedListByMemberList();
}

void COCInfo::InitMember(List<COCMemberInfo> members)
{
  this->members = std::move(members);
  for (const auto& member : this->members) member->Init(member->cocMember(), shared_from_this());
  Set(&Vo::Coc::memberCount, static_cast<int>(this->members.size()));
  SortListMember();
  CheckRequestedListByMemberList();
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
  requests_ = std::move(requested);
  CheckRequestedListByMemberList();
}

void COCInfo::CopyFrom(const std::shared_ptr<COCInfo>& cocInfo)
{
  if (!cocInfo || cocInfo.get() == this) return;
  InitCoc(cocInfo->record);
  members = cocInfo->members;
  for (const auto& member : members) member->Init(member->cocMember(), shared_from_this());
  InitRequestedMember(cocInfo->requests_);
  conditions = cocInfo->conditions;
}

std::string COCInfo::cocName() const
{
  return std::string(Text::Trim(name, "\""));
}

int COCInfo::cocMemberUpperLimit() const
{
  return COCInfoHelper::Instance()->GetCOCMemberUpperLimit(cocLevel());
}

int COCInfo::cocMemberCount() const
{
  return members.empty() ? Number(&Vo::Coc::memberCount) : static_cast<int>(members.size());
}

void COCInfo::Set(int32_t Vo::Coc::*field, int value)
{
  if (record) (*record).*field = value;
}

void COCInfo::AddExp(int exp)
{
  if (!record) return;
  record->exp += exp;
  const COCInfoHelper& rules = *COCInfoHelper::Instance();
  while (record->level < rules.maxCOCLevel() && record->exp >= rules.GetCOCLevelReachExp(record->level + 1)) {
    record->level++;
  }
}

std::shared_ptr<COCMemberInfo> COCInfo::GetCOCMemberInfo(int userId) const
{
  return FindUser(members, userId);
}

COCMemberRight COCInfo::GetCOCMemeberRight(int userId) const
{
  if (!record) return COCMemberRight::None;
  if (userId == record->chairmanUserId) return COCMemberRight::Chairman;
  if (std::ranges::count(viceChairmen_, userId) > 0) return COCMemberRight::ViceChairman;
  return IsInCOC(userId) ? COCMemberRight::Member : COCMemberRight::None;
}

std::shared_ptr<COCRequestedMemberInfo> COCInfo::GetCOCRequestedMemberInfo(int userId) const
{
  return FindUser(requests_, userId);
}

// Get all rights first, because `memberRight` reads the list that is being sorted.
void COCInfo::SortListMember()
{
  std::multimap<COCMemberRight, std::shared_ptr<COCMemberInfo>> sorted;
  for (const auto& member : members) sorted.emplace(member->memberRight(), member);
  members.clear();
  for (const auto& [right, member] : sorted) members.push_back(member);
}

void COCInfo::CheckRequestedListByMemberList()
{
  std::erase_if(requests_, [&](const auto& request) { return IsInCOC(request->userId()); });
}

// The member gets a new object. In an open window the player may be choosing rewards from the old one.
void COCInfo::RefreshMember(const std::shared_ptr<Vo::CocMember>& cocMember)
{
  if (!cocMember) return;
  const auto fresh = std::make_shared<COCMemberInfo>();
  fresh->Init(cocMember, shared_from_this());
  if (const auto known = GetCOCMemberInfo(cocMember->userId)) {
    std::ranges::replace(members, known, fresh);
  } else {
    members.push_back(fresh);
  }
  SortListMember();
}

void COCInfo::__JoinMember(const std::shared_ptr<COCMemberInfo>& cocMemberInfo)
{
  if (const auto member = GetCOCMemberInfo(cocMemberInfo->userId())) {
    member->Init(cocMemberInfo->cocMember(), shared_from_this());
  } else {
    members.push_back(cocMemberInfo);
    Set(&Vo::Coc::memberCount, Number(&Vo::Coc::memberCount) + 1);
  }
  SortListMember();
}

COCNetStatus COCInfo::__JoinMember(int userId)
{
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
  return order ? TextOf(order->title) : "";
}

std::string COCInfo::bigOrderText() const
{
  return order ? TextOf(order->text) : "";
}

int COCInfo::leftNoCompleteConditionCount() const
{
  return static_cast<int>(
      std::ranges::count_if(conditions, [](const auto& condition) { return condition->leftCount() > 0; }));
}

std::vector<std::pair<int, std::shared_ptr<COCMemberInfo>>> COCInfo::listBigOrderLeaderboard() const
{
  List<COCMemberInfo> helpers = members;
  std::erase_if(helpers, [](const auto& member) { return member->bigOrderPoints() == 0; });
  std::ranges::stable_sort(helpers, std::greater(),
                           [](const auto& member) { return member->bigOrderPoints(); });
  std::vector<std::pair<int, std::shared_ptr<COCMemberInfo>>> places;
  for (const auto& member : helpers) {
    const bool isEqual =
        !places.empty() && places.back().second->bigOrderPoints() == member->bigOrderPoints();
    const int last = places.empty() ? 0 : places.back().first;
    places.emplace_back(isEqual ? last : last + 1, member);
  }
  return places;
}

int COCInfo::GetMemberBigOrderRank(int userId) const
{
  for (const auto& [place, member] : listBigOrderLeaderboard()) {
    if (member->userId() == userId) return place;
  }
  return 0;
}
