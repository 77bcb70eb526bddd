#pragma once

#include <map>
#include <string>

#include "tests/TestFolder.h"

// Windows of one's own, in a package that has nothing else:
//   TestWindows windows{{{"Kitchen", "<object name=\"Room\"><Panel/><RoomPanel/></object>"}}};
class TestWindows {
 public:
  using Layouts = std::map<std::string, std::string>;  // by the name of the window, others as "Thing/Rose"

  explicit TestWindows(const Layouts& layouts);
  ~TestWindows();
  TestWindows(const TestWindows&) = delete;

  const TestFolder folder;
};
