/*
 * Holds the player's record, experience, currencies and language, and tells listeners when they
 * change. `Init` fills it from the reply of a login; while `user` is null, changes of experience
 * return at once. `AddUserExp` and `SetUserExp` note the old values, `RaiseLevels` moves the level
 * up by the level table, and `TellExp` adds the new values and calls the listeners. Currencies go
 * through `IsCurrency`, which decides whether a type can be read, and then through `GetCurrency`
 * and `Store`.
 */
#include "items/town/UserDataManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/player.h"
#include "core/grid/StringX.h"
#include "core/news/GlobalEvent.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/news/SessionParts.h"
#include "core/time/DateTimeExtend.h"
#include "core/time/ServerTime.h"
#include "items/goods/ID.h"
#include "items/town/DataUtility.h"
#include "items/town/MissionReports.h"
#include "items/town/TownLook.h"
#include "net/GameInitAck.h"
#include "platform/base/Guard.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/device/Preferences.h"
#include "platform/widgets/Ui.h"

REFLECT_RECORD(AssistantInfo, count, theLastTime)

int AssistantInfo::Today() const
{
  return DateTimeExtend::IsNewDay(theLastTime) ? 0 : count;
}

void AssistantInfo::CountOne()
{
  // The count must be read before the time is renewed, or a new day would go unnoticed. After 5
  // yesterday, the first one today gives 0 + 1 = 1.
  count = Today() + 1;
  theLastTime = ServerTime::Now();
}

REGISTER SessionParts::Holder(HolderPlace::User, [] { return UserDataManager::Automatic(); });

namespace {

constexpr int experienceId = 14000001;
constexpr int english = 10;

int NumberIn(const std::string& text)
{
  // Quotation marks are taken off first; a text that is empty or no number gives 0.
  return Text::ToNumber<int>(StringX::WipeQuotationMark(text)).value_or(0);
}

PersonalInfo CardOf(const GameInitAck& ack)
{
  PersonalInfo card;
  card.userId = ack.profile->userId;
  card.playerIconId = NumberIn(ack.Item("USER_INFO_TYPE_HEAD_IMG_ID", true));
  card.nickName = StringX::WipeQuotationMark(ack.townName);
  const std::string watered = ack.Item("USER_INFO_TYPE_WATER_COUNT", true);
  const auto read = [&] { card.AssistantInfo = *DataUtility::CopyDataStructure<AssistantInfo>(watered); };
  // A record that can't be read leaves the card with its default count, and the rest of the login
  // goes on.
  if (!watered.empty()) Guard("the waterings of today", read);
  return card;
}

std::span<const Module_profile_levelConfig> Levels()
{
  return ConfigManager::FindTable<Module_profile_levelConfig>();
}

}  // namespace

void UserDataManager::Init(const GameInitAck& ack)
{
  // This check stands first, so a reply without a profile throws before any member has changed.
  if (!ack.profile) throw RecordJson::Error("the town has no profile");
  user = ack.profile;
  const auto* first = ack.profileInfoList.Get(ProfileEntry::player);
  // Without an entry there is an empty record, so that readers needn't handle null.
  userInfo = first ? *first : std::make_shared<Vo::ModuleProfileInfo>();
  userPayment = ack.profilePayment;
  robot_ = ack.globalRobotInfo;
  cashInfo = ack.Item("USER_INFO_TYPE_CASHIER");
  const auto name = ack.Item("USER_INFO_TYPE_TOWN_NAME");
  // This is a copy, so cleaning the text below leaves the record in the reply as it was.
  verdaniaInfo =
      name ? std::make_shared<Vo::ModuleProfileInfo>(*name) : std::make_shared<Vo::ModuleProfileInfo>();
  verdaniaInfo->info = StringX::WipeQuotationMark(ID::ParseUnicodeZhString(verdaniaInfo->info));
  personalInfo = CardOf(ack);
  cocMoney = NumberIn(ack.Item("USER_INFO_TYPE_COC_TOKEN", true));
  coupon = NumberIn(ack.Item(ProfileEntry::coupons, false));
  // The language comes from the device's preferences, not from the reply.
  UserLanguage = Preferences::GetInt("UserLanguage", english);
}

bool UserDataManager::IsRobot() const
{
  return user && robot_ && robot_->userId == user->userId;
}

// The last row isn't a level: it only tells the experience at which the last level ends.
int UserDataManager::GetMaxLevel() const
{
  int highest = 0;
  // With rows for levels 1 to 4 the highest level is 3.
  for (const auto& row : Levels()) highest = std::max(highest, row.level - 1);
  return highest;
}

int UserDataManager::GetMaxExp(int level) const
{
  if (level == -1) level = UserLevel();
  if (level <= 1) return 0;
  // Levels above the highest give the experience of the highest one, so `GetMaxExp(level + 1)`
  // stops growing there.
  level = std::min(level, GetMaxLevel());
  for (const auto& row : Levels()) {
    if (row.level == level) return row.exp;
  }
  return 0;
}

int UserDataManager::GetLevelByExp(int exp) const
{
  const int highest = GetMaxLevel();
  for (const auto& row : Levels()) {
    // The rows must be sorted by experience, as the first one that asks for more ends the search.
    // With 0, 100 and 300 for levels 1 to 3, an experience of 150 stops at level 3 and gives 2.
    if (row.exp > exp) return row.level == 0 ? highest : std::min(row.level - 1, highest);
  }
  return highest;
}

void UserDataManager::AddUserExp(int exp, bool hasAnim, bool refreshMainUI, bool checkLevelUpUI)
{
  // An animation without a given start begins where the last input event happened.
  AddUserExp(exp, hasAnim, hasAnim ? Vec3(Ui::lastEventPosition) : Vec3(), refreshMainUI, checkLevelUpUI);
}

void UserDataManager::AddUserExp(int exp, bool hasAnim, Vec3 startPos, bool refreshMainUI,
                                 bool checkLevelUpUI)
{
  if (exp == 0 || !user) return;
  UserExpChangedData data;
  data.oldLevel = user->level;
  data.oldExp = user->exp;
  data.oldNextLevelExp = GetMaxExp(user->level + 1);
  data.refreshMainUI = refreshMainUI;
  data.checkLevelUpUI = checkLevelUpUI;
  data.animData.Init(hasAnim, experienceId, exp, startPos);
  user->exp += exp;
  // The levels must rise before `TellExp`, which reads the new level from `user`.
  RaiseLevels(data, true);
  TellExp(data);
  if (!checkLevelUpUI && data.newLevel > data.oldLevel) TownLook::Renew();  // no scene follows that does it
  MissionReports::Send(MissionConditionType::ObtainExpCount, 2);
}

void UserDataManager::SetUserExp(int exp)
{
  if (!user) return;
  UserExpChangedData data;
  data.oldLevel = user->level;
  data.oldExp = user->exp;
  data.oldNextLevelExp = GetMaxExp(user->level + 1);
  // Counting starts again from 0, so the level can also fall, and level listeners hear of each
  // level on the way up, even those reached before. `data.oldLevel` still has the former one.
  user->level = 0;
  user->exp = exp;
  RaiseLevels(data, false);
  TellExp(data);
}

void UserDataManager::RaiseLevels(const UserExpChangedData& change, bool report)
{
  // The old look is kept before the loop, so listeners called in it already find the town in that
  // look. Only a level above the former one does this, not the recount from 0 in `SetUserExp`.
  if (Session::Available() && GetLevelByExp(user->exp) > change.oldLevel) TownLook::Keep(change.oldLevel);
  UserLevelChangedData data;
  data.animData = change.animData;
  // The first check is needed to end the loop: at the highest level `GetMaxExp` gives that level's
  // own experience, which the player already has.
  while (user->level < GetMaxLevel() && user->exp >= GetMaxExp(user->level + 1)) {
    data.oldLevel = user->level;
    data.oldNextLevelExp = GetMaxExp(user->level + 1);
    data.newLevel = ++user->level;
    data.newNextLevelExp = GetMaxExp(user->level + 1);
    // One call is made for each level gained, so a jump from 3 to 5 tells of 4 and then of 5. The
    // session step runs only when there are listeners.
    if (!OnUserLevelChangedCallback.empty() && Session::Available()) {
      OnUserLevelChangedCallback(data);
      SessionParts::Run(SessionStep::ReportLevel);
    }
    if (report) MissionReports::Send(MissionConditionType::PlayLevel, 2);
  }
}

void UserDataManager::TellExp(UserExpChangedData& data)
{
  data.newLevel = user->level;
  data.newExp = user->exp;
  data.newNextLevelExp = GetMaxExp(user->level + 1);
  if (Session::Available()) OnUserExpChangedCallback(data);
}

void UserDataManager::ChangeExpAnimation(int oldExp, int newExp, Vec3 scrPos)
{
  UserExpChangedData data;
  data.oldLevel = GetLevelByExp(oldExp);
  data.newLevel = GetLevelByExp(newExp);
  data.oldExp = oldExp;
  data.newExp = newExp;
  data.oldNextLevelExp = GetMaxExp(data.oldLevel + 1);
  data.newNextLevelExp = GetMaxExp(data.newLevel + 1);
  // This only shows a change and leaves `user` alone. The listeners have their own event, and
  // going from 50 to 120 shows 70.
  data.checkLevelUpUI = false;
  data.animData.Init(true, experienceId, newExp - oldExp, scrPos);
  OnUserExpChangedAnimCallback(data);
}

bool UserDataManager::IsCurrency(int type) const
{
  switch (static_cast<ItemType>(type)) {
    case ItemType::Gem:
      // Gems and tokens live in records that may be null, and `GetCurrency` relies on this check
      // before it reads them. The two below are plain numbers and can be read at once.
      return userPayment != nullptr;
    case ItemType::Token:
      return user != nullptr;
    case ItemType::CocMoney:
    case ItemType::Coupon:
      return true;
    default:
      return ForeignCurrencies::Has(type);
  }
}

int UserDataManager::GetCurrency(int type) const
{
  if (!IsCurrency(type)) return 0;
  switch (static_cast<ItemType>(type)) {
    case ItemType::Gem:
      return userPayment->money;
    case ItemType::Token:
      return user->token;
    case ItemType::CocMoney:
      return cocMoney;
    case ItemType::Coupon:
      return coupon;
    default:
      return ForeignCurrencies::Count(type, mode);
  }
}

void UserDataManager::Store(int type, int count)
{
  switch (static_cast<ItemType>(type)) {
    case ItemType::Gem:
      userPayment->money = count;
      break;
    case ItemType::Token:
      user->token = count;
      break;
    case ItemType::CocMoney:
      cocMoney = count;
      break;
    case ItemType::Coupon:
      coupon = count;
      break;
    default:
      // Foreign currencies are changed by a difference: to get from 30 to 50, 20 is added.
      ForeignCurrencies::Add(type, mode, count - GetCurrency(type));
      break;
  }
}

void UserDataManager::SetCurrency(int type, int count)
{
  UserCurrencyChangedData data;
  data.type = type;
  // These two types are announced here but not stored, and their old count stays -1.
  // `SetcollectionCoin` does the reverse for collection coins: it stores without telling anybody.
  const bool isOwn =
      type != static_cast<int>(ItemType::CocExp) && type != static_cast<int>(ItemType::CollectionCoin);
  if (isOwn && IsCurrency(type)) {
    data.oldCount = GetCurrency(type);
    Store(type, count);
  }
  data.newCount = count;
  OnCurrencyChangedCallback(data);
}

void UserDataManager::AddCurrency(int type, int count, bool hasAnim)
{
  AddCurrency(type, count, hasAnim, hasAnim ? Vec3(Ui::lastEventPosition) : Vec3());
}

void UserDataManager::AddCurrency(int type, int count, bool hasAnim, Vec3 startPos)
{
  if (count == 0) return;
  UserCurrencyChangedData data;
  data.type = type;
  // The item id is filled in below only for a type that can be read. Listeners are called for
  // other types too, with -1 as the id.
  data.animData.Init(hasAnim, -1, count, startPos);
  if (IsCurrency(type)) {
    data.oldCount = GetCurrency(type);
    Store(type, data.oldCount + count);
    // The count is read back, so listeners get what is really stored.
    data.newCount = GetCurrency(type);
    data.animData.itemDefId = type;
    const bool isPaid = type == static_cast<int>(ItemType::Gem) || type == static_cast<int>(ItemType::Token);
    if (isPaid && count < 0) SessionParts::Run(SessionStep::PlaySpendingSound);
  }
  OnCurrencyChangedCallback(data);
  MissionReports::Send(MissionConditionType::ObtainGoldCount, 2);
}

bool UserDataManager::CheckEnoughCurrency(int type, int count) const
{
  // A type that can't be read is never enough, not even for a count of 0.
  return IsCurrency(type) && GetCurrency(type) >= count;
}

int UserDataManager::collectionCoin() const
{
  return GetCurrency(static_cast<int>(ItemType::CollectionCoin));
}

void UserDataManager::SetcollectionCoin(int count)
{
  constexpr int type = static_cast<int>(ItemType::CollectionCoin);
  if (IsCurrency(type)) Store(type, count);
}

void UserDataManager::AddDebris(int itemid, int count, bool hasAnim, Vec3 pos)
{
  UserItemChangedData data;
  data.itemDefId = itemid;
  data.animData.Init(hasAnim, itemid, count, pos);
  // Nothing is stored here: listeners get the item and the animation, while the old and new counts
  // stay 0.
  OnItemChangedCallback(data);
}

void UserDataManager::SetUserLanguage(int lang)
{
  UserLanguage = lang;
  Preferences::SetInt("UserLanguage", lang);
  // The new language is set and saved before the broadcast, so listeners that read it get the new
  // one.
  Messenger::Broadcast(GlobalEvent::ChangeLanguage);
}

void UserDataManager::ClearCallback()
{
  OnUserExpChangedCallback.clear();
  OnUserLevelChangedCallback.clear();
  OnCurrencyChangedCallback.clear();
  OnItemChangedCallback.clear();
}
