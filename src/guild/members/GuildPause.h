#pragma once

// A player who has left or disbanded a guild must wait a day before joining or founding another one. The
// server decides this. The device remembers the time too, so that the game can say so before the player pays
// for something that can't be used yet.
struct GuildPause {
  static constexpr int length = 86400;

  static void Remember(int quitTime);  // when the player has left a guild; below 1 if never
  static int QuitTime();
  static int Left(int quitTime = QuitTime());  // in seconds
};
