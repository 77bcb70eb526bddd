#pragma once

// Goes to somebody's town, from where a ranking names them. Nobody visits himself.
struct RankVisit {
  static void FromHall(int userId) { From(4, userId); }
  static void FromNewspaper(int userId) { From(5, userId); }

 private:
  static void From(int trigger, int userId);  // by the number that the server knows the place by
};
