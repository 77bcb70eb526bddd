#pragma once

#include "core/news/BaseCSEventHandler.h"
#include "net/records/events.h"
#include "production/mine/MineEvent.h"

// Opens the mine's window, and tells the server when a tool is used and when things are taken.
class MineHandler : public BaseCSEventHandler {
 public:
  MineHandler();

 private:
  void Open(const Args& param);
  void Receive();
  void Start(const std::string& gridId, int layer, int tool);
  void MineSuccess(const std::shared_ptr<Vo::BrushMineAck>& ack);
  void MineFail(int tool);
};
