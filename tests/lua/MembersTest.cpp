/*
 * Checks how scripts use C++ classes through the global `game`: creating records, calling methods,
 * reading and setting fields, and listening to events. Expressions run through Eval, which turns
 * the result into text, so a case is just a pair of strings. The garden is a single object shared
 * by C++ and the scripts, so tests change it on one side and look at it from the other. Components
 * are found in the scene instead. The last test compares the messages for wrong use.
 */
#include <gtest/gtest.h>

#include "platform/lua/LuaEnv.h"
#include "platform/lua/LuaError.h"
#include "platform/scene/Object.h"
#include "platform/scene/Scene.h"
#include "tests/samples/Barn.h"
#include "tests/samples/Garden.h"
#include "tests/samples/Gardener.h"

namespace {

// Tests the use of members that aren't in a REFLECT list.
class MembersTest : public testing::Test {
 protected:
  // The garden outlives each test, so it is set back to its defaults before the script gets hold
  // of it.
  MembersTest()
  {
    *Garden::Instance() = {};
    lua.Run("garden = game.Garden.Instance()", "test");
  }
  ~MembersTest() override { Scene::Clear(); }

  // tostring keeps whole numbers and floats apart, as "3" and "3.0", so the cases also show which
  // kind came back.
  std::string Eval(const std::string& expression)
  {
    lua.Run("result = tostring(" + expression + ")", "test");
    return lua.global().Get("result").ToText();
  }

  LuaEnv lua;
};

TEST_F(MembersTest, CallsMethodsAndReadsFields)
{
  // The cases run in this order on one garden, and later ones build on earlier ones. Rake() twice
  // brings raked_ to 2, so raked, area and the number of beds join to "2", "160" and "0". The
  // visit of Ann has to come before the cases that look for her. Distance({3, 4}) is 5 and
  // Distance({x = 0, y = 2}) is 2, together 7.0; a point may be a list or have named fields.
  const std::pair<const char*, const char*> cases[] = {
      {"garden:Receive(game.Visit.new(), 2)", "2"},
      {"garden:Receive({who = 'Ann', coins = 1})", "6"},  // a record from a table, and a default value
      {"garden:Earn({coins = 2})", "2"},
      {"garden:Earn({coins = 2}, {{coins = 3}, garden.best})", "14"},
      {"game.Visit.new({who = 'Eve', coins = 3}).who", "Eve"},
      {"garden:Find('Ann')", "6"},
      {"garden:Find('Bob')", "nil"},
      {"garden:Measure(3)", "3.0"},  // uses the overload for whole numbers
      {"garden:Measure(1.5)", "-1.5"},
      {"garden:Rake():Rake() == garden", "true"},
      {"garden.raked_", "2"},
      {"garden.raked .. garden.area", "2160"},                              // both are methods
      {"garden:raked() .. game.Garden.area() .. #garden:beds()", "21600"},  // so they may also be called
      {"garden:IsSame(garden)", "true"},
      {"garden.width", "40"},  // from the base of a template
      {"garden:Load(garden.barrow) + garden.barrow.loads", "2"},
      {"garden.onVisit == garden", "false"},  // it has the same address
      {"garden.beds[4]", "tulips"},
      {"(function() garden.raked = 8 return garden.raked_ end)()", "8"},
      {"#garden.visits .. garden.visits[2].who", "2Ann"},
      {"garden:Known()[2].who", "Ann"},
      {"garden.visitor.age", "7"},  // a weak pointer
      {"game.Garden.path", "behind the house"},
      {"game.Garden.width + game.Garden:Measure(2)", "42.0"},  // the class stands for its only object
      {"game.Garden.gates", "1"},
      {"game['Garden.Season'].Summer", "4"},
      {"game.Garden.Season.Autumn", "5"},
      {"game.Child.Mood.Glad", "1"},                                // from its base
      {"game.KResourceModule.GetResourceFullPathType.InApp", "1"},  // the class itself is closed
      {"game.Barn.new():Find('apple').fruit", "apple"},
      {"table.concat({select(2, game.Barn.new():Weigh())})", "8kg"},  // its parameters come after the answer
      {"game.Barn.new():Fill({{fruit = 'fig'}})[2].fruit", "plum"},
      {"game.Barn.new():Distance({3, 4}) + game.Barn.new():Distance({x = 0, y = 2})", "7.0"},
      {"game.Barn.Distance({0, 1}, {0, 3})", "2.0"},  // needs no barn
      {"game.Barn.new():Words(1, 'fig') .. game.Barn.new():Words({1, 'fig'})", "2 1 fig2 1 fig"},
      {"game.Barn.new():Count({{count = 2}, {count = 3}})", "5"},
      {"game.Barn.new():Count(game.Barn.new():All())", "8"},
      {"game.Barn.new():FindAll(function(crate) return crate.count > 3 end)[1].fruit", "apple"},
  };
  for (const auto& [expression, result] : cases) EXPECT_EQ(Eval(expression), result) << expression;
  const auto gardener = Object::New("gardener")->Add<Gardener>();
  lua.global().Set("gardener", gardener);
  // Setting a field through the class name reaches the same garden as the instance does.
  lua.Run("gardener.plants = 5 game.Garden.gates = 2 garden.best.coins = 10 game.Garden.raked = 7", "test");
  EXPECT_EQ(gardener->plants, 5);
  // `gates` is static, so the reset of the garden doesn't cover it. The exchange puts back the 1
  // that the cases above expect.
  EXPECT_EQ(std::exchange(Garden::gates, 1), 2);
  EXPECT_EQ(Garden::Instance()->best.coins, 10);
  EXPECT_EQ(Garden::Instance()->raked(), 7);
}

// A class without `Instance` stands for the only one in the scene.
TEST_F(MembersTest, FindsTheOnlyComponentOfItsClass)
{
  const auto gardener = Object::New("gardener")->Add<Gardener>();
  // An inactive object must be found too.
  gardener->object()->SetActive(false);
  lua.Run("game.Gardener.plants = game.Gardener.plants + 1", "test");
  EXPECT_EQ(gardener->plants, 4);
  EXPECT_EQ(Eval("game.Gardener.gameObject.name"), "gardener");
  const auto another = Object::New("another")->Add<Gardener>();
  // With two gardeners the class name no longer says which one is meant, so it is an error and not
  // a choice of the first.
  EXPECT_THROW(Eval("game.Gardener.plants"), LuaError);
  lua.global().Set("another", another);
  another->object()->Destroy();  // at the end of this frame
  // The other gardener still exists at this point but is already passed over, so the name is clear
  // again.
  EXPECT_EQ(Eval("game.Gardener.plants"), "4");
  another->object()->DestroyNow();
  EXPECT_THROW(Eval("game.Gardener.Pick(another)"), LuaError);  // not by the other one
}

TEST_F(MembersTest, SeesObjectsAsWhatTheyAre)
{
  // The guest is seen with the members of its actual class, whatever type the field has.
  EXPECT_EQ(Eval("garden.guest.age"), "7");
  EXPECT_EQ(Eval("garden.guest:Greet()"), "Hi! I am Tim");
  EXPECT_EQ(Eval("garden.guest:Greet('Ann')"), "Hello Ann");  // only its base has this overload
  // A method called through a class name is the one of that class, so the "Hi!" of the more
  // special greeting is missing.
  EXPECT_EQ(Eval("game.Guest.Greet(garden.guest)"), "I am Tim");
  EXPECT_EQ(Eval("garden:Ask(garden.guest)"), "Hi! I am Tim");
  // `visitor` is a weak pointer, so it is `guest` that keeps the new object alive. The guest has
  // to be set first.
  lua.Run("garden.guest = game.Guest.new('Eve') garden.visitor = garden.guest", "test");
  EXPECT_EQ(Garden::Instance()->visitor.lock(), Garden::Instance()->guest);
  EXPECT_EQ(Garden::Instance()->guest->Greet(), "I am Eve");
}

TEST_F(MembersTest, ListensToEventsWithRecords)
{
  lua.Run("function thank(visit) visit.coins = visit.coins + 1 last = visit.who end", "test");
  lua.Run("listen(garden, 'onVisit', thank)", "test");
  // The listener gets the visit itself and not a copy: its extra coin makes 2, and the 1 passed
  // along makes 3.
  EXPECT_EQ(Garden::Instance()->Receive({"Zoe", 1}, 1), 3);
  EXPECT_EQ(Eval("last"), "Zoe");
  // Scripts can also raise an event by calling it, which reaches the same listener.
  lua.Run("visit = game.Visit.new() visit.who = 'Ann' garden.onVisit(visit)", "test");
  EXPECT_EQ(Eval("last"), "Ann");
  lua.Run("unlisten(garden, 'onVisit', thank)", "test");
  EXPECT_TRUE(Garden::Instance()->onVisit.empty());
}

TEST_F(MembersTest, GoesOnFromObjectToObject)
{
  // The vector must not grow after this, as the links point into it.
  std::vector<Barn> barns(50000);
  for (size_t i = 1; i < barns.size(); i++) barns[i - 1].next = &barns[i];
  lua.global().Set("barn", &barns[0]);
  // Each step replaces the global by a value made from its own field. The last barn has no next,
  // which reads as nil and ends the loop.
  lua.Run("while barn.next do barn = barn.next end", "test");
  EXPECT_EQ(lua.global().Get("barn").As<Barn*>(), &barns.back());
}

TEST_F(MembersTest, SaysWhatIsWrong)
{
  // Eval only takes expressions, so assignments are wrapped in load() and the loop in a function.
  // Each case names the part of the message that has to appear; the rest may differ.
  const std::pair<const char*, const char*> cases[] = {
      {"garden:Find(3)", "Garden.Find: argument 1 has to be a text"},
      {"garden:Receive()", "Garden.Receive: argument 1 has to be a Visit"},
      {"garden:Receive({whom = 'Ann'})", "Visit has no field 'whom'"},
      {"garden.Rake()", "'Rake' needs an object before it, with a colon"},
      {"game.Guest.Greet(garden)", "'Greet' isn't of Garden"},
      {"game.Garden.Dig()", "Garden has no 'Dig'"},
      {"load('garden.area = 3')()", "scripts can't set this"},
      {"load('garden.raked = nil')()", "has to be a whole number"},
      {"listen(garden, 'raked', print)", "this is no event"},
      {"(function() for i in 3 do end end)()", "this isn't a function"},  // it must end
      {"garden:Open(nil)", "attempt to call a nil value"},                // scripts can't make its argument
      {"game.Diary.Read('/etc/passwd')", "scripts reach no class 'Diary'"},
  };
  for (const auto& [expression, problem] : cases) {
    try {
      Eval(expression);
      // Unlike FAIL this doesn't leave the test, so the remaining cases still run.
      ADD_FAILURE() << expression;
    } catch (const LuaError& error) {
      EXPECT_NE(std::string(error.what()).find(problem), std::string::npos) << error.what();
    }
  }
}

}  // namespace
