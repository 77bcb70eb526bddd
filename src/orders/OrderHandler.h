#pragma once

// Not built yet: the events of the order board.

struct OrderHandler {
  static inline bool canTrackRewardRequest = true;  // no reward is being asked for
};
