#pragma once

#include <string>

#include "guild/bigorder/COCBigOrderInfo.h"
#include "server/guild/GuildStatus.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"

// Base of stories about the guild's big order. Robin plays, and Ben is the head of her guild.
class GuildOrderPlay : public Play {
 protected:
  using Phase = COCBigOrderPhase;
  static constexpr int house = 28970001, bouquet = 43010002;
  static constexpr int wantsTulips = 82010001, wantsHoney = 82010002, wantsBouquets = 82010003;

  // Both get new towns. No neighbours join the guild.
  void CreateGuild(const Start& robin, const Start& bens);
  Json Round() { return ben.Do("coc.bigOrder"); }
  // Passes time until this phase has begun. The house asks the server by itself.
  void Await(Phase phase);
  void AwaitOrder();  // until members can hand in tulips, honey and bouquets for the first order of a round
  int SecondsLeft();  // of the phase
  int Submit(int request, int count);  // Ben hands in; returns the status
  static int Points(int thing);        // for one piece

  static Ref<Object> Row(size_t place);                   // a wanted thing in the order's window
  static Player::Result HandIn(size_t place, int count);  // Robin chooses the number and hands in
  static Ref<Object> TakeButton(size_t place);            // in the window of Robin's own rewards
  void CompareOrder();  // the order's entries in the game must be those of the server

  Caller ben{server, "Ben"};
};
