/*
 * Decides whether a town has finished the collection behind an item, and hands out the record of
 * its progress. A fruit is first turned into its tree; then the item table tells whether anything
 * must be collected, and if so the town's record decides.
 */
#include "server/collection/Collections.h"

#include "net/records/events.h"

namespace {

// A fruit counts as collected when its tree is. Both ids have the same last four digits.
int CollectedAs(int item)
{
  constexpr int fruit = 4004, tree = 2601, rareFruit = 4005, rareTree = 2602, size = 10000;
  const int subtype = item / size;
  // For example, 40040012 has the subtype 4004 and becomes 2601 * 10000 + 12 = 26010012. Other
  // subtypes keep their id.
  const int meant = subtype == fruit ? tree : subtype == rareFruit ? rareTree : subtype;
  return meant * size + item % size;
}

}  // namespace

const Module_item_defConfig::collectionRequest_* Collections::RequestOf(const GameData& data, int item)
{
  const auto* row = data.Find(&Module_item_defConfig::itemDefId, item);
  return row && row->isCollection && !row->collectionRequests.empty() ? &row->collectionRequests.front()
                                                                      : nullptr;
}

bool Collections::IsCollected(const GameData& data, const Town& town, int item)
{
  const int collected = CollectedAs(item);
  if (!RequestOf(data, collected)) return true;
  const auto* record = town.state.collectionInfoList.Get(collected);
  return record && (*record)->isDone;
}

void Collections::Need(const Call& call, int item)
{
  if (!IsCollected(call.data(), call.town, item)) throw Refused{};
}

Vo::Collections& Collections::Of(Town& town, int item)
{
  // Takes the id as it is, so pass the tree, not its fruit: IsCollected looks under the tree's id.
  auto& record = town.state.collectionInfoList[item];
  if (!record) record = std::make_shared<Vo::Collections>(Vo::Collections{town.userId(), item, {}, false});
  return *record;
}
