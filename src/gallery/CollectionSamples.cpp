/*
 * Registers example contents for the windows of the collection and the handbook. These windows get
 * no arguments: the functions write the sample state straight into the shared proxies and return
 * an empty list. So each sample starts with Begin, which sets the player's level and clears
 * earlier progress, and then adds its own. The level and progress of the running game are
 * overwritten by this.
 */
#include "collection/CollectorProxy.h"
#include "collection/HandbookProxy.h"
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "items/town/UserDataManager.h"
#include "net/records/profile.h"

namespace {

constexpr int windmill = 22030003, roseArch = 22010004, weathercock = 22020006, sundial = 22030002;

// The data of a player with this level and collection.
CollectorProxy* Begin(int level, const std::vector<int>& collected = {})
{
  UserDataManager::Instance()->user->level = level;
  auto* const holder = CollectorProxy::Instance();
  holder->NewOrClear();
  holder->handBooksDic.clear();
  HandbookProxy::Instance()->ClearNewFlowerList();
  // Each of these items is marked as finished under the entity that its own request names.
  for (const int item : collected)
    holder->UpdateCollectorProgress(item, CollectorProxy::RequestOf(item)->entityId, 0, true);
  return holder;
}

Args SomeCollected()
{
  auto* const holder = Begin(12, {windmill, weathercock});
  // The last argument is false here: these two are only on the way, with a progress of 8 and 2.
  holder->UpdateCollectorProgress(roseArch, CollectorProxy::RequestOf(roseArch)->entityId, 8, false);
  holder->UpdateCollectorProgress(sundial, CollectorProxy::RequestOf(sundial)->entityId, 2, false);
  holder->UpdateDebris("741212000002", 4);
  return {};
}

Args Details(int item)
{
  SomeCollected();
  // Chosen after SomeCollected, whose Begin clears this same proxy; the clearing can't touch the
  // choice then.
  CollectorProxy::Instance()->currentItemID = item;
  return {};
}

// The last series has all its flowers.
Args SomeRecorded()
{
  auto* const holder = Begin(12);
  for (const int flower : {tulip, daisy, rose}) holder->UpdateHandBookProgress(flower, "0", 10);
  holder->UpdateHandBookProgress(sunflower, "0", 6);
  holder->UpdateHandBookProgress(lavender, "0", 2);
  HandbookProxy::Instance()->AddFlowerToNewFlowerList(lily);
  return {};
}

Args AllRecorded()
{
  auto* const holder = Begin(20);
  for (const auto* series : CollectorProxy::Suits(CollectorProxy::HandbookSeries)) {
    for (const int flower : series->collections) {
      // A flower that already counts as collected, for example through an earlier series, gets no
      // second update.
      if (!holder->IsHandBookCollected(flower)) holder->UpdateHandBookProgress(flower, "0", 10);
    }
  }
  return {};
}

Args Page(int flower)
{
  SomeRecorded();
  // The handbook's page reads its flower from the same field as the details of the collection, so
  // the last sample to set it decides for both.
  CollectorProxy::Instance()->currentItemID = flower;
  return {};
}

REGISTER Samples{{WindowName::CollectorPanel, SomeCollected},
                 {WindowName::CollectorItemDetailPanel, [] { return Details(sundial); }, "things"},
                 {WindowName::CollectorItemDetailPanel, [] { return Details(26020001); }, "pieces"},
                 {WindowName::CollectorItemDetailPanel, [] { return Details(windmill); }, "collected"},
                 {WindowName::CollectorSuccessPanel, [] { return Details(sundial); }},
                 {WindowName::HandbookPanel, SomeRecorded},
                 {WindowName::HandbookPanel,
                  [] {
                    Begin(9);
                    // The type is written out, because a lambda without a return type can't deduce
                    // one from empty braces.
                    return Args{};
                  },
                  "first time"},
                 {WindowName::HandbookPanel, AllRecorded, "complete"},
                 {WindowName::HandbookItemDetailPanel, [] { return Page(sunflower); }},
                 {WindowName::HandbookItemDetailPanel, [] { return Page(rose); }, "recorded"},
                 {WindowName::HandbookItemDetailPanel, [] { return Page(40020001); }, "pond"},
                 {WindowName::TheNewFlowerPanel, [] {
                    // Begin comes first, as it clears the handbook's list; the new levels then end
                    // at the player's level, 11.
                    Begin(11);
                    HandbookProxy::Instance()->newLevels = {10, 11};
                    return Args{};
                  }}};

}  // namespace
