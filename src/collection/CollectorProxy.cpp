/*
 * Keeps the records of the collection, the handbook and the pieces, and works out from them what
 * is collected, what can be claimed and which pieces are spare. Init takes the records over from
 * the server; later changes come in through the Update methods. These don't refresh the claimable
 * things, which stay as they are until ProcessingData runs again. The spare pieces need an order
 * too: GetCoversionDebris fills the list that RemoveConversionDebris later takes away. The
 * registrations at the top let other modules reach the coins, the pieces and the collected state.
 */
#include "collection/CollectorProxy.h"

#include <algorithm>

#include "collection/HandbookProxy.h"
#include "config/ConfigManager.h"
#include "core/basics/StringFormat.h"
#include "core/news/SessionParts.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/ID.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "net/GameInitAck.h"
#include "platform/base/Text.h"

REGISTER SessionParts::Holder(HolderPlace::Collector, [] { return CollectorProxy::Automatic(); });

// Each game mode has its own holder, so reading and adding must both go through Same(mode) to hit
// the same balance.
REGISTER ForeignCurrencies::Join(
    static_cast<int>(ItemType::CollectionCoin),
    {[] { return true; }, [](GameMode mode) { return CollectorProxy::Same(mode)->collectedCoin; },
     [](GameMode mode, int by) { CollectorProxy::Same(mode)->collectedCoin += by; }});

REGISTER FeatureAnswers::Answer(FeatureAnswers::IsCollected, [](int itemDefId) {
  return CollectorProxy::Automatic()->IsCollected(itemDefId);
});

REGISTER FeatureAnswers::Answer(FeatureAnswers::UpdateDebris, [](const std::string& entityId, int count) {
  CollectorProxy::Instance()->UpdateDebris(entityId, count);
});

namespace {

// A fruit counts as collected when its tree is. Both ids have the same last four digits.
int CollectedAs(int itemDefId)
{
  // For example, 40040012 becomes 26010012. An id of another kind is returned unchanged.
  constexpr std::pair<int, int> IDMap[] = {{4004, 2601}, {4005, 2602}};
  for (const auto& [fruit, tree] : IDMap) {
    if (ID::ItemSubType(itemDefId) == fruit) return tree * 10000 + ID::ItemOrder(itemDefId);
  }
  return itemDefId;
}

std::string PieceOf(const std::string& entityID)
{
  return std::to_string(EntityBehaviourUtil::ItemDefId(entityID));
}

template <class Record>
std::shared_ptr<Record> Find(const Vo::MapOf<Record>& records, int collectionId)
{
  // Compares the id inside the record, not the key of the map: Init keeps the keys of the server,
  // while HandIn files new records under their collectionId.
  const auto found = std::ranges::find_if(
      records, [&](const auto& entry) { return entry.second->collectionId == collectionId; });
  return found == records.end() ? nullptr : found->second;
}

template <class Record>
int HandedIn(const Vo::MapOf<Record>& records, int collectionId)
{
  const auto record = Find(records, collectionId);
  int sum = 0;
  if (record) {
    // One record can hold several keys, and all of them count together: 3 under one and 2 under
    // another give 5. Without a record the sum is 0.
    for (const auto& [key, count] : record->progress) sum += count;
  }
  return sum;
}

// Adds to the count in the record of a thing, and creates the record if there is none.
template <class Record>
Record& HandIn(Vo::MapOf<Record>& records, int collectionId, const std::string& key, int count)
{
  auto record = Find(records, collectionId);
  if (!record) {
    record = std::make_shared<Record>();
    record->collectionId = collectionId;
    record->progress[key] = 0;
    records[collectionId] = record;
  }
  // Adds only under a key that the record already has. A new record got its key with 0 just above,
  // so the first count goes through here as well and isn't added twice.
  if (int* const handedIn = record->progress.Get(key)) *handedIn += count;
  return *record;
}

}  // namespace

void CollectorProxy::NewOrClear()
{
  debrisDic.clear();
  collectionsDic.clear();
  isRewardDue = false;  // the new data of the server contains it
}

void CollectorProxy::Init(const GameInitAck& ack)
{
  debrisDic = ack.debrisList;
  for (const auto& [id, told] : ack.collectionInfoList) {
    const Request* request = told ? RequestOf(told->collectionId) : nullptr;
    // A record whose thing asks for nothing in the config is left out.
    if (!request) continue;
    const auto record = std::make_shared<Vo::Collections>(*told);
    // The progress is filed under the entityId of the request, because UpdateCollectorProgress
    // passes that key and HandIn adds to no other. Only the first entry of the server is taken,
    // and an empty progress becomes 0. The record is a copy, so the one in the answer stays as it
    // was.
    record->progress = {{request->entityId, told->progress.empty() ? 0 : told->progress.begin()->second}};
    collectionsDic[id] = record;
  }
  handBooksDic = ack.handbookInfoList;
  // The server may not know the newest series yet, so an empty list changes nothing for the same player.
  const int player = ack.profile ? ack.profile->userId : 0;
  // The exchange stores the new id and gives back the old one, so this block runs only when the
  // player has changed.
  if (std::exchange(userId_, player) != player) {
    collectDoneSuitIDList.clear();
    // Loading data in another mode leaves the handbook state of the player alone.
    if (mode == GameMode::Self) *HandbookProxy::Instance() = HandbookProxy();
  }
  const auto finished = StringFormat::ToIntList(ack.Item("USER_INFO_TYPE_COLLECTED_SERIES", false));
  if (!finished.empty()) collectDoneSuitIDList = finished;
  // A text that isn't a number gives 0 coins.
  collectedCoin = Text::ToNumber<int>(ack.Item("USER_INFO_TYPE_COLLECTION_TOKEN", true)).value_or(0);
  if (Session::Available()) ProcessingData();
}

int CollectorProxy::LevelOfPlayer() const
{
  return UserDataManager::Same(mode)->UserLevel();
}

// Collections

const CollectorProxy::Request* CollectorProxy::RequestOf(int itemDefID)
{
  const auto* row = ConfigManager::Find(&Module_item_defConfig::itemDefId, itemDefID);
  // Only the first request of a row is used. Null means that the thing can't be collected, so
  // callers have to check for it.
  return row && row->isCollection && !row->collectionRequests.empty() ? &row->collectionRequests.front()
                                                                      : nullptr;
}

bool CollectorProxy::IsForPieces(const Request& request)
{
  // Whatever isn't a plain item counts as a piece.
  return EntityBehaviourUtil::ModuleType(request.entityId) != EntityBehaviourModuleType::Item;
}

bool CollectorProxy::IsCollected(int defId) const
{
  const int collected = CollectedAs(defId);
  // What IsCanCollect turns down counts as collected, so that a condition on it can be met. For a
  // fruit, this check and the record are both those of its tree.
  if (!IsCanCollect(collected)) return true;
  const auto record = Find(collectionsDic, collected);
  return record && record->isDone;
}

int CollectorProxy::GetCollectorProgressCount(int itemID) const
{
  return HandedIn(collectionsDic, itemID);
}

int CollectorProxy::GetDebrisCount(const std::string& entityID) const
{
  return GetDebrisCount(EntityBehaviourUtil::ItemDefId(entityID));
}

int CollectorProxy::GetDebrisCount(int itemID) const
{
  const auto* pieces = debrisDic.Get(itemID);
  return pieces ? (*pieces)->count : 0;
}

int CollectorProxy::CountFor(const Request& request, int itemID) const
{
  return IsForPieces(request) ? GetOwnCount(request.entityId) : GetCollectorProgressCount(itemID);
}

void CollectorProxy::UpdateCollectorProgress(int itemID, const std::string& entityID, int count, bool isDone)
{
  // The done mark is overwritten each time, so passing false for a finished thing would open it
  // again.
  HandIn(collectionsDic, itemID, entityID, count).isDone = isDone;
}

void CollectorProxy::UpdateDebris(const std::string& entityID, int count)
{
  const std::string piece = PieceOf(entityID);
  auto& pieces = debrisDic[piece];
  // The first find creates a record with 0. A negative count takes pieces away, as the claim and
  // the exchange do.
  if (!pieces) pieces = std::make_shared<Vo::Debris>(Vo::Debris{userId_, piece, 0});
  pieces->count += count;
}

// The handbook

int CollectorProxy::GetHandBookProgressCount(int itemID) const
{
  return HandedIn(handBooksDic, itemID);
}

bool CollectorProxy::IsHandBookCollected(int defId) const
{
  const auto* flower = ConfigManager::Find(&Module_item_defConfig::itemDefId, defId);
  // The last step is the total that completes a flower. If it is 20, a count of 19 isn't enough. A
  // flower without steps or above the player's level is never complete.
  return flower && !flower->handbookSubmits.empty() && LevelOfPlayer() >= flower->unlockLv &&
         GetHandBookProgressCount(defId) >= flower->handbookSubmits.back();
}

void CollectorProxy::UpdateHandBookProgress(int itemID, const std::string& key, int count)
{
  HandIn(handBooksDic, itemID, key, count);
}

// Suits

std::vector<const CollectorProxy::Suit*> CollectorProxy::Suits(SuitType type)
{
  auto suits = ConfigManager::FindAll(&Suit::type, type);
  // Suits of the same level keep the order they have in the config, so the order of the tabs and
  // of the search in ProcessingData doesn't vary.
  std::ranges::stable_sort(suits, {}, &Suit::level);
  return suits;
}

const CollectorProxy::Suit* CollectorProxy::currentCollectionSuitConfig() const
{
  return ConfigManager::Find(&Suit::suitId, CurrentCollectionSuitID);
}

int CollectorProxy::GetCurrentSuitProgress() const
{
  const Suit* suit = currentCollectionSuitConfig();
  if (!suit) return 0;
  return static_cast<int>(std::ranges::count_if(suit->collections, [&](int item) {
    return suit->type == HandbookSeries ? IsHandBookCollected(item) : IsCollected(item);
  }));
}

bool CollectorProxy::FinishSeries()
{
  const size_t before = collectDoneSuitIDList.size();
  for (const Suit* suit : Suits(HandbookSeries)) {
    // A series that is already listed is skipped, so a second call returns false unless another
    // one has become complete. One without flowers counts as complete, as all_of holds for an
    // empty list.
    const bool isNew = std::ranges::count(collectDoneSuitIDList, suit->suitId) == 0;
    const auto isRecorded = [this](int flower) { return IsHandBookCollected(flower); };
    if (isNew && std::ranges::all_of(suit->collections, isRecorded))
      collectDoneSuitIDList.push_back(suit->suitId);
  }
  return collectDoneSuitIDList.size() > before;
}

// Red dots

bool CollectorProxy::IsReady(const Suit& suit, int itemID) const
{
  const Request* request = RequestOf(itemID);
  const auto* row = ConfigManager::Find(&Module_item_defConfig::itemDefId, itemID);
  // The higher of the two levels decides: a thing of level 12 in a suit of level 15 needs level
  // 15. The row can't be null once there is a request, as RequestOf found the same row.
  return request && LevelOfPlayer() >= std::max(row->unlockLv, suit.level) && !IsCollected(itemID) &&
         CountFor(*request, itemID) >= request->count;
}

void CollectorProxy::ProcessingData()
{
  collectorRedID = 0;
  meetConditionList.clear();
  for (const Suit* suit : Suits(CollectionSuit)) {
    for (size_t i = 0; i < suit->collections.size(); i++) {
      if (!IsReady(*suit, suit->collections[i])) continue;
      // The suits come by level, so this is the first claimable thing of the lowest suit, and 0
      // means none. Every match goes into the list with its place in the suit, which is what
      // IsContainSuit searches.
      if (collectorRedID == 0) collectorRedID = suit->collections[i];
      meetConditionList.emplace_back(suit->suitId, static_cast<int>(i));
    }
  }
  IsShowCollectorRed = collectorRedID != 0;
}

bool CollectorProxy::IsContainSuit(int suitId) const
{
  return std::ranges::count(meetConditionList, suitId, &std::pair<int, int>::first) > 0;
}

// Spare pieces

const Vo::IntMap& CollectorProxy::GetCoversionDebris()
{
  coversionDebris.clear();
  for (const auto& [id, record] : collectionsDic) {
    // Pieces are spare once the thing that asks for them is done.
    const Request* request = record->isDone ? RequestOf(record->collectionId) : nullptr;
    const int count = request && IsForPieces(*request) ? GetDebrisCount(request->entityId) : 0;
    // Assigned, not added: if two finished things ask for the same piece, its count is listed
    // once. Callers get a reference to this list, which the next call rebuilds.
    if (count > 0) coversionDebris[request->entityId] = count;
  }
  return coversionDebris;
}

void CollectorProxy::RemoveConversionDebris()
{
  // Takes away the counts noted in the list, not the present ones. If 4 were listed and 1 was
  // found since, that 1 remains. Clearing the list keeps a second call from subtracting again.
  for (const auto& [entityId, count] : coversionDebris) UpdateDebris(entityId, -count);
  coversionDebris.clear();
}

// Only for scripts

bool CollectorProxy::IsHandBook(int itemDefID) const
{
  return IsHandBook(currentCollectionSuitConfig(), itemDefID);
}

bool CollectorProxy::IsHandBook(const Suit* suitConfig, int itemDefID) const
{
  return suitConfig && suitConfig->type == HandbookSeries &&
         std::ranges::count(suitConfig->collections, itemDefID) > 0;
}

bool CollectorProxy::IsDoneCurrentSuit() const
{
  const Suit* suit = currentCollectionSuitConfig();
  // A suit without things is done, as 0 of 0 is enough; without a current suit the answer is
  // false.
  return suit && GetCurrentSuitProgress() >= static_cast<int>(suit->collections.size());
}

bool CollectorProxy::IsDoneSuit() const
{
  // Reads the stored list instead of counting as IsDoneCurrentSuit does, so a full suit is done
  // here only once it has been entered in that list.
  return std::ranges::count(collectDoneSuitIDList, CurrentCollectionSuitID) > 0;
}

void CollectorProxy::UpdateCurrentSuitState()
{
  if (!IsDoneSuit()) collectDoneSuitIDList.push_back(CurrentCollectionSuitID);
}

std::map<int, const Module_item_defConfig*> CollectorProxy::GetItemConfigsBySuitID(int id) const
{
  std::map<int, const Module_item_defConfig*> things;
  if (const Suit* suit = ConfigManager::Find(&Suit::suitId, id)) {
    // A thing without a row stays in the map with a null pointer, so callers have to check the
    // values.
    for (const int thing : suit->collections)
      things[thing] = ConfigManager::Find(&Module_item_defConfig::itemDefId, thing);
  }
  return things;
}

std::map<int, const CollectorProxy::Suit*> CollectorProxy::collectionSuitConfigDict()
{
  std::map<int, const Suit*> suits;
  for (const Suit* suit : ConfigManager::FindAll<Suit>()) suits[suit->suitId] = suit;
  return suits;
}
