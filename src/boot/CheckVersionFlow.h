#pragma once

#include <optional>
#include <string>

#include "boot/AFlower.h"

// Asks the content server for the versions of all channels and takes the record of ours.
class CheckVersionFlow : public Kel::AFlower {
 public:
  using Record = Verdania::Config::VersionInfoConfig;

  Routine DoFlow() override;
  static std::optional<Record> SearchVersionInfo(const std::string& text);
  static std::string TimeStamp();  // makes an address new, so that no cache answers

 private:
  Routine ReadServerVersionInfo();

  std::optional<Record> versionInfo;
};
