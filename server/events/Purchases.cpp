/*
 * Turns a paid product into goods for a town, then updates the event records that depend on it. An
 * unknown product is refused before anything changes.
 */
#include "server/events/Purchases.h"

#include "net/records/events.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "server/events/Events.h"
#include "server/net/Refused.h"

namespace {

enum ProductType { Gems = 1, Pack = 3 };

Vo::ActivityVoLP& RecordOf(Town& town, const Events::Row& event)
{
  // The lookup inserts an empty pointer for a new event, which must be filled before use.
  auto& record = town.state.activityList[std::to_string(event.indexId)];
  if (!record) {
    record = std::make_shared<Vo::ActivityVoLP>();
    record->userId = town.userId();
    record->activityId = event.indexId;
    record->eventId = event.eventId;
  }
  return *record;
}

// Of a pack, in the order of its text.
Vo::IntMap Inside(const Vd_game_payConfig& product)
{
  // Stays empty if the text doesn't parse.
  Vo::IntMap inside;
  if (const auto json = Json::Parse(product.package)) RecordJson::Read(*json, TypeOf<Vo::IntMap>(), &inside);
  return inside;
}

}  // namespace

void Purchases::Book(const GameData& data, Town& town, const std::string& productId, int now)
{
  const auto* product = data.Find(&Vd_game_payConfig::productId, productId);
  if (!product) throw Refused{};
  if (product->type == Gems) {
    town.Add(Town::gems, product->count);
  } else {
    town.Gain(Inside(*product));
  }
  // Each running event that the player's level allows adds the full price to its own total.
  for (const auto* event : Events::Running(data, Events::ThankYou, now)) {
    if (town.state.profile->level < event->triggerLv) continue;
    auto& extra = RecordOf(town, *event).extra;
    if (!extra) extra = std::make_shared<Vo::ActivityVoLP::ExtraExt>();
    extra->totalPrice += product->price;
  }
  // The offer is the row whose `eventId` is this product. Its count is set, so booking again
  // leaves 1.
  const auto* offer = data.Find(&Events::Row::eventId, productId);
  if (product->type == Pack && offer) RecordOf(town, *offer).count = 1;
}
