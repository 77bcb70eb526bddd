#include "catalogue/UIFactoryDisplayRule.h"

#include <map>
#include <set>

UIFactoryDisplayRule::Mode UIFactoryDisplayRule::GetRule(const std::string& tab, const std::string& smallTab)
{
  // Tabs with things that have no limit. Only the number of placed things is shown.
  static const std::map<std::string, std::set<std::string>> single{
      {"3_fs_tab_icon_trees", {"-1"}},
      {"4_fs_tab_icon_flowerShop",
       {"1_fs_button_class_floor", "3_fs_button_class_furniture", "4_fs_button_class_activity"}},
      {"6_fs_tab_icon_decoration",
       {"1_fs_button_class_wattle", "2_fs_button_class_wood", "3_fs_button_class_statue",
        "4_fs_button_class_water", "5_fs_button_class_activity"}}};
  const auto found = single.find(tab);
  return found != single.end() && found->second.contains(smallTab) ? Mode::Single : Mode::Pair;
}
