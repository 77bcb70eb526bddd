#pragma once

#include <map>
#include <string>
#include <utility>

// What the days of a player are like at each level: how long the level lasts, and what the player can't go on
// with. `Florist` writes it while playing.
class Diary {
 public:
  void Write(double seconds);  // how things are now, after so many seconds of play
  std::string Report() const;

 private:
  struct Train {
    int level = 0, leavesAt = 0;
    bool isFilled = false;
  };
  struct Count {
    int all = 0, filled = 0;
  };
  struct Level {
    double begin = 0, end = 0;  // the server's time
    double played = 0;          // the others are seconds too, or are multiplied by them
    double barn = 0, fullBarn = 0, stuckGoods = 0, noLetter = 0, coins = 0;
    int coinsAtEnd = 0;
    std::map<int, double> missing;  // the goods that open letters still need
  };

  void WriteLetters(Level& today, double seconds);
  void WriteTrains();
  std::string Trains(int level, bool isExpress) const;

  std::map<int, Level> levels_;
  std::map<bool, Train> last_;                    // the last train of each kind; true is the express
  std::map<std::pair<int, bool>, Count> trains_;  // by the level at which they came, and by their kind
};
