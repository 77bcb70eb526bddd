#pragma once

#include "core/BaseCSEventHandler.h"
#include "production/MineEvent.h"

// Opens the mine's panel, and tells the server what is dug and taken.
class MineHandler : public BaseCSEventHandler {
 public:
  MineHandler() { RegistEvent(&MineEvent::All); }
  void handler(const std::string& eventType, const Args& param) override;

 private:
  static void Start(const std::string& gridId, int layer, int tool);
  static void MineSuccess(const Value& value);
  static void MineFail(int tool);
};
