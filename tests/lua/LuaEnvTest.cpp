/*
 * Checks the bridge between C++ and Lua: values, callbacks, scene objects, events, modules and
 * errors. Eval puts a C++ value into the global x, runs an expression and reads the global
 * `result`, so one call covers both directions. Both globals stay set afterwards, and some tests
 * use them in later scripts. Other tests run whole scripts and look at the C++ objects or tables
 * these changed. The last ones check what scripts can't reach and how errors name their script.
 */
#include "platform/lua/LuaEnv.h"

#include <gtest/gtest.h>

#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "platform/lua/LuaError.h"
#include "platform/scene/Object.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Sprite.h"
#include "tests/samples/Shrub.h"

namespace {

class LuaEnvTest : public testing::Test {
 protected:
  // Objects live in the scene and not in the fixture, so they are cleared for the next test.
  ~LuaEnvTest() override { Scene::Clear(); }

  // The value of `expression` when x is `value`.
  Value Eval(const std::string& expression, const Value& value = {})
  {
    lua.global().Set("x", value);
    lua.Run("result = " + expression, "test");
    return lua.global().Get("result");
  }

  LuaEnv lua;
};

TEST_F(LuaEnvTest, CarriesValuesBothWays)
{
  EXPECT_TRUE(Eval("x").isNone());
  EXPECT_TRUE(Eval("x", true).As<bool>());
  EXPECT_TRUE(Eval("x", 5).Is<int>());
  // Division gives the float 5.0 in Lua; a float without a fraction still arrives as an int.
  EXPECT_TRUE(Eval("10 / 2").Is<int>());
  // 2^40 doesn't fit into 32 bits, so this fails if a number is narrowed on the way.
  EXPECT_EQ(Eval("x + 1", std::int64_t(1) << 40).As<std::int64_t>(), (std::int64_t(1) << 40) + 1);
  EXPECT_EQ(Eval("x", 0.1f).As<float>(), 0.1f);
  EXPECT_EQ(Eval("x", 0.1).As<double>(), 0.1);
  // The length is given because the text goes on after a zero byte.
  EXPECT_EQ(Eval("x", std::string("a\0b", 3)).As<std::string>(), std::string("a\0b", 3));
  EXPECT_EQ(Eval("x", Vec3(1, 2, 3)).As<Vec3>(), Vec3(1, 2, 3));
  EXPECT_EQ(Eval("{x = 1, y = 2.5}").As<Vec2>(), Vec2(1, 2.5f));
  // The table has no `a`, which then counts as 1.
  EXPECT_EQ(Eval("{r = 1, g = 0, b = 0}").As<Color>(), (Color{1, 0, 0, 1}));
  lua.Run("function redden(color) color.r = color.r + 0.5 return color end", "test");
  EXPECT_EQ(Eval("redden(x)", Color{0.25f, 0, 0, 1}).As<Color>(), (Color{0.75f, 0, 0, 1}));
  EXPECT_EQ(Eval("x", std::vector<int>{3, 4}).As<std::vector<int>>(), (std::vector<int>{3, 4}));
  EXPECT_EQ(Eval("{a = 4}").As<LuaTable>().Get("a").As<int>(), 4);
  // Lists start at 1 in Lua, so list[2] is the record and not the 1 before it.
  EXPECT_EQ(Eval("x.list[2].a", *Json::Parse(R"({"list": [1, {"a": "b"}]})")).ToText(), "b");
  // A table with 1, 2 and so on as keys is written as a list, one with names as a record, and an
  // empty one as a list.
  EXPECT_EQ(RecordJson::Write(Eval("{1, {a = {b = 'c'}}, {}}")).ToText(), R"([1,{"a":{"b":"c"}},[]])");
  // This table arrives and only fails when written, as it contains itself. The list below that
  // holds itself already fails while it is read.
  EXPECT_THROW(RecordJson::Write(Eval("(function() local t = {} t.own = t return t end)()")), Json::Error);
  EXPECT_THROW(Eval("(function() local t = {} t[1] = t return t end)()"), LuaError);
}

TEST_F(LuaEnvTest, CarriesCallbacksBothWays)
{
  int sum = 0;
  const Delegate<int(int)> add = [&](int n) { return sum += n; };
  // The calls share `sum`: the first returns 3 and the second 7, which makes 10.
  EXPECT_EQ(Eval("x(3) + x(4)", add).As<int>(), 10);
  // A callback from C++ comes back as itself and not wrapped in a Lua function, so it still
  // compares equal.
  EXPECT_EQ(Eval("x", add).As<Delegate<int(int)>>(), add);
  const auto twice = Eval("function(n) return 2 * n end").As<Delegate<int(int)>>();
  EXPECT_EQ(twice(4), 8);
  // Equal callbacks are needed to remove one from an event.
  EXPECT_EQ(twice, lua.global().Get("result").As<Delegate<int(int)>>());
}

TEST_F(LuaEnvTest, ReachesListedMembersOfLivingThings)
{
  const Ref<Object> object = Object::New("bed");
  const Ref<Shrub> plant = object->Add<Shrub>();
  plant->height_ = 2;
  EXPECT_EQ(Eval("x.height .. x.name", plant).ToText(), "2unnamed");
  EXPECT_EQ(Eval("x:Get('Shrub')", plant).As<Ref<Shrub>>(), plant);  // a component answers for its object
  EXPECT_EQ(Eval("x:Get('Shrub')", object).As<Ref<Shrub>>(), plant);
  // Here x is still the object from the Eval before. As a table key it has to be found again when
  // the same object is handed over later.
  lua.Run("x.name = 'bench' x:Get('Shrub').name = 'fern' notes = {[x] = 3}", "test");
  EXPECT_EQ(object->name, "bench");
  EXPECT_EQ(plant->name_, "fern");
  EXPECT_EQ(Eval("notes[x]", object).As<int>(), 3);
  EXPECT_TRUE(Eval("x:object() == x:object():Get('Shrub'):object()", plant).As<bool>());
  EXPECT_TRUE(Eval("x.gameObject == x.transform.gameObject and x.gameObject.activeSelf", plant).As<bool>());
  // Reading an unlisted name gives nil, but writing one is an error.
  EXPECT_TRUE(Eval("x.unlisted", plant).isNone());
  EXPECT_THROW(lua.Run("x.unlisted = 1", "test"), LuaError);
  // With a dot instead of a colon the method gets no object.
  EXPECT_THROW(lua.Run("x.Grow()", "test"), LuaError);
  EXPECT_TRUE(Eval("alive(x)", plant).As<bool>());
  lua.Run("x:object():Add('Shrub'):Destroy()", "test");  // not its object
  plant->DestroyNow();
  // Lua still holds a value for the plant, but that value knows that the component is gone.
  EXPECT_FALSE(Eval("alive(x)", plant).As<bool>());
  EXPECT_THROW(Eval("notes.gone.height"), LuaError);
}

TEST_F(LuaEnvTest, SetsAndEmptiesFieldsThatReferToObjects)
{
  const Ref<Object> bed = Object::New("bed");
  const auto bar = bed->Add<ProgressBar>();
  const auto picture = bed->Add<Sprite>();
  // The image has to be set first, or emptying it below would prove nothing.
  picture->image = std::make_shared<Image>();
  lua.global().Set("bar", bar);
  lua.global().Set("picture", picture);
  lua.Run("bar.thumb = bar:object()", "test");
  EXPECT_EQ(bar->thumb, bed);
  // A sprite is no object. The error comes before the field changes, so thumb still refers to the
  // bed.
  EXPECT_THROW(lua.Run("bar.thumb = picture", "test"), LuaError);
  EXPECT_EQ(bar->thumb, bed);
  lua.Run("bar.thumb = nil picture.image = nil", "test");
  EXPECT_FALSE(bar->thumb);
  EXPECT_FALSE(picture->image);
}

TEST_F(LuaEnvTest, ListensToEvents)
{
  const Ref<Object> button = Object::New("button");
  const Ref<EventListener> listener = button->Add<EventListener>();
  lua.global().Set("button", listener);
  // `tap` is a global so that the later script can name the same function to remove it.
  lua.Run("taps = '' function tap(on) taps = taps .. on.name end listen(button, 'onClick', tap)", "test");
  listener->onClick(button.get());
  EXPECT_EQ(lua.global().Get("taps").ToText(), "button");
  lua.Run("unlisten(button, 'onClick', tap)", "test");
  EXPECT_TRUE(listener->onClick.empty());
  EXPECT_THROW(lua.Run("listen(button, 'enabled', tap)", "test"), LuaError);
}

TEST_F(LuaEnvTest, KeepsGlobalsOfAPrivateTableApart)
{
  // Reads that miss in the private table go on to the globals through __index, while writes stay
  // in it. So the script sees `shared`, and `own` never becomes a global.
  const LuaTable table = lua.NewTable(), meta = lua.NewTable();
  meta.Set("__index", lua.global());
  table.SetMeta(meta);
  lua.global().Set("shared", 1);
  lua.Run("own = shared + 1", "test", table);
  EXPECT_EQ(table.Get("own").As<int>(), 2);
  EXPECT_EQ(table.Get("shared").As<int>(), 1);
  EXPECT_TRUE(lua.global().Get("own").isNone());
}

TEST_F(LuaEnvTest, RequiresAModuleOnceThroughTheLoaders)
{
  int loads = 0;
  // A loader returns the source of a module, or nullopt for a name it doesn't know. It may change
  // the name, here from dots to a path.
  lua.AddLoader([&](std::string& name) -> std::optional<std::string> {
    if (name != "Base.Util") return std::nullopt;
    name = "Base/Util";
    loads++;
    return "if broken then error('oh') end return {two = 2}";
  });
  // The second require gets the table of the first, so the loader runs once and 2 + 2 = 4.
  EXPECT_EQ(Eval("require('Base.Util').two + require('Base.Util').two").As<int>(), 4);
  EXPECT_EQ(loads, 1);
  EXPECT_THROW(lua.Run("require 'Base.Other'", "test"), LuaError);
}

TEST_F(LuaEnvTest, OpensNothingThatLeavesTheInterpreter)
{
  for (const char* name : {"io", "debug", "package", "dofile", "loadfile", "os.execute", "os.exit",
                           "os.getenv", "os.remove", "os.rename", "os.tmpname"}) {
    EXPECT_TRUE(Eval(name).isNone()) << name;
  }
  // The harmless parts of os remain; "!" asks for UTC, so the time zone of the machine doesn't
  // matter.
  EXPECT_EQ(Eval("os.date('!%Y', 0)").ToText(), "1970");
  EXPECT_EQ(Eval("load('return 1 + 1')()").As<int>(), 2);
  // Text loads even though the mode "b" asks for binary chunks only, and `own` comes from the
  // table given as environment.
  EXPECT_EQ(Eval("load('return own', 'chunk', 'b', {own = 3})()").As<int>(), 3);
  // Binary chunks are refused: load answers nil here, and Run throws below at the signature that
  // starts such a chunk.
  EXPECT_TRUE(Eval("load(string.dump(function() end))").isNone());
  EXPECT_THROW(lua.Run("\x1bLua", "test"), LuaError);
  EXPECT_FALSE(
      Eval("getmetatable(x)", Object::New("bed")).As<bool>(true));  // scripts must not see its finaliser
}

TEST_F(LuaEnvTest, NamesTheScriptInErrors)
{
  // One script fails while it is parsed and two while they run; each message has to begin with the
  // name given to Run.
  for (const char* script : {"local = 1", "local a = nil\nerror('x')", "nothing()"}) {
    try {
      lua.Run(script, "Base/InitLua");
      FAIL() << script;
    } catch (const LuaError& error) {
      EXPECT_EQ(std::string(error.what()).find("Base/InitLua:"), 0u) << error.what();
    }
  }
}

}  // namespace
