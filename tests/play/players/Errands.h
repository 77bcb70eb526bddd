#pragma once

#include <set>
#include <string>

#include "tests/play/players/Florist.h"

// What a player does once a day beside the garden: presents, letters, friends, the market, the guild, the
// fair, rankings, the newspaper, the collection and the store. Each begins at its level.
//   Errands errands(game, robin, ben.userId);
//   errands.Run();
class Errands {
 public:
  // `friendId` is another player, who visits this player's town and trades with its owner.
  Errands(Game& game, Florist& player, int friendId) : game_(game), player_(player), friendId_(friendId) {}

  void Run();

 private:
  using Result = Player::Result;
  using Step = std::function<Result()>;

  // Each does one thing, and returns whether it has done something.
  bool TakePresent();
  bool TakeOlivesPresent();
  bool ReadLetter();
  bool Visit();
  bool TakeMoney();
  bool Offer();
  bool BuyAtStall();
  bool MeetPartner();
  bool GoToFair();
  bool TakeRankReward();
  bool ReadNewspaper();
  bool Collect();
  bool FillHandbook();
  bool BuyInStore();
  bool DoGuildMission();
  bool HelpWithGuildOrder();
  bool WriteOnBoard();
  bool VisitGiftHouse();

  // In the friend's town
  Result Follow();
  Result Like();
  Result WaterTrees();
  Result BuyFromShelves();
  Result JoinFair();
  Result ComeHome();

  Step Tap(const Target& target) const;
  Step Sees(const std::string& window) const;
  Step Rest(double seconds) const;
  Step TapShelf(int place) const;  // of the open market
  Result Until(const std::function<bool()>& isSo, const std::string& what) const;
  void Confirm() const;  // closes the dialog that tells the result, if there is one
  bool DidOnce(const std::string& what, const std::vector<Step>& steps);  // at most once a day

  Game& game_;
  Florist& player_;
  const int friendId_;
  std::set<std::string> done_;  // today
};
