#include "engine/messages/Tell.h"
#include "items/goods/EntityManager.h"
#include "net/GameBubble.h"

// The flowers that a neighbour brings to a player who has nothing left to sow.

namespace {

REGISTER GameBubble::Part([](const Vo::IntMap& news) {
  const int *item = news.Get("seedGiftItem"), *count = news.Get("seedGiftCount");
  if (!item || !count) return;
  EntityManager::Instance()->Do(EntityData(EntityBehaviourType::Gain, *item, *count),
                                EntityParam().AddAnyWay());
  Tell::Dialog("plant_gift", {*count});
});

}  // namespace
