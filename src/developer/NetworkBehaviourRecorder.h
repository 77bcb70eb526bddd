#pragma once

#include "core/SingleInstance.h"

// Sends the log files of a developer to the address in the settings. Scripts write them.
class NetworkBehaviourRecorder : public SingleInstance<NetworkBehaviourRecorder> {
  REFLECTED
 public:
  std::vector<float> history;  // frame rates

  void PostNetworkBehaviours();
  void PostFrameRate();

 protected:
  void Awake() override;

 private:
  void Post(const std::string& file, const std::string& done);
  Routine Upload(std::string file, std::string done);

  std::string phpUrl, path, fpsPath;
};
