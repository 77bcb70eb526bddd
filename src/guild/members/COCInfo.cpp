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
  record_ = std::move(coc);
  name_ = record_ ? ID::ParseUnicodeZhString(record_->name) : "";
  order_ = record_ ? ConfigManager::Find(&Vd_coc_orderConfig::cocOrderId, record_->bigOrderId) : nullptr;
  viceChairmen_ = ListIn<std::vector<int>>(record_ ? record_->viceChairmanUserIdList : "");
  if (record_) levelUp_.Init(record_->level);
  InitBigOrderCondition();
}

void COCInfo::InitBigOrderCondition()
{
  conditions_.clear();
  if (!record_) return;
  for (const Vo::IntMap& wanted : ListIn<std::vector<Vo::IntMap>>(record_->bigOrderList)) {
    for (const auto& [key, leftCount] : wanted) {
      const auto requestId = Text::ToNumber<int>(key);
      if (!requestId) continue;
      conditions_.push_back(std::make_shared<COCBigOrderRequestInfo>());
      conditions_.back()->Init(*requestId, leftCount);
    }
  }
}

void COCInfo::InitMember(const MaybeList<Vo::CocMember>& cocMemberList)
{
  members_.clear();
  if (!cocMemberList) return;
  for (const auto& member : *cocMemberList) {
    members_.push_back(std::make_shared<COCMemberInfo>());
    members_.back()->Init(member, shared_from_this());
  }
  Set(&Vo::Coc::memberCount, static_cast<int>(members_.size()));
  SortListMember();
  CheckRequestedListByMemberList();
}

void COCInfo::InitMember(List<COCMemberInfo> members)
{
  members_ = std::move(members);
  for (const auto& member : members_) member->Init(member->cocMember(), shared_from_this());
  Set(&Vo::Coc::memberCount, static_cast<int>(members_.size()));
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
  InitCoc(cocInfo->record_);
  members_ = cocInfo->members_;
  for (const auto& member : members_) member->Init(member->cocMember(), shared_from_this());
  InitRequestedMember(cocInfo->requests_);
  conditions_ = cocInfo->conditions_;
}

std::string COCInfo::cocName() const
{
  return std::string(Text::Trim(name_, "\""));
}

int COCInfo::cocMemberUpperLimit() const
{
  return COCInfoHelper::Instance()->GetCOCMemberUpperLimit(cocLevel());
}

int COCInfo::cocMemberCount() const
{
  return members_.empty() ? Number(&Vo::Coc::memberCount) : static_cast<int>(members_.size());
}

void COCInfo::Set(int32_t Vo::Coc::*field, int value)
{
  if (record_) (*record_).*field = value;
}

void COCInfo::AddExp(int exp)
{
  if (!record_) return;
  record_->exp += exp;
  const COCInfoHelper& rules = *COCInfoHelper::Instance();
  while (record_->level < rules.maxCOCLevel() &&
         record_->exp >= rules.GetCOCLevelReachExp(record_->level + 1)) {
    record_->level++;
  }
}

std::shared_ptr<COCMemberInfo> COCInfo::GetCOCMemberInfo(int userId) const
{
  return FindUser(members_, userId);
}

COCMemberRight COCInfo::GetCOCMemeberRight(int userId) const
{
  if (!record_) return COCMemberRight::None;
  if (userId == record_->chairmanUserId) return COCMemberRight::Chairman;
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
  for (const auto& member : members_) sorted.emplace(member->memberRight(), member);
  members_.clear();
  for (const auto& [right, member] : sorted) members_.push_back(member);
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
    std::ranges::replace(members_, known, fresh);
  } else {
    members_.push_back(fresh);
  }
  SortListMember();
}

void COCInfo::__JoinMember(const std::shared_ptr<COCMemberInfo>& cocMemberInfo)
{
  if (const auto member = GetCOCMemberInfo(cocMemberInfo->userId())) {
    member->Init(cocMemberInfo->cocMember(), shared_from_this());
  } else {
    members_.push_back(cocMemberInfo);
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
  return order_ ? TextOf(order_->title) : "";
}

std::string COCInfo::bigOrderText() const
{
  return order_ ? TextOf(order_->text) : "";
}

int COCInfo::leftNoCompleteConditionCount() const
{
  return static_cast<int>(
      std::ranges::count_if(conditions_, [](const auto& condition) { return condition->leftCount() > 0; }));
}

std::vector<std::pair<int, std::shared_ptr<COCMemberInfo>>> COCInfo::listBigOrderLeaderboard() const
{
  List<COCMemberInfo> helpers = members_;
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
