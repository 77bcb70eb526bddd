/*
 * Feeds two small source texts to Classes and checks into which lists HotfixCfg sorts the classes
 * found there. Names turns a list into one string, so order and content are compared together.
 */
#include "tools/weave/HotfixCfg.h"

#include <gtest/gtest.h>

namespace {

std::string Names(const HotfixCfg::Types& types)
{
  std::string names;
  for (const Class* type : types) names += type->name + " ";
  return names;
}

TEST(HotfixCfg, SortsTheClassesOfTheGame)
{
  const SourceFile windows("ui/Windows.h", R"(
    namespace Kel {
    class ShopPanel final : public KelEngine::UI::BigPanel<int>, public Focus {};
    }
    namespace KelEngine::UI {
    template <class T>
    class BigPanel : public UIBasePanel {
      struct Row {};
    };
    })");
  const SourceFile others("net/Others.h", R"(
    class Focus { using Done = Delegate<void()>; };
    namespace Vo { struct Town : SingleInstance<Town> {}; }
    class QbSDK { struct Account {}; };
    namespace { class Hidden : public UIBasePanel {}; })");
  Classes classes;
  classes.Learn(windows);
  // Both texts are learned before the lists are made, since ShopPanel in the first has a base,
  // Focus, that stands in the second.
  classes.Learn(others);
  const HotfixCfg configuration(classes);
  // Classes of Vo, of QbSDK and of a nameless namespace are left out, while the nested Row counts.
  EXPECT_EQ(Names(configuration.by_namespace_KelFramework()),
            "Focus Kel::ShopPanel KelEngine::UI::BigPanel KelEngine::UI::BigPanel::Row ");
  EXPECT_EQ(Names(configuration.by_field()), "Focus ");
  EXPECT_EQ(Names(configuration.subTypes()), "Kel::ShopPanel KelEngine::UI::BigPanel Vo::Town ");
  EXPECT_EQ(Names(configuration.GetTypesByBaseType("Focus")), "Kel::ShopPanel ");
  EXPECT_EQ(configuration.CallLuaDelegate(), std::vector<std::string>{"Focus::Done"});
}

}  // namespace
