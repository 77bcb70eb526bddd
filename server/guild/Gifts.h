#pragma once

#include "server/guild/Guilds.h"

// The gifts that wait for a member, by the player who gave them. The member's game adds them to the member's
// things without asking how many there are. So a member who takes them only gets those that the game knows
// about.
struct WaitingGifts {
  Vo::IntMap known, fresh;
  REFLECTED_RECORD

  int count() const;
};

// What the members of a guild ask each other for. A request is a part of the member's entry in the guild:
// `giftItemId` and `askNum` tell what is still missing, and `cd` is the beginning of the phase `cdType`.
struct Gifts {
  enum Phase { Idle, Asking, Resting };

  static WaitingGifts& For(World& world, int userId);
  static void Ask(World& world, Vo::CocMember& member, int item);
  static void Give(World& world, int giver, Vo::CocMember& asker, int count);
  // Ends the member's request, or the time between two requests, when it is over.
  static void Update(const World& world, Vo::CocMember& member);
  // A player who has asked in one guild must also wait in the next one.
  static void Join(World& world, Vo::CocMember& member);
  // Ends the member's request. The gifts that still wait for the member are sent by letter.
  static void Leave(World& world, Vo::CocMember& member);
};
