#pragma once

#include <functional>
#include <string>
#include <utility>

// What items and the town have to ask of features that stand above them, or tell them. Each feature answers
// from a source file of its own; until then what is written here holds:
//   static const FeatureAnswers::Answer grows(FeatureAnswers::IsGrowing, [](int flower) { … });
struct FeatureAnswers {
  struct Answer {
    template <class Question, class F>
    Answer(Question& question, F answer)
    {
      question = std::move(answer);
    }
  };

  // Gains that are asked for after true fly one after another, from false on.
  static inline std::function<void(bool collects)> QueueFlights = [](bool) {};
  // A building was moved. Cells are as the server names them.
  static inline std::function<void(const std::string& from, const std::string& to, int buildingDefId)>
      MoveBuilding = [](const std::string&, const std::string&, int) {};
  // Whether a flower of this kind stands in a bed of the town now shown.
  static inline std::function<bool(int itemDefId)> IsGrowing = [](int) { return false; };
  // The store for gems and coins, at what the player lacks.
  static inline std::function<void(int currencyDefId, bool showTip)> OpenRecharge = [](int, bool) {};
  // Whether the player has collected this kind of thing. What needn't be collected counts too.
  static inline std::function<bool(int itemDefId)> IsCollected = [](int) { return true; };
  // Pieces of things to collect were found, or used for a count below 0.
  static inline std::function<void(const std::string& entityId, int count)> UpdateDebris =
      [](const std::string&, int) {};
  // Friendships with the houses that place orders.
  static inline std::function<void(int friendshipId, int exp)> AddFriendshipExp = [](int, int) {};
};
