#pragma once

// Not built yet: the tasks of the guild. Until then their tab says so.

#include <memory>

#include "guild/COCSubUI.h"

class COCInfo;

class CocMissionUI : public COCSubUI {
  REFLECTED
 public:
  void Show(const std::shared_ptr<COCInfo>& cocInfo) { object()->SetActive(true); }
  void __RefreshUI() {}
};
