#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "config/data/items.h"
#include "core/news/Proxy.h"
#include "net/records/events.h"

// Holds the player's collections, pieces and handbook. Some things are locked until the player has finished
// their collection. A collection asks either for items, which the player hands in, or for pieces, which count
// as soon as they are found.
class CollectorProxy : public Proxy<CollectorProxy>, public IProxy {
 public:
  using Suit = Vd_item_collection_suitConfig;
  using Request = Module_item_defConfig::collectionRequest_;
  enum SuitType { HandbookSeries = 1, CollectionSuit = 2 };

  Vo::MapOf<Vo::Collections> collectionsDic;  // by the id of the thing
  Vo::MapOf<Vo::Debris> debrisDic;            // by the id of the piece
  Vo::MapOf<Vo::HandBooks> handBooksDic;
  std::vector<int> collectDoneSuitIDList;  // series of the handbook that are finished
  int collectedCoin = 0;

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  // Collections. A thing without a collection counts as collected.
  bool IsCollected(int defId) const;
  bool IsCanCollect(int itemDefID) const { return RequestOf(itemDefID) != nullptr; }
  static const Request* RequestOf(int itemDefID);  // null for a thing without a collection
  static bool IsForPieces(const Request& request);
  int GetCollectorProgressCount(int itemID) const;
  int GetDebrisCount(const std::string& entityID) const;
  int GetDebrisCount(int itemID) const;
  int GetOwnCount(const std::string& entityId) const { return GetDebrisCount(entityId); }
  int CountFor(const Request& request, int itemID) const;  // pieces found or items handed in
  void UpdateCollectorProgress(int itemID, const std::string& entityID, int count, bool isDone);
  void UpdateDebris(const std::string& entityID, int count);

  // The handbook
  int GetHandBookProgressCount(int itemID) const;
  bool IsHandBookCollected(int defId) const;
  void UpdateHandBookProgress(int itemID, const std::string& key, int count);

  // Suits, sorted by level, and the one that is shown.
  static std::vector<const Suit*> Suits(SuitType type);
  int CurrentCollectionSuitID = 0;
  int currentItemID = 0;     // the thing whose window is open
  bool isRewardDue = false;  // its reward is still to be paid by CollectorSuccessPanel
  const Suit* currentCollectionSuitConfig() const;
  int GetCurrentSuitProgress() const;
  bool FinishSeries();  // adds series that are complete now; false when there is no new one

  // Things that can be claimed now. They get red dots.
  bool IsShowCollectorRed = false;
  int collectorRedID = 0;                              // the first of them
  std::vector<std::pair<int, int>> meetConditionList;  // suit id and index in the suit
  bool IsContainSuit(int suitId) const;
  void ProcessingData();

  // Pieces that are left over after a collection was finished, by entity id. They are exchanged for coins.
  const Vo::IntMap& GetCoversionDebris();
  void RemoveConversionDebris();

  // Only for scripts. Those without a suit are about the one that is shown.
  bool IsHandBook(int itemDefID) const;  // a flower of this series of the handbook
  bool IsHandBook(const Suit* suitConfig, int itemDefID) const;
  bool IsDoneCurrentSuit() const;  // everything in it is collected
  bool IsDoneSuit() const;         // `collectDoneSuitIDList` contains it
  void UpdateCurrentSuitState();   // adds it there
  std::map<int, const Module_item_defConfig*> GetItemConfigsBySuitID(int id) const;
  static std::map<int, const Suit*> collectionSuitConfigDict();  // all suits by their ids

 private:
  int LevelOfPlayer() const;
  bool IsReady(const Suit& suit, int itemID) const;
  Vo::IntMap coversionDebris;
  int userId_ = 0;
};
