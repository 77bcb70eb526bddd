#pragma once

#include <optional>
#include <string>

#include "boot/AFlower.h"

// Asks the content server for the versions of all channels and uses the record of this channel.
class CheckVersionFlow : public Kel::AFlower {
 public:
  using Record = Verdania::Config::VersionInfoConfig;

  Routine DoFlow() override;
  std::optional<Record> SearchVersionInfo(const std::string& text);
  static std::string TimeStamp();  // added to an address, so that no cache answers

 private:
  Routine CheckVersionState();
  Routine ReadServerVersionInfo();

  std::optional<Record> versionInfo;
};
