#pragma once

#include <vector>

#include "core/news/Proxy.h"

// The features that open at a certain level. Nothing uses those without a comment.
enum class FeatureCategory {
  SYS_ID_17000001 = 17000001,  // more rooms for the flower shop
  SYS_ID_17000002 = 17000002,
  SYS_ID_17000003 = 17000003,
  SYS_ID_17000004 = 17000004,
  SYS_ID_17000005 = 17000005,  // watering trees
  SYS_ID_17000006 = 17000006,
  SYS_ID_17000007 = 17000007,
  SYS_ID_17000008 = 17000008,
  SYS_ID_17000009 = 17000009,
  SYS_ID_17000010 = 17000010,
  SYS_ID_17000011 = 17000011,
  SYS_ID_17000012 = 17000012,
  SYS_ID_17000013 = 17000013,  // the letters and the truck
  SYS_ID_17000014 = 17000014,  // the first train
  SYS_ID_17000015 = 17000015,  // the second train
  SYS_ID_17000016 = 17000016,
  SYS_ID_17000017 = 17000017,
  SYS_ID_17000018 = 17000018,  // the market
  SYS_ID_17000019 = 17000019,
  SYS_ID_17000020 = 17000020,
  SYS_ID_17000021 = 17000021,  // the guild
  SYS_ID_17000022 = 17000022,
  SYS_ID_17000023 = 17000023,
  SYS_ID_17000024 = 17000024,
  SYS_ID_17000025 = 17000025,  // more land
  SYS_ID_17000026 = 17000026,
  SYS_ID_17000027 = 17000027,
  SYS_ID_17000028 = 17000028,
  SYS_ID_17000029 = 17000029,  // the collection
  SYS_ID_17000030 = 17000030,
  SYS_ID_17000031 = 17000031,
  SYS_ID_17000032 = 17000032,
  SYS_ID_17000033 = 17000033,  // friends
  SYS_ID_17000034 = 17000034,  // the mail
  SYS_ID_17000035 = 17000035,  // the guild's message board
  SYS_ID_17000036 = 17000036,  // the daily present
  SYS_ID_17000037 = 17000037,  // the little stall
  SYS_ID_17000038 = 17000038,
  SYS_ID_17000039 = 17000039,  // the handbook
  SYS_ID_17000042 = 17000042   // Basil, who works at the little stall
};

// Tells the level at which a feature opens, and whether it is open for the player of a town.
class FeatureProxy : public Proxy<FeatureProxy> {
 public:
  static constexpr int ownLevel = -1;  // use the level of the player whose town this holder belongs to

  bool IsAvailable(FeatureCategory cat, int level = ownLevel) const;
  std::vector<FeatureCategory> AvailableFeatures(int level = ownLevel) const;
  int GetAvailableLevel(FeatureCategory cat) const;  // -1 for a feature that never opens

 private:
  int LevelToAsk(int level) const;
};
