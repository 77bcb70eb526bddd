#pragma once

#include <map>
#include <string>
#include <vector>

#include "Classes.h"

// The functions and classes that only one source file knows. The release build compiles several files of a
// folder as one, and there a call could reach the function of another file. So such names differ within a
// folder.
class LocalNames {
 public:
  // Returns the names in this file that an earlier file of its folder has too, each as "orders/A.cpp:5: …".
  std::vector<std::string> Add(const SourceFile& file);

 private:
  std::map<std::string, std::string> files_;  // by folder and name
};
