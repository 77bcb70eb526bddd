#pragma once

#include <map>
#include <string>

#include "tests/TestFolder.h"

// A package that contains only the windows of a test:
//   TestWindows windows{{{"Kitchen", "<object name=\"Room\"><Panel/><RoomPanel/></object>"}}};
class TestWindows {
 public:
  // By the name of the window; other layouts as "Thing/Rose".
  using Layouts = std::map<std::string, std::string>;

  explicit TestWindows(const Layouts& layouts);
  ~TestWindows();
  TestWindows(const TestWindows&) = delete;

  const TestFolder folder;
};
