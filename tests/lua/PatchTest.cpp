/*
 * Checks what a script's `patch` does to methods of the game's classes, from both sides. A test
 * installs a Lua function under a class and method name, calls the C++ method as the game would,
 * and compares the result, the written parameters and the globals that the script set. Inside a
 * patch, `builtin` leads back to the method it stands in for, and `nil` instead of a function
 * takes the patch away. The fixture gives each test its own interpreter and one plant. Later tests
 * cover how values are converted, how long a lent object stays usable, and what happens on errors.
 */
#include <gtest/gtest.h>

#include "platform/base/Log.h"
#include "platform/lua/LuaEnv.h"
#include "platform/lua/LuaError.h"
#include "platform/lua/PatchSlot.h"
#include "tests/TestTime.h"
#include "tests/samples/Barn.h"
#include "tests/samples/Garden.h"
#include "tests/samples/Gardener.h"
#include "tests/samples/Shrub.h"

namespace {

class PatchTest : public testing::Test {
 protected:
  // The body of a destructor runs before the members go, so the scene is cleared while the
  // interpreter and the clock still exist.
  ~PatchTest() override { Scene::Clear(); }

  void Run(const std::string& script) { lua.Run(script, "test"); }

  TestTime time;
  LuaEnv lua;
  Ref<Shrub> plant = Object::New("plant")->Add<Shrub>();
};

TEST_F(PatchTest, ReplacesAMethodUntilItIsGivenBack)
{
  plant->height_ = 1;
  // A text that can't be read as a number gives 0 here, not the height of 1 that the method itself
  // would answer. A field of a record is stricter: see ConvertsNumbers, where such a value throws.
  Run("patch('Shrub', 'height', function(self) return self.name .. 7 end)");  // the result isn't a number
  EXPECT_EQ(plant->height(), 0);
  Run("patch('Shrub', 'height', function(self) return 14 / 2 end)");
  EXPECT_EQ(plant->height(), 7);
  Run("patch('Shrub', 'height', nil)");
  EXPECT_EQ(plant->height(), 1);
}

TEST_F(PatchTest, TellsOverloadsApart)
{
  plant->height_ = 0;
  // The number after the function picks the overload: 1 takes a number, 2 takes a word, and none
  // at all means the one without parameters. The patch of overload 1 isn't reached in this test,
  // so the height stays 0.
  Run("patch('Shrub', 'Grow', function(self, by) self:Grow(by + 1) patch('Shrub', 'Grow', nil, 1) end, 1)");
  EXPECT_EQ(plant->Grow("abc"), 6);
  Run("patch('Shrub', 'Grow', function(self, word, by) return #word + by end, 2)");
  // The caller leaves out the second argument, and C++ fills in the default of 2 before the patch
  // runs: 3 letters + 2 = 5. The method itself gave 3 * 2 = 6.
  EXPECT_EQ(plant->Grow("abc"), 5);
  Run("patch('Shrub', 'Grow', function(self) tall = self end)");
  plant->Grow();
  EXPECT_EQ(plant->height_, 0);
  EXPECT_EQ(lua.global().Get("tall").As<Ref<Shrub>>(), plant);
}

TEST_F(PatchTest, ReplacesAnInheritedMethodForOneClass)
{
  const auto fern = Object::New("fern")->Add<Fern>();
  const auto tree = Object::New("tree")->Add<TreeFern>();
  plant->height_ = fern->height_ = tree->height_ = 1;
  // The order of patching doesn't matter: the patch of the base class comes second, but `builtin`
  // still finds it. For the tree that makes 9 * (1 + 3) = 36.
  Run("patch('TreeFern', 'height', function(self) return 9 * builtin(self) end)");
  Run("patch('Fern', 'height', function(self) return builtin(self) + 3 end)");
  EXPECT_EQ(tree->height(), 36);
  EXPECT_EQ(fern->height(), 4);
  EXPECT_EQ(plant->height(), 1);
  // The fern's `builtin` now leads to this patch instead of the method, hence 7 + 3 = 10.
  Run("patch('Shrub', 'height', function(self) return 7 end)");
  EXPECT_EQ(fern->height(), 10);
  EXPECT_EQ(plant->height(), 7);
  Run("patch('Fern', 'height', nil)");
  EXPECT_EQ(fern->height(), 7);
}

TEST_F(PatchTest, GivesWhatAMethodWritesIntoItsParameters)
{
  const Barn barn;
  int weight = 1;
  std::string unit;
  // Values that a method writes into its parameters follow its result, in their order: first the
  // answer, then the weight, then the unit. The unit only goes out, so the script needn't take it
  // as a parameter.
  Run("patch('Barn', 'Weigh', function(self, weight) return true, weight + 1, 'lb' end)");
  EXPECT_TRUE(barn.Weigh(weight, unit));
  EXPECT_EQ(std::to_string(weight) + unit, "2lb");
  // The barn holds 8 crates and adds them to the weight. It was 2 after the first patch, so 10 * 2
  // + 8 = 28.
  Run("patch('Barn', 'Weigh', function(self, weight) return builtin(self, 10 * weight) end)");
  EXPECT_TRUE(barn.Weigh(weight, unit));
  EXPECT_EQ(std::to_string(weight) + unit, "28kg");
  // An argument that is passed on unchanged still stands for the caller's variable, so both calls
  // write into it: 28 + 8 = 36, then 36 + 8 = 44. A copy of 28 would have led to 36.
  Run("patch('Barn', 'Weigh', function(...) seen = select('#', builtin(...)) return builtin(...) end)");
  EXPECT_TRUE(barn.Weigh(weight, unit));
  EXPECT_EQ(std::to_string(weight) + unit, "44kg");  // it was weighed twice
  EXPECT_EQ(lua.global().Get("seen").As<int>(), 3);
  Barn::Crates crates;
  // No result comes before the parameter here, so the first value that the patch returns is
  // already the list.
  Run("patch('Barn', 'Fill', function(self, crates) return {{fruit = 'fig'}} end)");
  barn.Fill(crates);
  EXPECT_EQ(crates.at(0).fruit, "fig");
}

TEST_F(PatchTest, RunsTheMethodLater)
{
  plant->height_ = 1;
  // `builtin` must remember its method and not look at what runs at the moment. It is called here
  // when the patch of Grow has long returned, first within a patch of another method and then
  // after its own patch was removed: 1 + 4 = 5, then 5 + 4 = 9.
  Run("patch('Shrub', 'Grow', function(self, by) asked = by later = function() builtin(self, by) end end, "
      "1)");
  plant->Grow(4);
  EXPECT_EQ(plant->height_, 1);
  Run("patch('Shrub', 'height', function(self) later() return builtin(self) end)");  // in another patch
  EXPECT_EQ(plant->height(), 5);
  EXPECT_EQ(lua.global().Get("asked").As<int>(), 4);
  Run("patch('Shrub', 'Grow', nil, 1) later()");
  EXPECT_EQ(plant->height_, 9);
}

TEST_F(PatchTest, LetsOneFunctionReplaceSeveralMethods)
{
  plant->height_ = 2;
  // One function serves two methods, so `builtin` has to depend on the method being called, not on
  // the function. Patching height a second time replaces the patch and doesn't wrap it, otherwise
  // there would be three calls.
  Run("calls = 0 local function count(...) calls = calls + 1 return builtin(...) end"
      " patch('Shrub', 'height', count) patch('Shrub', 'Count', count) patch('Shrub', 'height', count)");
  EXPECT_EQ(plant->height(), 2);
  EXPECT_EQ(Shrub::Count(1), 8);
  EXPECT_EQ(lua.global().Get("calls").As<int>(), 2);
}

TEST_F(PatchTest, RunsAfterAConstructor)
{
  // The 1 isn't the number of parameters, as this constructor has two. The patch sees the finished
  // object but the arguments as they were given: 20, although the height ended up as 10.
  Run("patch('Shrub', 'new', function(self, name, height) seen = self.name .. name .. height end, 1)");
  const Shrub small("rose", 2), tall("lily", 20);  // the constructor of the second one doesn't return early
  EXPECT_EQ(small.name_, "rose");
  EXPECT_EQ(tall.height_, 10);
  EXPECT_EQ(lua.global().Get("seen").ToText(), "lilylily20");
  Run("patch('Shrub.Pot', 'new', function(pot, size) seen = size end)");
  EXPECT_EQ(Shrub::Pot(4).size(), 4);
  EXPECT_EQ(lua.global().Get("seen").As<int>(), 4);
}

TEST_F(PatchTest, RunsAfterTheConstructorThatAComponentDoesNotWrite)
{
  Run("patch('Shrub', 'new', function(self) self.name = 'green' end)");
  // The patch of the base class runs first, as constructors do, so the name is already "green"
  // when the fronds are added. Without the fern's own patch that of the base still runs.
  Run("patch('Fern', 'new', function(self) self.name = self.name .. self.fronds end)");
  EXPECT_EQ(Object::New("bed")->Add<Fern>()->name_, "green3");
  Run("patch('Fern', 'new', nil)");
  EXPECT_EQ(Object::New("bed")->Add<Fern>()->name_, "green");
  // An error in the patch of a constructor doesn't reach the code that adds the component, unlike
  // the error of a patched method. The object stays as it was built.
  Run("patch('Fern', 'new', function() error('no') end)");
  EXPECT_EQ(Object::New("bed")->Add<Fern>()->name_, "green");
}

TEST_F(PatchTest, PassesAndAnswersValuesOfAllKinds)
{
  const Ref<Gardener> gardener = Object::New("gardener")->Add<Gardener>();
  Run("patch('Shrub', 'Describe', function(self, seed, who) return seed.kind .. tostring(who ~= nil) end)");
  EXPECT_EQ(plant->Describe({"oak", 1}, gardener.get()), "oaktrue");
  EXPECT_EQ(plant->Describe({"oak", 1}, nullptr), "oakfalse");
  Run("patch('Shrub', 'names', function(self, all, more) more[#more + 1] = tostring(all) return more end)");
  EXPECT_EQ(plant->names(true, {"a", "b"}), (Shrub::Names{"a", "b", "true"}));
  Run("patch('Shrub', 'size', function() return 1 end)");
  EXPECT_EQ(plant->size(), Shrub::Size::Large);
  Run("patch('Shrub', 'Count', function(from) return -from end)");
  EXPECT_EQ(Shrub::Count(3), -3);
  // A static method is called without an object that could tell the class, so a patch under the
  // name of a derived class replaces it for the base too. This differs from `height` above, which
  // changed for one class.
  Run("patch('Fern', 'Count', function(from) return from * 2 end)");  // its base has it
  EXPECT_EQ(Shrub::Count(3), 6);
  Run("patch('Kel.tool.Shed', 'Has', function(self, tool) return tool == 'rake' end)");
  EXPECT_TRUE(Kel::tool::Shed().Has("rake"));
}

TEST_F(PatchTest, ReachesMethodsWrittenInTheirClass)
{
  using Kel::tool::Basket;
  // The caller writes no argument, yet the patch gets the two names that the constructor works
  // with.
  Run("patch('Kel.tool.Basket', 'new', function(basket, names) got = #names end)");
  Basket basket;
  EXPECT_EQ(basket.first_, "pear");
  EXPECT_EQ(lua.global().Get("got").As<int>(), 2);
  Run("patch('Kel.tool.Basket', 'Find', function(self, start, from) return start .. from end)");
  EXPECT_EQ(basket.Find("pl", 1), "pl1");
  Run("patch('Kel.tool.Basket', 'Find', nil)");
  EXPECT_EQ(basket.Find("pl", 1), "plum");
}

TEST_F(PatchTest, AnswersReferences)
{
  using Kel::tool::Basket;
  Basket basket;
  Run("patch('Kel.tool.Basket', 'names', function() count = (count or 0) + 1 return {'fig ' .. count} end)");
  // Both references are held at once, so the second answer must not overwrite the first. What a
  // patch answers has to outlive the call and needs a place of its own.
  const Basket::Names &first = basket.names(), &second = basket.names();
  EXPECT_EQ(first[0] + second[0], "fig 1fig 2");
  Run("patch('Kel.tool.Basket', 'Add', function(self, name) last = name return self end)");
  EXPECT_EQ(&basket.Add("fig").Add("nut"), &basket);
  EXPECT_EQ(lua.global().Get("last").ToText(), "nut");
}

TEST_F(PatchTest, RunsTheMethodWhereAPatchAnswersNoObject)
{
  using Kel::tool::Basket;
  Basket basket;
  // None of the three answers can become a reference to a basket. The method runs instead, which
  // is why the fig is really added each time, and the log names the patch.
  for (const char* answer : {"", "return nil", "return 3"}) {
    Run("patch('Kel.tool.Basket', 'Add', function(self, name) " + std::string(answer) + " end)");
    EXPECT_EQ(&basket.Add("fig"), &basket);
    EXPECT_EQ(basket.names().back(), "fig");
    EXPECT_TRUE(Log::lines().back().text.starts_with("the patch of Kel.tool.Basket.Add"));
  }
  // If the method may return none, nil is a valid result.
  plant->mate_ = plant;
  Run("patch('Shrub', 'mate', function(self) return nil end)");
  EXPECT_EQ(plant->mate(), nullptr);
  // Returning nothing isn't the same as returning nil: here the method is asked and gives the
  // mate.
  Run("patch('Shrub', 'mate', function(self) end)");
  EXPECT_EQ(plant->mate(), plant.get());
}

TEST_F(PatchTest, CallsTheMethodThatItStandsInFor)
{
  plant->height_ = 1;
  // The two calls add 2 * 3 and 2 * 1 to the height of 1, which makes 9.
  Run("patch('Shrub', 'Grow', function(self, by) builtin(self, 2 * by) self.name = 'tall' end, 1)");
  plant->Grow(3);
  plant->Grow(1);
  EXPECT_EQ(plant->height_, 9);
  EXPECT_EQ(plant->name_, "tall");
  // The script leaves out the last parameter, and `builtin` takes it from the current call: 4
  // letters * 5 = 20. The default of 2 would have given 8.
  Run("patch('Shrub', 'Grow', function(self, word) return builtin(self, word .. 'd') end, 2)");
  EXPECT_EQ(plant->Grow("abc", 5), 20);
  Run("patch('Shrub', 'Count', function(from) return builtin(from) * 10 end)");
  EXPECT_EQ(Shrub::Count(3), 100);
  // A patch of a static method may take one parameter more than the method has, and then something
  // to pass as `self` comes first. With that form `builtin` needs it as well. Count adds 7, so (3
  // + 7) + (9 + 7) = 26.
  Run("patch('Shrub', 'Count', function(self, from) return builtin(self, from) + builtin(self, 9) end)");
  EXPECT_EQ(Shrub::Count(3), 26);
  Run("patch('Shrub', 'Count', function(self, from) return builtin(9) end)");  // without `self`
  EXPECT_THROW(Shrub::Count(3), LuaError);
  // The number of parameters decides, not the name `self`: `from` is still the 3.
  Run("patch('Shrub', 'Count', function(shrub, from) return from end)");
  EXPECT_EQ(Shrub::Count(3), 3);
  // For this class `self` gives access to the garden's fields even though Load is static: a width
  // of 40 and the 1 that the method answers.
  Run("patch('Garden', 'Load', function(self, barrow) return self.width + builtin(self, barrow) end)");
  EXPECT_EQ(Garden::Load(std::make_shared<Barrow>()), 41);
  Run("patch('Shrub', 'Bloom', function(self, days) return builtin(self, days) end)");
  plant->StartRoutine(plant->Bloom(0));
  EXPECT_EQ(plant->blooms_, 1);
  EXPECT_THROW(Run("builtin(1)"), LuaError);
}

// A patch that only passes everything on changes nothing.
TEST_F(PatchTest, PassesOnWhatAScriptCantHold)
{
  for (const char* method : {"Find", "Has", "FindAll", "All", "Count", "ByFruit", "Largest", "First", "Weigh",
                             "Room", "Sum", "Read", "Words", "At"}) {
    Run("patch('Barn', '" + std::string(method) +
        "', function(...) calls = (calls or 0) + 1 return builtin(...) end)");
  }
  Barn barn;
  EXPECT_TRUE(barn.Has(barn.Find("apple")));
  EXPECT_FALSE(barn.Has(barn.Find("fig")));
  EXPECT_EQ(barn.Count(barn.FindAll([](const Crate& crate) { return crate.count > 3; })), 5);
  EXPECT_EQ(barn.Count(barn.All()), 8);
  // Comparing addresses shows that the very reference goes through the script, not a copy of the
  // list. The writes through First and Room below rely on the same.
  EXPECT_EQ(&barn.All(), &barn.All());
  EXPECT_EQ(barn.ByFruit()["plum"].count, 3);
  EXPECT_EQ(barn.Largest()->fruit, "apple");
  barn.First()->count = 4;
  int weight = 10;
  std::string unit;
  EXPECT_TRUE(barn.Weigh(weight, unit));
  // The first crate is the plums, raised from 3 to 4, so 10 + 5 + 4 = 19.
  EXPECT_EQ(std::to_string(weight) + unit, "19kg");
  // The exception of the method crosses the interpreter with its own type and doesn't turn into a
  // LuaError.
  EXPECT_THROW(barn.At(2), std::out_of_range);
  barn.Room() += 3;
  EXPECT_EQ(barn.Room(), 12);
  Run("patch('Barn', 'Room', function(self, more) return builtin(self, more) end)");  // it has no parameter
  barn.Room()++;
  EXPECT_EQ(barn.Room(), 13);
  EXPECT_EQ(Barn::Sum({1, 2}), 3);
  // The text is picked so that a plain Lua table would lose something: the order of the names, 2.0
  // against 2, and an empty list.
  const std::string reply = R"({"rows":[{"c":1,"b":false},2],"a":2.0,"z":"","x":[],"n":3})";
  EXPECT_EQ(barn.Read(*Json::Parse(reply)), reply);
  EXPECT_EQ(barn.Read(*Json::Parse(R"({"n":3,"a":1})")), R"({"n":3,"a":1})");
  EXPECT_EQ(barn.Words({Value(), "ripe"}), "2  ripe");
  // The lines above make 21 of these calls, without the two of Room after it was patched again.
  // The other two come from the barn's methods using one another, so a new line above changes this
  // number.
  EXPECT_EQ(lua.global().Get("calls").As<int>(), 23);
  Run("patch('Barn', 'Words', function(self) return builtin(self) end)");  // leaves out its parameter
  EXPECT_EQ(barn.Words({3, "figs"}), "2 3 figs");
  EXPECT_THROW(Run("patch('Barn', 'Take', print)"), LuaError);
}

TEST_F(PatchTest, ChangesWhatTheMethodAnswers)
{
  Barn barn;
  Run("patch('Barn', 'FindAll', function(self, isWanted)"
      "  local all = builtin(self, isWanted) all[1].count = 7 return all end)");
  const auto isAny = [](const Crate&) { return true; };
  // The list begins with the plums, so 7 + 5 = 12.
  EXPECT_EQ(barn.Count(barn.FindAll(isAny)), 12);
  Run("patch('Barn', 'FindAll', function(self) return {self:Find('plum'), {fruit = 'fig', count = 4}} end)");
  EXPECT_EQ(barn.FindAll(isAny).back().fruit, "fig");
  Run("patch('Barn', 'All', function(self) local all = builtin(self) table.remove(all) return all end)");
  // The reference is kept over a thousand further answers, so a small ring of reused results would
  // not do.
  const Barn::Crates& fewer = barn.All();
  for (int i = 0; i < 1000; i++) barn.All();
  EXPECT_EQ(fewer.size(), 1);
  EXPECT_EQ(fewer[0].fruit, "plum");
  Run("patch('Barn', 'ByFruit', function(self) local all = builtin(self) all.nut = {count = 2} return all "
      "end)");
  EXPECT_EQ(barn.ByFruit()["nut"].count, 2);
  Run("patch('Barn', 'Largest', function(self) return self:Find('plum') end)");
  const Crate* plums = barn.Largest();
  // The crate came from a script, so nothing in C++ visibly holds it. Collecting garbage and
  // making a hundred barns would overwrite it if its memory had been freed.
  Run("collectgarbage() for i = 1, 100 do game.Barn.new():Find('apple') end");
  EXPECT_EQ(plums->fruit, "plum");
  Run("patch('Barn', 'Find', function() return nil end)");
  EXPECT_FALSE(barn.Find("plum"));
  // The method gets a new list with the first colour exchanged. Its second value is the array it
  // wrote, and index 2 in Lua is index 1 in C++.
  Run("patch('Barn', 'Paint', function(self, colours, litres)"
      "  local doors, used = builtin(self, {'red', colours[2]}, litres) used[2] = 5 return doors, used end)");
  std::array<int, 2> litres{};
  EXPECT_EQ(barn.Paint({"blue", "green"}, litres), (Barn::Doors{"red", "green"}));
  EXPECT_EQ(litres, (std::array{1, 5}));
  // The first call counts a list made by the script, 2, the second the one that was given, 2 + 3.
  Run("patch('Barn', 'Count', function(self, crates)"
      "  return builtin(self, {{count = 2}}) + builtin(self, crates) end)");
  EXPECT_EQ(barn.Count({{"nut", 2}, {"fig", 3}}), 7);
  Run("patch('Barn', 'Count', function(self, crates) return #crates + crates[2].count end)");
  EXPECT_EQ(barn.Count({{"nut", 2}, {"fig", 3}}), 5);
}

// A script may change a part of a server's reply. The rest stays exactly the same.
TEST_F(PatchTest, PassesOnAChangedReply)
{
  // A number keeps the kind it had, so 8.9 becomes 8 and 1.5 becomes 1 where an integer stood,
  // while 2.5 elsewhere stays. The null survives although a Lua table can't hold nil, and empty
  // objects and lists stay apart. A new empty table becomes a list, and a list that gets a name
  // becomes an object.
  const std::pair<const char*, const char*> changes[] = {
      {"reply.a = 8.9", R"({"rows":[{"c":1,"d":{}},{"c":2.5,"d":[]}],"a":8,"z":null,"x":[]})"},
      {"reply.rows[2].c = nil", R"({"rows":[{"c":1,"d":{}},{"d":[]}],"a":1,"z":null,"x":[]})"},
      {"table.remove(reply.rows, 1)", R"({"rows":[{"c":2.5,"d":[]}],"a":1,"z":null,"x":[]})"},
      {"reply.rows[1].c = 1.5 reply.rows[3] = 'new'",
       R"({"rows":[{"c":1,"d":{}},{"c":2.5,"d":[]},"new"],"a":1,"z":null,"x":[]})"},
      {"reply.x.n = {{}, 'new'}",
       R"({"rows":[{"c":1,"d":{}},{"c":2.5,"d":[]}],"a":1,"z":null,"x":{"n":[[],"new"]}})"},
      {"reply = '{}'", "null"}};  // a text stays a text
  const auto reply = Json::Parse(R"({"rows":[{"c":1,"d":{}},{"c":2.5,"d":[]}],"a":1,"z":null,"x":[]})");
  const auto patch = [&](const std::string& change) {
    Run("patch('Barn', 'Read', function(self, reply) " + change + " return builtin(self, reply) end)");
  };
  // Each change starts from the same parsed reply, so this also shows that a script doesn't write
  // into the caller's data.
  for (const auto& [change, expected] : changes) {
    patch(change);
    EXPECT_EQ(Barn().Read(*reply), expected) << change;
  }
  // An index like 7 must find the entry named "7" and keep its place, instead of adding one or
  // turning the object into a list.
  patch("for _, id in ipairs({2, 4, 7, 9, 12, 31}) do reply[id] = 0 end");  // the names are texts
  EXPECT_EQ(Barn().Read(*Json::Parse(R"({"7":1,"2":1,"9":1,"4":1,"12":1,"31":1})")),
            R"({"7":0,"2":0,"9":0,"4":0,"12":0,"31":0})");
  // A reply that contains itself has no end as JSON, so it must be refused.
  patch("reply.a = reply");
  EXPECT_THROW(Barn().Read(*reply), LuaError);
}

TEST_F(PatchTest, ConvertsNumbers)
{
  plant->height_ = 7;
  Run("patch('Shrub', 'height', function(self) return builtin(self) / 2 end)");
  EXPECT_EQ(plant->height(), 3);
  Run("patch('Shrub', 'size', function(self) return 1.5 end)");
  EXPECT_EQ(plant->size(), Shrub::Size::Large);
  Run("patch('Shrub', 'Describe', function(self) return 12 end)");
  EXPECT_EQ(plant->Describe({}, nullptr), "12");
  // The product is 3.3000000000000003 as a double; the text follows Lua's shorter form.
  Run("patch('Shrub', 'Describe', function(self) return 3 * 1.1 end)");
  EXPECT_EQ(plant->Describe({}, nullptr), "3.3");
  Run("patch('Shrub', 'names', function() return {1, 2.5} end)");
  EXPECT_EQ(plant->names(true, {}), (Shrub::Names{"1", "2.5"}));
  Run("patch('Shrub', 'names', function(self, all) return builtin(self, all, {1, 2.5}) end)");
  EXPECT_EQ(plant->names(true, {}).back(), "2.5");
  // Fractions are cut off, not rounded: 5 / 2 gives 2 and 7 / 2 gives 3. The number 3 turns into
  // the text "3", which makes "32" together with the count.
  Run("patch('Shrub', 'Water', function(self, seed) seed.kind = 3 seed.count = seed.count / 2 "
      "seed.days = {seed.days[1] / 2, 4} end)");
  Seed seed{"oak", 5, {7}};
  plant->Water(seed);
  EXPECT_EQ(seed.kind + std::to_string(seed.count), "32");
  EXPECT_EQ(seed.days, (std::vector<int>{3, 4}));
  Run("patch('Shrub', 'Water', function(self, seed) seed.days = nil end)");
  plant->Water(seed);
  EXPECT_TRUE(seed.days.empty());
  // In turn: a text without a number, a number too large for an int, one that is not a number, a
  // missing number and a table in place of a text. A missing list, as above, just empties it.
  for (const char* wrong : {"count = 'many'", "count = 3e9", "count = 0 / 0", "count = nil", "kind = {}"}) {
    Run("patch('Shrub', 'Water', function(self, seed) seed." + std::string(wrong) + " end)");
    EXPECT_THROW(plant->Water(seed), LuaError) << wrong;
  }
}

TEST_F(PatchTest, LendsARecordForTheTimeOfTheCall)
{
  Run("patch('Shrub', 'Water', function(self, seed) seed.count = seed.count + 5 kept = seed end)");
  Seed seed{"oak", 1};
  plant->Water(seed);
  EXPECT_EQ(seed.count, 6);
  // During the call the script wrote into the caller's seed, 1 + 5 = 6. Afterwards it holds a
  // separate record that starts from 1 again, hence 2.
  Run("kept.count = kept.count + 1 count = kept.count");  // a copy of what the method was given
  EXPECT_EQ(seed.count, 6);
  EXPECT_EQ(lua.global().Get("count").As<int>(), 2);
}

// For example the arguments of a window, which opens later.
TEST_F(PatchTest, CopiesALentRecordIntoAListThatTheGameKeeps)
{
  Args kept;
  lua.global().Set("keep", Delegate<void(Args)>([&](const Args& list) { kept = list; }));
  Run("patch('Shrub', 'Water', function(self, seed) keep({seed}) end)");
  Seed seed{"oak", 1};
  plant->Water(seed);
  // If the list still pointed at the caller's seed, this change would show in it.
  seed.kind = "another";
  EXPECT_EQ(Arg<Seed*>(kept, 0)->kind, "oak");
}

TEST_F(PatchTest, RunsTheMethodLaterWithTheRecordThatWasLent)
{
  Run("patch('Garden', 'Receive', function(self, visit) later = function() coins = builtin(self, visit) end "
      "return 0 end)");
  // The visit is a temporary that is gone after this line, so the later call needs its own copy.
  EXPECT_EQ(Garden::Instance()->Receive({"Ben", 3}), 0);
  Run("later()");
  EXPECT_EQ(lua.global().Get("coins").As<int>(), 8);
  EXPECT_EQ(Garden::Instance()->visits.back().who, "Ben");
}

// The object isn't copied, as changes of a copy would be lost. But the only one of a class stays.
TEST_F(PatchTest, LendsTheObjectItself)
{
  Run("patch('Barn', 'Distance', function(self) barn = self return 0 end)"
      " patch('Garden', 'Receive', function(self) garden = self return 0 end)");
  EXPECT_EQ(Barn().Distance({3, 4}), 0);
  // The barn was a temporary too. The script's variable still exists, but using it must raise an
  // error instead of reaching into freed memory.
  EXPECT_THROW(Run("barn:Distance({x = 3, y = 4})"), LuaError);
  Garden::Instance()->Receive({});
  Run("width = garden.width");
  EXPECT_EQ(lua.global().Get("width").As<int>(), 40);
}

// So the script can keep the object and pass it on.
TEST_F(PatchTest, SharesObjectsThatTheGameShares)
{
  const auto tim = std::make_shared<Child>();
  Run("patch('Guest', 'Greet', function(guest) visitor = guest return '' end)");
  tim->Greet();
  EXPECT_EQ(lua.global().Get("visitor").As<std::shared_ptr<Guest>>(), tim);
}

// Unlike parts of the record, it may exist longer.
TEST_F(PatchTest, LendsNoThingToWhichARecordPoints)
{
  struct Helper : Tracked, Guest {
    Helper() : Guest("Ida") {}
  };
  auto helper = std::make_unique<Helper>();
  Garden garden;
  garden.helper = helper.get();
  Run("patch('Garden', 'Receive', function(self) helper = self.helper return 0 end)");
  garden.Receive({});
  Run("known = alive(helper)");
  // The garden only points to the helper, so the end of the call doesn't end the script's access.
  // That ends with the helper itself.
  EXPECT_TRUE(lua.global().Get("known").As<bool>());
  helper.reset();
  Run("known = alive(helper)");
  EXPECT_FALSE(lua.global().Get("known").As<bool>());
}

TEST_F(PatchTest, ReplacesRoutinesByCoroutines)
{
  Run(R"(
    patch('Shrub', 'Bloom', function(self, days)
      return coroutine.create(function()
        for day = 1, days do bloomed = day coroutine.yield() end
      end)
    end))");
  plant->StartRoutine(plant->Bloom(3));
  // Starting a routine runs it at once up to its first yield, and the next step comes as time
  // passes.
  EXPECT_EQ(lua.global().Get("bloomed").As<int>(), 1);
  time.Pass(0.1);
  EXPECT_EQ(lua.global().Get("bloomed").As<int>(), 2);
  Run("bloomed = 0 patch('Shrub', 'BloomTwice', function(self) return coroutine.create(function() bloomed = "
      "9 end) end)");
  plant->StartRoutine(plant->BloomTwice());
  EXPECT_EQ(lua.global().Get("bloomed").As<int>(), 9);
  EXPECT_EQ(plant->blooms_, 0);
}

TEST_F(PatchTest, ThrowsTheErrorOfAScriptToTheCaller)
{
  Run("patch('Shrub', 'height', function(self) error('too tall') end)");
  try {
    plant->height();
    FAIL();
  } catch (const LuaError& error) {
    // The message names the chunk that Run passes along, "test", and the line within the script.
    EXPECT_NE(std::string(error.what()).find("test:1: too tall\nstack traceback:"), std::string::npos)
        << error.what();
  }
  // The script catches the out_of_range of the method and raises an error of its own. The caller
  // must get the second, not the one already dealt with.
  Run("patch('Barn', 'At', function(self, place) pcall(builtin, self, place) error('no crate') end)");
  EXPECT_THROW(Barn().At(2), LuaError);
}

TEST_F(PatchTest, SurvivesEndlessRecursion)
{
  plant->height_ = 0;
  Run("patch('Shrub', 'Grow', function(self, by) self:Grow(by) end, 1)");
  EXPECT_THROW(plant->Grow(1), LuaError);
  // The first patch recurses through C++ and Lua in turn, this one within Lua alone. Adding 1
  // keeps it from being a tail call, which would loop without using up the stack.
  Run("patch('Shrub', 'Grow', function(self, by) local function deeper() return 1 + deeper() end deeper() "
      "end, 1)");
  EXPECT_THROW(plant->Grow(1), LuaError);
  Run("patch('Shrub', 'Grow', nil, 1)");
  plant->Grow(1);
  EXPECT_EQ(plant->height_, 1);
}

TEST_F(PatchTest, KnowsWhatHasNoSlot)
{
  // `print` is a proper function, so the error can only be about the method.
  for (const char* method : {"'Shrub', 'Shrink'", "'Shrub', 'Twice'", "'Kel.tool.Basket', 'Room'",
                             "'Http.Sender', 'Send'", "'Helper', 'Sum'"}) {
    EXPECT_THROW(Run(std::string("patch(") + method + ", print)"), LuaError) << method;
  }
}

// It doesn't use the fixture, as the interpreter has to end before the last check.
TEST(Patch, EndsWithTheInterpreter)
{
  {
    LuaEnv lua;
    lua.Run("patch('Shrub', 'Count', function() return 0 end)", "test");
    EXPECT_EQ(Shrub::Count(3), 0);
  }
  EXPECT_NE(Shrub::Count(3), 0);
}

}  // namespace
