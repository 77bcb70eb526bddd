/*
 * Keeps one player's town: what they own, their level, profile entries and the buildings on the
 * ground. An item's number decides which list holds its count, so callers go through `Add` and
 * `Take`, which check the amount and then use `Count` and `Set`. Gained experience leads on to
 * `RaiseLevel`, whose presents come back through `Gain`. Buildings live in `buildingList` under
 * numbers from `NewNumber`, and the cells of `groundList` refer to them by these numbers. `ToText`
 * and the second constructor are a pair: both must treat the private records the same way.
 */
#include "server/core/Town.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "config/data/Prices.h"
#include "config/data/buildings.h"
#include "config/data/player.h"
#include "net/records/events.h"
#include "net/records/making.h"
#include "net/records/orders.h"
#include "net/records/profile.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"
#include "server/core/Store.h"
#include "server/items/Depots.h"
#include "server/items/Tickets.h"
#include "server/net/Refused.h"

namespace {

// The millions of an item number, which choose where its count is saved: 11000001 / 1000000 = 11,
// so coins. Kinds without a case of their own in `Count` and `Set` go to `itemList`.
enum Kind {
  Gems = 10,
  Coins = 11,
  Pieces = 12,
  PlaneTickets = 13,
  Experience = 14,
  Friendship = 15,
  Currencies = 18,
  Wrapping = 50
};
constexpr int wrappers = 5001;  // a subtype; the other subtype is gifts

Kind KindOf(int item)
{
  return static_cast<Kind>(item / 1000000);
}

// Some currencies are saved in entries of the profile. This returns the entry's name.
const char* InfoOf(int currency)
{
  switch (currency) {
    case 18000001:
      return "USER_INFO_TYPE_COC_TOKEN";
    case 18000002:
      return "USER_INFO_TYPE_COLLECTION_TOKEN";
    default:
      return ProfileEntry::coupons;
  }
}

// The private records are saved under this name, beside the members that the game gets.
constexpr const char* privateRecords = "private";

struct TownNumbers {
  int last = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(TownNumbers, last)

template <class T>
T& Entry(Vo::MapOf<T>& map, int key)
{
  // `operator[]` leaves a null pointer for a new key, so it is filled before anyone follows it.
  auto& entry = map[key];
  if (!entry) entry = std::make_shared<T>();
  return *entry;
}

template <class T>
int CountIn(const Vo::MapOf<T>& map, int key, int32_t T::*count)
{
  const auto* entry = map.Get(key);
  return entry ? (**entry).*count : 0;
}

// Adds without going over the greatest int.
int Sum(int owned, int gained)
{
  // Limits the gain before adding, since the sum itself could overflow. With 2147483600 owned, a
  // gain of 100 becomes 47. `owned` must not be negative, or the subtraction would overflow.
  return owned + std::min(gained, std::numeric_limits<int>::max() - owned);
}

int Product(int count, int times)
{
  int product = 0;
  // Refuses where `Sum` would cap: a price that is cut short or wrapped, such as 65536 times
  // 65536, must not be charged.
  if (__builtin_mul_overflow(count, times, &product)) throw Refused{};
  return product;
}

}  // namespace

// `userId()`, `Count` and `Set` follow the profile and payment pointers without a check, so these
// records must exist from the start. The other constructor refuses a text that lacks them.
Town::Town(const GameData& data, int userId) : data_(data)
{
  state.profile = std::make_shared<Vo::ModuleProfile>();
  state.profile->userId = userId;
  state.profile->level = 1;
  state.profilePayment = std::make_shared<Vo::ModulePayment>();
  state.profilePayment->userId = userId;
  state.friends = std::make_shared<Vo::Friends>();
  state.friendCode = std::make_shared<Vo::FriendCode>();
  state.friendCode->userId = userId;
}

Town::Town(const GameData& data, const std::string& savedText) : data_(data)
{
  const auto json = Json::Parse(savedText);
  if (!json) throw std::runtime_error("a town can't be read");
  RecordJson::Read(*json, TypeOf<GameInitData>(), &state);
  if (!state.profile || !state.profilePayment || !state.friendCode)
    throw std::runtime_error("a town has no player");
  for (const auto& [name, record] : (*json)[privateRecords].members()) private_[name] = KeptRecord(record);
}

std::string Town::ToText() const
{
  // The private records are added to the JSON of `state` only here, so `state` itself never
  // contains them.
  Json json = RecordJson::Write(TypeOf<GameInitData>(), &state);
  Json& records = json[privateRecords] = Json::Object();
  for (const auto& [name, record] : private_) records[name] = record.ToJson();
  return json.ToText();
}

// Finds the record by type and local day. With an offset of 3600, the time 86399 becomes 89999 and
// belongs to day 1 instead of 0. Records of this type for other days are erased first, so at most
// one remains, and a reference from an earlier day must not be kept.
KeptRecord& Town::TodaysRecord(const std::string& type, int now)
{
  // The words after the type keep a type whose name merely begins the same way out of the erasing
  // below.
  const std::string group = type + " of day ";
  const std::string name = group + std::to_string((now + state.timezoneOffset) / 86400);
  std::erase_if(private_,
                [&](const auto& entry) { return entry.first.starts_with(group) && entry.first != name; });
  return private_[name];
}

bool Town::isNeighbour() const
{
  return !Store::IsPlayer(userId());
}

int Town::NewNumber()
{
  // The count is saved with the town, so the number of a building that has been removed isn't
  // given out again. With `last` at 5 and a building 9 in the list, the next number is 10.
  int& last = Private<TownNumbers>().last;
  // Old towns have numbers that weren't counted here, so look at their buildings.
  for (const auto& [key, building] : state.buildingList) last = std::max(last, building->decorId);
  return ++last;
}

void Town::Rename(const std::string& name)
{
  // The name is kept twice, and `Card` reads this copy, so both must change together.
  state.townName = name;
  Info("USER_INFO_TYPE_TOWN_NAME") = name;
}

Vo::FriendInfo Town::Card() const
{
  // Uses `Get` and not `Info`, which would add a missing entry. A missing or unreadable picture
  // becomes 0.
  const auto* head = state.profileInfoList.Get(InfoKey("USER_INFO_TYPE_HEAD_IMG_ID"));
  const int picture = head ? Text::ToNumber<int>((*head)->info).value_or(0) : 0;
  return {userId(), state.profile->level, state.townName, picture, 0};
}

// "741111000001" gives 11000001, the coins. A shorter id is read whole, and one that isn't a
// number gives 0, which `Add` and `Take` refuse.
int Town::ItemOf(const std::string& entityId)
{
  constexpr size_t digits = 8;
  const size_t start = entityId.size() > digits ? entityId.size() - digits : 0;
  return Text::ToNumber<int>(std::string_view(entityId).substr(start)).value_or(0);
}

int Town::Count(int item) const
{
  switch (KindOf(item)) {
    case Gems:
      return state.profilePayment->money;
    case Coins:
      return state.profile->token;
    case Experience:
      return state.profile->exp;
    case Pieces:
      return CountIn(state.debrisList, item, &Vo::Debris::count);
    case Friendship:
      return CountIn(state.orderBuildingFriendshipList, item, &Vo::OrderBuildingFriendship::friendshipExp);
    case Currencies: {
      const auto* entry = state.profileInfoList.Get(InfoKey(InfoOf(item)));
      return entry ? Text::ToNumber<int>((*entry)->info).value_or(0) : 0;
    }
    case Wrapping:
      return item / 10000 == wrappers ? CountIn(state.wrapperList, item, &Vo::GoodsWrapper::count)
                                      : CountIn(state.giftList, item, &Vo::GoodsGift::count);
    default: {
      // This list is a map of maps, with the item as the key of both levels.
      const auto* entry = state.itemList.Get(item);
      return entry ? CountIn(*entry, item, &Vo::ModuleItem::count) : 0;
    }
  }
}

// Overwrites the count without any check, deed or change of level. Those are up to `Add` and
// `Take`.
void Town::Set(int item, int count)
{
  // These records have the same members except for the one with the item number, so that one is
  // passed as a pointer to member.
  const auto put = [&](auto& record, auto id) {
    record.userId = userId();
    record.*id = item;
    record.count = count;
  };
  switch (KindOf(item)) {
    case Gems:
      state.profilePayment->money = count;
      break;
    case Coins:
      state.profile->token = count;
      break;
    case Experience:
      state.profile->exp = count;
      break;
    case Pieces: {
      auto& pieces = Entry(state.debrisList, item);
      pieces = {userId(), std::to_string(item), count};
      break;
    }
    case Friendship: {
      auto& friendship = Entry(state.orderBuildingFriendshipList, item);
      friendship.userId = userId();
      friendship.friendshipId = item;
      friendship.friendshipExp = count;
      break;
    }
    case Currencies:
      Info(InfoOf(item)) = std::to_string(count);
      break;
    case Wrapping:
      if (item / 10000 == wrappers) {
        put(Entry(state.wrapperList, item), &Vo::GoodsWrapper::itemId);
      } else {
        put(Entry(state.giftList, item), &Vo::GoodsGift::itemId);
      }
      break;
    default: {
      auto& owned = Entry(state.itemList[item], item);
      put(owned, &Vo::ModuleItem::itemDefId);
      // The first four digits of the item: 40010001 gives 4001.
      owned.type = item / 10000;
      break;
    }
  }
}

void Town::Add(int item, int count, Source source)
{
  if (item <= 0 || count < 0) throw Refused{};
  if (KindOf(item) == PlaneTickets) {
    // Tickets are counted in a private record, and neither `NoteGain` nor `Set` sees them.
    int& given = Private<Tickets>().given;
    given = Sum(given, count);
    Did(MissionConditionType::None, item, count);  // lets the travel office count it now
    return;
  }
  // Called before `Set`, while `Count` still gives the old amount.
  Depots(data_, *this).NoteGain(item, count, source);
  Set(item, Sum(Count(item), count));
  if (KindOf(item) == Coins) Did(MissionConditionType::ObtainGoldCount, item, count);
  if (KindOf(item) != Experience) return;
  Did(MissionConditionType::ObtainExpCount, item, count);
  // Comes after `Set`, because it compares the new experience with the table.
  RaiseLevel();
}

void Town::Take(int item, int count)
{
  if (item <= 0 || count < 0) throw Refused{};
  const int owned = Count(item);
  // Checked before anything is written, so a refusal leaves the count as it was. Taking 0 passes
  // and adds no entry.
  if (owned < count) throw Refused{NotEnough};
  if (count > 0) Set(item, owned - count);
}

void Town::Gain(const Vo::IntMap& amounts, int times)
{
  for (const auto& [entityId, count] : amounts) Gain(entityId, Product(count, times));
}

// Takes the amounts one by one, so if a later one is refused, the earlier ones are already gone
// from `state`. `World::Alone` and `World::KeepWhole` forget the held towns when a step throws.
void Town::Pay(const Vo::IntMap& amounts, int times)
{
  for (const auto& [entityId, count] : amounts) Pay(entityId, Product(count, times));
}

void Town::Stow(const Vo::IntMap& amounts, Source source)
{
  // Asks about all amounts together before the first is added, so a refusal here adds nothing.
  if (!Depots(data_, *this).HasRoom(amounts, source)) throw Refused{};
  for (const auto& [entityId, count] : amounts) Add(ItemOf(entityId), count, source);
}

void Town::PayToSkip(int coolDownId, int secondsLeft)
{
  const auto* prices = data_.Find(&Vd_game_speedupConfig::coolDownId, coolDownId);
  // Without a price list for this wait, nothing is taken.
  if (prices) Take(gems, Prices::Waiting(*prices, secondsLeft));
}

// The last row of the table only has the experience that ends the last level, so it isn't a level.
void Town::RaiseLevel()
{
  const auto& levels = data_.Rows<Module_profile_levelConfig>();
  int highest = 0;
  for (const auto& row : levels) highest = std::max(highest, row.level - 1);
  Vo::ModuleProfile& profile = *state.profile;
  // Experience isn't used up by a level, and one gain can reach several levels, hence the loop.
  // With table rows 1 to 3, `highest` is 2 and the loop stops there.
  while (profile.level < highest) {
    const auto* next = data_.Find(&Module_profile_levelConfig::level, profile.level + 1);
    if (!next || profile.exp < next->exp) break;
    // Must come before the presents. A present of experience calls this function again through
    // `Gain`, and with the old level it would give the same present once more. The outer loop then
    // goes on from the level reached inside.
    profile.level++;
    Did(MissionConditionType::PlayLevel);
    const auto* present = data_.Find(&Module_profile_levelup_bonusConfig::level, profile.level);
    if (!present) continue;
    for (const auto& reward : present->rewards) {
      if (!reward.entityID.empty()) Gain(reward.entityID, reward.value);
    }
  }
}

// The result can be `type` itself, so it must not outlive the argument.
const std::string& Town::InfoKey(const std::string& type) const
{
  const std::string& key = data_.Setting(type);
  return key.empty() ? type : key;
}

std::string& Town::Info(const std::string& type)
{
  const std::string& key = InfoKey(type);
  auto& entry = state.profileInfoList[key];
  if (!entry) {
    entry = std::make_shared<Vo::ModuleProfileInfo>();
    entry->userId = userId();
    // Entries whose key is a name and not a number get the type 0.
    entry->infoType = Text::ToNumber<int>(key).value_or(0);
  }
  return entry->info;
}

// If the entry isn't JSON, `value` stays as the caller made it. Reading goes through `Info`, so it
// also adds a missing entry.
void Town::ReadInfo(const std::string& type, const Type& valueType, void* value)
{
  if (const auto json = Json::Parse(Info(type))) RecordJson::Read(*json, valueType, value);
}

int Town::Build(int defId, const std::string& cell, int facing)
{
  const auto* row = data_.Find(&Vd_buildingConfig::buildingDefId, defId);
  // Only this one cell is checked, and only on the building's own layer. Refusing here comes
  // before a number is used up.
  if (!row || BuildingAt(cell, row->layer)) throw Refused{};
  const int number = NewNumber();
  Vo::Building& building = Entry(state.buildingList, number);
  building.userId = userId();
  building.buildingDefId = defId;
  building.orient = facing;
  building.decorId = number;
  building.cutRibbon = true;
  // Must follow the entry in `buildingList`, where `Place` looks up the kind of building.
  Place(cell, row->layer, number);
  return number;
}

void Town::Place(const std::string& cell, int layer, int number)
{
  // With number 0 nothing is found, so the layer's type becomes 0 too. The building itself stays
  // in `buildingList`; only the cell changes.
  const auto* building = state.buildingList.Get(number);
  const auto* row =
      building ? data_.Find(&Vd_buildingConfig::buildingDefId, (*building)->buildingDefId) : nullptr;
  auto& ground = state.groundList[cell];
  if (!ground) {
    ground = std::make_shared<Vo::Ground>();
    ground->userId = userId();
    ground->gridId = cell;
  }
  (layer == 1 ? ground->layer1 : layer == 2 ? ground->layer2 : ground->layer3) = number;
  (layer == 1   ? ground->layer1Type
   : layer == 2 ? ground->layer2Type
                : ground->layer3Type) = row ? row->type : 0;
  // A cell with three empty layers is dropped, so removing the last building leaves no entry
  // behind.
  if (ground->layer1 + ground->layer2 + ground->layer3 == 0) state.groundList.erase(cell);
}

Vo::Building* Town::BuildingAt(const std::string& cell, int layer) const
{
  const auto* ground = state.groundList.Get(cell);
  if (!ground) return nullptr;
  // Highest layer first, so index i stands for layer 3 - i. Layer 0 lets all three through, and
  // the first number with a building wins. An empty layer has 0, which `NewNumber` never gives.
  const int numbers[] = {(*ground)->layer3, (*ground)->layer2, (*ground)->layer1};
  for (int i = 0; i < 3; i++) {
    if (layer != 0 && layer != 3 - i) continue;
    const auto* building = state.buildingList.Get(numbers[i]);
    if (building) return building->get();
  }
  return nullptr;
}
