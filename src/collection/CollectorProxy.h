#pragma once

#include <string>
#include <utility>
#include <vector>

#include "config/data/items.h"
#include "core/Proxy.h"
#include "net/records/events.h"

// What the player has collected. A thing with a collection is locked until that is finished: it asks for other
// things, which are handed in, or for pieces, which count as they are found. The flowers of the handbook are
// handed in too.
class CollectorProxy : public Proxy<CollectorProxy>, public IProxy {
 public:
  using Suit = Vd_item_collection_suitConfig;
  using Request = Module_item_defConfig::collectionRequest_;
  enum SuitType { HandbookSeries = 1, CollectionSuit = 2 };

  Vo::MapOf<Vo::Collections> collectionsDic;  // by the thing
  Vo::MapOf<Vo::Debris> debrisDic;            // by the piece
  Vo::MapOf<Vo::HandBooks> handBooksDic;
  std::vector<int> collectDoneSuitIDList;  // series that were celebrated
  int collectedCoin = 0;

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  // Collections. What no collection asks for counts as collected.
  bool IsCollected(int defId) const;
  static bool IsCanCollect(int itemDefID) { return RequestOf(itemDefID) != nullptr; }
  static const Request* RequestOf(int itemDefID);  // what it asks for; none for a thing without a collection
  static bool IsForPieces(const Request& request);
  int GetCollectorProgressCount(int itemID) const;
  int GetDebrisCount(const std::string& entityID) const;
  int GetOwnCount(const Request& request, int itemID) const;  // towards its collection
  void UpdateCollectorProgress(int itemID, const std::string& entityID, int count, bool isDone);
  void UpdateDebris(const std::string& entityID, int count);

  // The handbook
  static bool IsHandBook(const Suit& suit, int itemDefID);
  bool IsHandBook(int itemDefID) const;  // in the chosen suit
  int GetHandBookProgressCount(int itemID) const;
  bool IsHandBookCollected(int defId) const;
  void UpdateHandBookProgress(int itemID, const std::string& key, int count);

  // Suits, those of the lowest levels first, and the one that the player looks at.
  static std::vector<const Suit*> Suits(SuitType type);
  int CurrentCollectionSuitID = 0;
  int currentItemID = 0;     // whose details are shown
  bool isRewardDue = false;  // it is finished, and the reward hasn't flown to the player yet
  const Suit* currentCollectionSuitConfig() const;
  int GetCurrentSuitProgress() const;
  bool FinishSeries();  // notes those that are complete now; false when there are none

  // What is ready to be claimed, for the red dots.
  bool IsShowCollectorRed = false;
  int collectorRedID = 0;  // the first such thing
  std::vector<std::pair<int, int>> meetConditionList;  // suits and places in them
  bool IsContainSuit(int suitId) const;
  void ProcessingData();

  // Pieces of finished collections, which become coins: by their entity ids.
  const Vo::IntMap& GetCoversionDebris();
  void RemoveConversionDebris();

 private:
  int LevelOfPlayer() const;
  bool IsReady(const Suit& suit, int itemID) const;
  Vo::IntMap coversionDebris;
  int userId = 0;
};
