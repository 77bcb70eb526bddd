#pragma once

#include "core/basics/SingleInstance.h"

// Sends a developer's log files to the address in the settings. Scripts write these files.
class NetworkBehaviourRecorder : public SingleInstance<NetworkBehaviourRecorder> {
  REFLECTED
 public:
  void PostNetworkBehaviours();
  void PostFrameRate();

 protected:
  void Awake() override;

 private:
  void Post(const std::string& file, const std::string& done);
  Routine Upload(std::string file, std::string done);

  std::string phpUrl, path, fpsPath;
};
