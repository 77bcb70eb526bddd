#pragma once

// Ids that stories often use, with the names that players know. Add `using namespace Ids;` to a story.
namespace Ids {

inline constexpr int gems = 10000001, coins = 11000001;
inline constexpr int tulip = 40010001, daisy = 40010002, sunflower = 40010003, rose = 40010006;
inline constexpr int axe = 41010001, wood = 41020001, nails = 41020002, brick = 41020003, deed = 41030001,
                     flag = 41030002, biscuit = 42010001, honey = 42020001;
inline constexpr int bed = 21010001, bench = 22020001, swing = 22020004;
inline constexpr int barn = 24010001, largerBarn = 24010002, bakery = 25010001, mine = 25080002,
                     bouquetTable = 27010001, board = 28100001, cashRegister = 28110001, stand = 28120001,
                     station = 28130001, cafe = 28160001, trophies = 28920001, office = 28930001,
                     ruin = 28990001;
inline constexpr int coast = 92000001;  // the first travel
// What Clara wishes for from strangers and from new friends.
inline constexpr int goodsForCafe[] = {tulip,    sunflower, 40010004, biscuit,
                                       42010002, honey,     43010001, 43010002};

}  // namespace Ids
