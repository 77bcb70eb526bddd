#pragma once

#include "production/making/IWorkmenServerDataHandler.h"

// Reads the things that wait in a town's mine.
class MineServerDataHandler : public IWorkmenServerDataHandler {
 public:
  void ParseServerInfo(const GameInitAck& ack) override;
};
