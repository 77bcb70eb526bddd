#pragma once

#include <string>
#include <vector>

#include "net/records/people.h"
#include "server/core/World.h"

// A letter on its way. Without a sender it comes from the game, signed by June, and may have things in it:
//   Letters::Send(world, userId, {.title = "letter_rank_title", .text = "letter_rank", .words = {"3"},
//                                 .things = Amounts::Of(row.rewards)});
// Such texts are ids, as the reader's language decides; words may be too. What a player writes stays as it
// is.
struct Letter {
  std::string title, text;
  std::vector<std::string> words;  // for {0}, {1} in the text
  Vo::IntMap things;               // how many of each entity
  int sender = 0;
  REFLECTED_RECORD
};

// The letters of all, from when they are sent until they are thrown away.
struct Letters {
  using Page = Vo::MapOf<Vo::MailUnread>;
  static constexpr size_t pageSize = 30;

  static void Send(World& world, int userId, const Letter& letter);

  // A page in the reader's language, after so many that the game has already: of the unread ones from the
  // oldest on, of the read ones from the last that was read.
  static Page Unread(World& world, Town& reader, int from, size_t count = pageSize);
  static Page Read(World& world, Town& reader, int from, size_t count = pageSize);
  static bool HasNews(World& world, int userId);  // unread ones that the game wasn't given yet
  static void Forget(World& world, int userId);   // what the game was given: it begins anew

  // Puts an unread letter to the read ones and answers what lies in it; refused for any other.
  static Vo::IntMap Open(World& world, int userId, int number);
  static void ThrowAway(World& world, int userId, const std::vector<int>& numbers);  // of the read ones
  static bool HasBox(World& world, int userId);  // no letter has ever come before
};
