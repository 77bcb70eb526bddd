// Likes, and the box with gifts for players who like a town: "upvote.…".

#include "config/data/items.h"
#include "config/data/player.h"
#include "platform/base/Text.h"
#include "server/core/Durations.h"
#include "server/net/Answers.h"
#include "server/social/Neighbourliness.h"
#include "server/social/Neighbours.h"

namespace {

constexpr int mostGifts = 100;
constexpr int collectionCoins = 18000002;  // the player gets some for each like

// The towns that a player has liked today.
struct LikesOfToday {
  std::vector<int> towns;
  REFLECTED_RECORD
};
REFLECT_RECORD(LikesOfToday, towns)

// The times when neighbours' boxes became empty.
struct EmptyBoxes {
  Vo::IntMap since;
  REFLECTED_RECORD
};
REFLECT_RECORD(EmptyBoxes, since)

// One number in the profile entries of a town. The game reads it there.
class Entry {
 public:
  Entry(Town& town, const char* name) : text_(town.Info(std::string("USER_INFO_TYPE_UPVOTE_") + name)) {}
  operator int() const { return Text::ToNumber<int>(text_).value_or(0); }
  void operator=(int number) { text_ = std::to_string(number); }
  void operator+=(int number) { *this = *this + number; }

 private:
  std::string& text_;
};

// The likes of a town and the gifts in its box. The game reads them in the profile.
struct Likes {
  explicit Likes(Town& town)
      : sum(town, "SUM"), gift(town, "ITEM"), gifts(town, "ITEMNUM"), givenAway(town, "SENDITEMSUM")
  {
  }
  Entry sum, gift, gifts, givenAway;
};

void TellToday(Town& town, const LikesOfToday& today, int now)
{
  const int count = static_cast<int>(today.towns.size());
  Entry(town, "DAY") = count;
  Entry(town, "STAGE") = count;
  Entry(town, "DAY_TIME") = now;
  town.WriteInfo("USER_INFO_TYPE_UPVOTE_VISITEDFRIENDS", today.towns);
}

Json Tell(Town& town, int award)
{
  const Likes likes(town);
  return Json::Object({{"upvoteRewardItemId", int(likes.gift)},
                       {"upvoteRewardCount", int(likes.gifts)},
                       {"upvoteTotalRewardCount", int(likes.givenAway)},
                       {"upvoteTotalCount", int(likes.sum)},
                       {"upvoteSum", int(likes.sum)},
                       {"awardId", award}});
}

Reply TellLikes(const Call& call)
{
  return Tell(call.town, 0);
}

// Gives the caller one gift from the box, if there is one and the caller's level is high enough for it.
int TakeGift(const Call& call, Likes& likes, int owner)
{
  const int gift = likes.gift;
  const auto* item = call.data().Find(&Module_item_defConfig::itemDefId, gift);
  if (!item || likes.gifts < 1 || item->unlockLv > call.town.state.profile->level) return 0;
  call.town.Add(gift, 1);
  likes.gifts += -1;
  likes.givenAway += 1;
  if (likes.gifts > 0) return gift;
  likes.gift = 0;
  call.world.Shared<EmptyBoxes>().since[owner] = call.world.now();
  return gift;
}

// A player can like each town once a day, and only a certain number of towns a day. The robot's town can't be
// liked.
Reply Like(const Call& call)
{
  Town& liked = call.TownOf(1);
  auto& today = call.Today<LikesOfToday>();
  const bool isRobot = liked.isNeighbour() && call.world.SheetOf(liked.userId()).relation() == "robot";
  if (liked.userId() == call.town.userId() || isRobot ||
      std::ranges::count(today.towns, liked.userId()) > 0 ||
      static_cast<int>(today.towns.size()) >= call.data().constants().dailyLikeLimit) {
    throw Refused{};
  }
  today.towns.push_back(liked.userId());
  TellToday(call.town, today, call.world.now());
  Likes likes(liked);
  const int award = TakeGift(call, likes, liked.userId());
  likes.sum += 1;
  liked.Did(MissionConditionType::GainCertainLikeCount);
  Neighbourliness::LikeBack(call.world, liked.userId(), call.town.userId());
  call.town.Add(collectionCoins,
                Text::ToNumber<int>(call.data().Setting("LikeCurrencyBonusCount")).value_or(0));
  return Tell(liked, award);
}

// Only an empty box can be filled. The player can't take gifts back.
Reply FillBox(const Call& call)
{
  const auto& item = call.Item(1);
  const int count = call.Count(2);
  Likes likes(call.town);
  if (likes.gifts > 0 || count > mostGifts || item.warehouseId < 1) throw Refused{};
  call.town.Take(item.itemDefId, count);
  likes.gift = item.itemDefId;
  likes.gifts = count;
  return {};
}

// Puts a gift that every visitor can use into a neighbour's box.
void FillForVisitors(const GameData& data, Town& town, int now)
{
  constexpr int someGifts = 5, friends = 17000033, flowers = 4001;
  const auto* feature = data.Find(&Vd_game_system_unlockConfig::sysId, friends);
  std::vector<int> choice;
  for (const auto& item : data.Rows<Module_item_defConfig>()) {
    const bool fitsAll = feature && item.unlockLv <= feature->level;
    if (item.itemDefId / 10000 == flowers && fitsAll) choice.push_back(item.itemDefId);
  }
  if (choice.empty()) return;
  Likes likes(town);
  likes.gift = choice[static_cast<size_t>(town.userId() + now / day) % choice.size()];
  likes.gifts = someGifts;
}

REGISTER NeighbourLife{"presents", [](Neighbour& neighbour) {
                         Vo::IntMap& boxes = neighbour.world.Shared<EmptyBoxes>().since;
                         const std::string key = std::to_string(neighbour.userId);
                         const int* since = boxes.Get(key);
                         if (!since || neighbour.until < *since + day) return;
                         boxes.erase(key);
                         FillForVisitors(neighbour.world.data, neighbour.town(), neighbour.until);
                       }};

REGISTER Answers{{"upvote.getInfo", TellLikes}, {"upvote.click", Like}, {"upvote.addReward", FillBox}};
REGISTER AnswerPart{"game.bubble", [](const Call& call) {
                      return Reply{{"likeCount", int(Likes(call.town).sum)}};
                    }};

REGISTER OnArrival{[](World& world, Town& town) {
  const auto& today = town.Today<LikesOfToday>(world.now());
  if (today.towns.empty()) TellToday(town, today, world.now());
  // A neighbour's town gets its first gifts when it is made.
  if (town.isNeighbour() && Likes(town).givenAway == 0 && Likes(town).gifts == 0)
    FillForVisitors(world.data, town, world.now());
}};

}  // namespace
