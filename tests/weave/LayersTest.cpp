/*
 * Gives Layers an order of folders from low to high and checks which includes it reports. An
 * include may point to the same layer or a lower one.
 */
#include "tools/weave/Layers.h"

#include <gtest/gtest.h>

namespace {

using Lines = std::vector<std::string>;

TEST(Layers, RefusesIncludesUpwards)
{
  // The plus sign puts two folders on one layer, so map may include shop.
  const Layers layers({"core", "net/records", "map+shop", "hud"});
  EXPECT_EQ(layers.folders(), (Lines{"core", "net/records", "map", "shop", "hud"}));
  const auto faults = [&](const char* file, const char* text) { return layers.Faults(file, text); };

  EXPECT_EQ(faults("map/Map.cpp", "#include \"map/Map.h\"\n\n#include \"hud/Bar.h\"\n#include <map>\n"),
            Lines{"map/Map.cpp:3: map stands below hud and can't include \"hud/Bar.h\""});
  EXPECT_EQ(faults("net/records/Vo.h", "#include \"shop/Shop.h\"\n#include \"hud/Bar.h\"").size(), 2u);
  // The platform isn't in the list, yet it counts as lower than core.
  EXPECT_EQ(faults("platform/base/Text.h", "#include \"core/Debug.h\"").size(), 1u);

  const char* const allowed =
      "#include \"shop/Shop.h\"\n#include \"core/Grid.h\"\n#include \"platform/base/Text.h\"";
  EXPECT_EQ(faults("map/Map.h", allowed), Lines());
  EXPECT_EQ(faults("main.cpp", "#include \"hud/Bar.h\""), Lines());
}

}  // namespace
