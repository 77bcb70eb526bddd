#pragma once

#include "production/IWorkmenServerDataHandler.h"

// Reads what waits in the mine of a town.
class MineServerDataHandler : public IWorkmenServerDataHandler {
 public:
  void ParseServerInfo(const GameInitAck& ack, GameMode mode) override;
};
