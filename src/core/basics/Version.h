#pragma once

#include <string>
#include <tuple>

namespace Kel {

// The version of the resources, "1.10.8". The first two numbers belong to the app, the third to the content.
struct Version {
  int master = 0, minor = 0, revised = 0;

  explicit Version(const std::string& text);  // parts that are missing or no numbers count as 0
  std::pair<int, int> big() const { return {master, minor}; }
};

}  // namespace Kel
