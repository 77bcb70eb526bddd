// The collection and the flower handbook: "collection.…".

#include <algorithm>

#include "net/records/events.h"
#include "server/collection/Collections.h"
#include "server/core/TownSheet.h"
#include "server/items/Amounts.h"
#include "server/net/Answers.h"

namespace {

constexpr int pieces = 12;  // ids of pieces begin with this
constexpr int collectionCoins = 18000002;
constexpr const char* finishedSeries = "USER_INFO_TYPE_COLLECTED_SERIES";

// Works for collections and for handbook pages, as both keep their counts in `progress`.
template <class Record>
int HandedIn(const Record& record)
{
  int sum = 0;
  for (const auto& [key, count] : record.progress) sum += count;
  return sum;
}

// A collection that is open to the caller and not finished yet.
struct Open {
  // Checks everything that `Submit` and `FinishCollection` have in common, so an object of this
  // type exists only for a collection that may still be worked on.
  explicit Open(const Call& call) : row(call.Item(1)), record(Collections::Of(call.town, row.itemDefId))
  {
    const auto* asked = Collections::RequestOf(call.data(), row.itemDefId);
    if (!asked || record.isDone || call.town.state.profile->level < row.unlockLv) throw Refused{};
    request = asked;
    wanted = Town::ItemOf(asked->entityId);
  }
  // Cuts off the last six digits: 12000034 gives 12 and is a piece.
  bool needsPieces() const { return wanted / 1000000 == pieces; }

  // `row` must stay declared before `record`, because members are initialised in this order and
  // `record` needs the id from `row`.
  const Module_item_defConfig& row;
  // A reference into the town, so changes through it are changes of the player's collection, even
  // if the `Open` itself is const.
  Vo::Collections& record;
  const Module_item_defConfig::collectionRequest_* request = nullptr;
  int wanted = 0;
};

Reply Submit(const Call& call)
{
  const Open open(call);
  const int count = call.Count(3), missing = open.request->count - HandedIn(open.record);
  // Pieces aren't handed in bit by bit; `FinishCollection` takes them all at once. Other things
  // can't exceed the request: with 7 of 10 handed in, 3 are accepted and 4 are refused.
  if (open.needsPieces() || call.Number(2) != open.wanted || count > missing) throw Refused{};
  call.town.Take(open.wanted, count);
  open.record.progress[open.request->entityId] += count;
  return {};
}

Reply FinishCollection(const Call& call)
{
  const Open open(call);
  if (open.needsPieces()) {
    call.town.Take(open.wanted, open.request->count);
    open.record.progress[open.request->entityId] += open.request->count;
  }
  // For pieces the step above has just filled the progress. For other things this is where an
  // unfinished collection is turned away.
  if (HandedIn(open.record) < open.request->count) throw Refused{};
  // From now on `Open` refuses this collection, so its rewards can't be fetched again. The mark
  // also makes its pieces spare for `Convert`.
  open.record.isDone = true;
  call.town.Stow(Amounts::Of(open.row.collectionRewards));
  return {};
}

// Pieces can only be exchanged after their collection is finished.
bool IsSpare(const Call& call, int piece)
{
  return std::ranges::any_of(call.town.state.collectionInfoList, [&](const auto& entry) {
    const auto* request = Collections::RequestOf(call.data(), entry.second->collectionId);
    return entry.second->isDone && request && Town::ItemOf(request->entityId) == piece;
  });
}

Reply Convert(const Call& call)
{
  for (const auto& [id, count] : call.Counts(1)) {
    const int piece = Town::ItemOf(id);
    const auto* row = call.data().Find(&Module_item_defConfig::itemDefId, piece);
    if (!row || !IsSpare(call, piece)) throw Refused{};
    call.town.Take(piece, count);
    call.town.Gain({{std::to_string(collectionCoins), row->changeToCollectionCoin}}, count);
  }
  return {};
}

// The handbook

const Vo::HandBooks* PageOf(const Town& town, int flower)
{
  for (const auto& [key, page] : town.state.handbookInfoList) {
    if (page->collectionId == flower) return page.get();
  }
  return nullptr;
}

// A page is complete when the count reaches the last entry of `handbookSubmits`, the same goal
// that `SubmitHandbook` uses.
bool IsRecorded(const Call& call, int flower)
{
  const auto* row = call.data().Find(&Module_item_defConfig::itemDefId, flower);
  const auto* page = PageOf(call.town, flower);
  return row && page && !row->handbookSubmits.empty() && HandedIn(*page) >= row->handbookSubmits.back();
}

// No call reports a finished series, so the server finds out by itself.
void NoteFinishedSeries(const Call& call)
{
  constexpr int handbook = 1;
  auto finished = call.town.ReadInfo<std::vector<int>>(finishedSeries);
  for (const auto& suit : call.data().Rows<Vd_item_collection_suitConfig>()) {
    // Series that are already noted are passed over, so the list gets no duplicates.
    const bool isNew = suit.type == handbook && std::ranges::count(finished, suit.suitId) == 0;
    const auto isRecorded = [&](int flower) { return IsRecorded(call, flower); };
    if (isNew && std::ranges::all_of(suit.collections, isRecorded)) finished.push_back(suit.suitId);
  }
  call.town.WriteInfo(finishedSeries, finished);
}

// The reward for completing the page is the last entry of the list.
Vo::IntMap ThanksFor(const Module_item_defConfig& flower)
{
  Vo::IntMap thanks;
  const auto stages = Json::Parse(flower.handbookReward);
  if (!stages || stages->size() == 0) return thanks;
  // With three stages this reads the one at index 2. An unreadable text or an empty list has
  // returned before, so the index can't fall below 0.
  for (const auto& [entityId, count] : (*stages)[stages->size() - 1].members())
    Amounts::Add(thanks, entityId, static_cast<int>(count.whole()));
  return thanks;
}

Reply SubmitHandbook(const Call& call)
{
  const auto& flower = call.Item(1);
  const int count = call.Count(2);
  if (!flower.isHandbook || flower.handbookSubmits.empty() ||
      call.town.state.profile->level < flower.unlockLv)
    throw Refused{};
  auto& page = call.town.state.handbookInfoList[flower.itemDefId];
  // The index operator leaves an empty pointer for a flower without a page, so the page is made
  // here before it is read.
  if (!page)
    page = std::make_shared<Vo::HandBooks>(Vo::HandBooks{call.town.userId(), flower.itemDefId, {}, 0});
  const int missing = flower.handbookSubmits.back() - HandedIn(*page);
  if (count > missing) throw Refused{};
  call.town.Take(flower.itemDefId, count);
  page->progress["0"] += count;
  // Only the call that fills the page goes on to the reward. If 45 of 50 are handed in, 4 more end
  // here, 5 complete the page and 6 were refused above. On a full page nothing is missing, so a
  // further positive count is refused too.
  if (count < missing) return {};
  call.town.Gain(ThanksFor(flower));
  // Must come after the progress is raised, since it reads the page to see whether the series is
  // complete.
  NoteFinishedSeries(call);
  return {};
}

REGISTER TownPart([](const GameData&, Town& town, const TownSheet& sheet, int) {
  // Only the mark is set and no progress is filled in. That is enough for `Open` to refuse these
  // collections and for `Convert` to accept their pieces.
  for (const int thing : sheet.Things("collected")) Collections::Of(town, thing).isDone = true;
});

REGISTER Answers{{"collection.submit", Submit},
                 {"collection.finishCollection", FinishCollection},
                 {"collection.conversion", Convert},
                 {"collection.submitHandbook", SubmitHandbook}};

}  // namespace
