#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>

#include "core/grid/Grid.h"
#include "platform/base/Macros.h"

// Questions and messages from items and the town to features in higher folders. Each feature sets its
// function from its own source file. Until then the function written here is used:
//   REGISTER FeatureAnswers::Answer(FeatureAnswers::IsGrowing, [](int flower) { … });
struct FeatureAnswers {
  struct Answer {
    template <class Question, class F>
    Answer(Question& question, F answer)
    {
      question = std::move(answer);
    }
  };

  // After `true`, new gains wait. After `false` they fly one after another.
  static inline std::function<void(bool collects)> QueueFlights = [](bool) {};
  // Called when a building was moved. Cells are written as the server names them.
  static inline std::function<void(const std::string& from, const std::string& to, int buildingDefId)>
      MoveBuilding = [](const std::string&, const std::string&, int) {};
  // Called when the player has put a thing of this kind on the map.
  static inline std::function<void(int itemDefId)> HideItemHint = [](int) {};
  // Called after each tap on the map.
  static inline std::function<void()> OnMapTapped = [] {};
  // Whether somebody stands on these cells.
  static inline std::function<bool(const Grid& start, const Grid& end)> HasPeople =
      [](const Grid&, const Grid&) { return false; };
  // Called when a flower stand has stopped selling, so that no more customers come for its goods.
  static inline std::function<void(int flowerStandDefId)> ClearBuyInfo = [](int) {};
  // The little stall's partner comes and goes with the customers. The first is called each frame.
  static inline std::function<void()> CheckStartPartner = [] {}, ClearPartner = [] {};
  // Whether a flower of this kind grows in a bed of the town that is shown.
  static inline std::function<bool(int itemDefId)> IsGrowing = [](int) { return false; };
  // Whether the player could still sow something, now or after the next harvest, with this many less of these
  // items. It is also true when none of them can be sown.
  static inline std::function<bool(const std::map<int, int>& given)> KeepsSeeds = [](const auto&) {
    return true;
  };
  // Opens the store for the currency that the player lacks.
  static inline std::function<void(int currencyDefId, bool showTip)> OpenRecharge = [](int, bool) {};
  // Whether the player has collected this kind of thing. What needn't be collected counts too.
  static inline std::function<bool(int itemDefId)> IsCollected = [](int) { return true; };
  // Pieces of things to collect were found, or used for a count below 0.
  static inline std::function<void(const std::string& entityId, int count)> UpdateDebris =
      [](const std::string&, int) {};
  // Friendships with the houses that place orders.
  static inline std::function<void(int friendshipId, int exp)> AddFriendshipExp = [](int, int) {};
};
