/*
 * Adds source texts one after another and checks that a name local to one file is reported when
 * another file of the same folder has it too. The object remembers earlier files, so the order of
 * the calls matters.
 */
#include "tools/weave/LocalNames.h"

#include <gtest/gtest.h>

namespace {

using Lines = std::vector<std::string>;

TEST(LocalNames, DifferWithinAFolder)
{
  LocalNames names;
  const char* const text =
      "namespace {\n"
      "struct Row {\n  struct Part {\n    int a;\n  };\n};\n"
      "int Count(int a)\n{\n  return a;\n}\n"
      "}  // namespace\n"
      "static void Show()\n{\n}\n"
      "void Map::Add(int a)\n{\n  Count(a);\n}\n";
  EXPECT_EQ(names.Add({"map/Map.cpp", text}), Lines());
  EXPECT_EQ(names.Add({"shop/Shop.cpp", text}), Lines());
  EXPECT_EQ(names.Add({"map/Road.cpp", text}), (Lines{"map/Road.cpp:7: map/Map.cpp also has a Count",
                                                      "map/Road.cpp:2: map/Map.cpp also has a Row",
                                                      "map/Road.cpp:12: map/Map.cpp also has a Show"}));
  // Neither Part, which was nested before, nor a Count without a body is a clash.
  EXPECT_EQ(names.Add({"map/Way.cpp", "namespace {\nstruct Part {\n  int a;\n};\nint Count();\n}\n"}),
            Lines());
}

}  // namespace
