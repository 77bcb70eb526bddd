#pragma once

// The results of calls about guilds, with the numbers that the game expects. Only `Done` and `Joined` mean
// that something has changed.
namespace GuildStatus {

constexpr int Done = 1, InGuild = 2, NameTaken = 3, Full = 4, TooSoon = 5, NoRight = 6, LevelTooLow = 7,
              NoSuchGuild = 9, AskedTooMany = 10, AskedAlready = 11, Withdrawn = 12, TooManyDeputies = 13,
              IsDeputy = 14, TooManyWaiting = 15, InNone = 17, Joined = 18, InOther = 19;

// gifts
constexpr int MustWait = 20, TooManyGifts = 21, HasEnded = 22;

// the big order
constexpr int NotNow = 23, NotWanted = 24, TooManyGoods = 25, WrongData = 27, NotReached = 28,
              TakenAlready = 29;

}  // namespace GuildStatus
