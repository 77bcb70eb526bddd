/*
 * Checks how layouts written as XML become objects, assets or lists of problems. A test writes
 * files into its own folder; Take reads one through a fresh Stock, which adds its complaints to
 * problems_, and Open goes on to pack, unpack and build the layout and returns a clone. Files must
 * therefore be written before Take or Open is called. Tests of mistakes call Take and compare
 * Problems, since Open turns each problem into a test failure. The last test needs no files and
 * feeds damaged bytes to Layout::Unpack.
 */
#include <gtest/gtest.h>

#include "platform/assets/LayoutBuilder.h"
#include "platform/device/Files.h"
#include "platform/widgets/Sprite.h"
#include "tests/TestFolder.h"
#include "tests/assets/Kitchen.h"
#include "tools/pack/Stock.h"
#include "ui/parts/UIAutoChangeLanguage.h"

namespace {

// The one picture here is "close"; the tests of mistakes rely on "clos" being absent.
const char* const atlasText = R"({"pixelsPerUnit": 100, "pages": [{"scale": 1, "texture": "ui.png"}],
  "images": [{"name": "close", "size": [10, 10], "pivot": [0.5, 0.5], "places": [[0, 0, 10, 10, 0, 0]]}]})";

// A folder with layouts and art, which are read as the packer does it.
class Layouts : public testing::Test {
 protected:
  // Runs before each test, so all of them find an atlas, the text id go_home and an empty script.
  // The script's content doesn't matter: the tests only ask whether a script of that name exists.
  Layouts()
  {
    Files::Write(folder_ / "art/Atlas/ui.atlas", atlasText);
    Files::Write(folder_ / "art/texts/en.tsv", "txtId\tvalue\ngo_home\tGo home\n");
    Files::Write(folder_ / "scripts/Views/Shop.lua", "");
  }

  // Takes the name without an extension: "Cafe" lands in layouts/Cafe.xml and is asked for as
  // Cafe.prefab, while "Cake" is asked for as Cake.asset.
  void Write(const std::string& name, const std::string& text)
  {
    Files::Write(folder_ / ("layouts/" + name + ".xml"), text);
  }
  // Reads the file's current content.
  AssetPtr Take(const std::string& path)
  {
    // A new Stock each time, so that nothing read earlier hides a file that was rewritten since.
    // The problems stay in problems_ across calls until a test resets them.
    stock_ = std::make_unique<Stock>(folder_.path(), folder_ / "art", problems_);
    return stock_->Find(path);
  }
  // Clones the layout, as the game would after reading it from an archive.
  Ref<Object> Open(const std::string& name)
  {
    // The result isn't needed here; the call fills stock_ and problems_, which the next lines
    // read.
    Take(name + ".prefab");
    for (const auto& problem : problems_.list()) ADD_FAILURE() << problem;
    const Layout* source = stock_->layouts().Get(name);
    // Going through Pack and Unpack makes each test that opens a layout also check that its packed
    // form loses nothing the test looks at. An unknown or unreadable layout ends in an empty Ref,
    // which callers catch with ASSERT_TRUE.
    const auto layout = source ? Layout::Unpack(source->Pack()) : std::nullopt;
    if (!layout) return {};
    // The lookup goes through stock_, which the next Take replaces, so the builder is kept local
    // to this call.
    LayoutBuilder builder([&](std::string_view path) { return stock_->Find(path); },
                          [](const Layout::Place&, const std::string& problem) { ADD_FAILURE() << problem; });
    // Holds the built template until the test ends, while the caller works on the clone.
    opened_.push_back(builder.Build(*layout));
    return opened_.back()->root->Clone();
  }
  std::vector<std::string> Problems()
  {
    // Cuts off the folder and "/layouts/", which has nine characters, so that a problem begins
    // with the file's name, as in "Pie.xml:1: ...". It fits problems about files in the layouts
    // folder.
    std::vector<std::string> all;
    for (const auto& problem : problems_.list()) all.push_back(problem.substr(folder_.path().size() + 9));
    return all;
  }

  // Members are destroyed in reverse order: templates and Stock go first, then the list of
  // problems and the folder that the Stock was given.
  TestFolder folder_;
  ::Problems problems_;
  std::unique_ptr<Stock> stock_;
  std::vector<TemplatePtr> opened_;
};

TEST_F(Layouts, SetFieldsOfEveryKind)
{
  // The root's name differs from the file's, so the check of waiter->root->name below shows that
  // the name comes from the XML.
  Write("Things/Waiter", R"xml(<object name="waiter"><Kitchen cooks="1"/></object>)xml");
  // Paths such as "Back/Stove" start at the object that holds the component, those with a leading
  // "/" at the root. "#big" picks one of the two Labels of Back by its id, and "@" reaches a
  // component inside another layout. Longer values, such as best and menu, are written as elements
  // of their own.
  Write("Cafe", R"xml(<object name="Cafe" at="3 4" scale="2" turn="90" tag="Food">
    <Kitchen cooks="-3" meal="Lunch" door="0 2" corners="0 0; 1.5 2" stove="Back/Stove" sign="/Back#big"
        tables="Back; Back/Stove" waiter="Things/Waiter.prefab" guest="@Things/Waiter.prefab"
        heat="0 0; 2 4; 3 0 1 2" onServe="/:Serve; .:Serve(2, 'A, b'); /Back:Kitchen.Close()"
        countGuests="Back:Guests">
      <best name="Soup" plate="Back"><sides><item name="Bread" plate="Back/Stove"/></sides></best>
      <menu><item name="Cake"/><item name="Tea"/></menu>
      <cellar><item key="3" value="wine"/></cellar>
    </Kitchen>
    <object name="Back" active="no" layer="UI">
      <Label id="small"/><Label id="big" text="Open &amp; warm" enabled="no"/>
      <Kitchen/>
      <object name="Stove"/>
    </object>
    <object name="Close"><Sprite atlas="Atlas/ui.atlas" spriteName="close" image="Atlas/ui.atlas/close"/></object>
  </object>)xml");
  const auto cafe = Open("Cafe");
  ASSERT_TRUE(cafe);
  EXPECT_EQ(cafe->localPosition, Vec3(3, 4, 0));
  // A single number for the scale counts for all three axes, whereas a position of two numbers
  // leaves z at 0.
  EXPECT_EQ(cafe->localScale, Vec3(2, 2, 2));
  EXPECT_EQ(cafe->localRotation.z, 90);
  EXPECT_EQ(cafe->tag, "Food");
  const auto kitchen = cafe->Get<Kitchen>();
  const auto back = cafe->Find("Back"), stove = cafe->Find("Back/Stove");
  EXPECT_EQ(kitchen->cooks, -3);
  EXPECT_EQ(kitchen->meal, Meal::Lunch);
  // The third number wasn't written, so z keeps the 1 that Kitchen gives it.
  EXPECT_EQ(kitchen->door, Vec3(0, 2, 1));
  EXPECT_EQ(kitchen->corners, (std::vector<Vec2>{{0, 0}, {1.5f, 2}}));
  EXPECT_EQ(kitchen->stove, stove);
  EXPECT_EQ(kitchen->sign->text(), "Open & warm");
  EXPECT_FALSE(kitchen->sign->enabled());
  EXPECT_EQ(kitchen->tables, (std::vector<Ref<Object>>{back, stove}));
  EXPECT_EQ(kitchen->waiter->root->name, "waiter");
  EXPECT_EQ(RefCast<Kitchen>(kitchen->guest)->cooks, 1);
  // Time 1 lies midway between the keys (0, 0) and (2, 4), hence 2. The third key is written with
  // four numbers, of which the last is its out value.
  EXPECT_FLOAT_EQ(kitchen->heat.At(1), 2);
  EXPECT_EQ(kitchen->heat.keys[2].out, 2);
  EXPECT_EQ(kitchen->best.plate, back);
  EXPECT_EQ(kitchen->best.sides.at(0).plate, stove);
  EXPECT_EQ(kitchen->menu.at(1)->name, "Tea");
  EXPECT_EQ(kitchen->cellar[3], "wine");
  // Fires all three handlers. The one without parentheses passes on the event's 5; the second has
  // fixed arguments, and the comma within its quotes doesn't split them; the third reaches the
  // Kitchen of Back, although Back is inactive.
  kitchen->onServe(5);
  EXPECT_EQ(kitchen->log, "serve 5;serve 2 to A, b;");
  EXPECT_EQ(back->Get<Kitchen>()->log, "close;");
  EXPECT_EQ(kitchen->countGuests(), 7);
  EXPECT_FALSE(back->activeSelf());
  // Stove names no layer itself and has that of its parent Back.
  EXPECT_EQ(stove->layer(), "UI");
  EXPECT_EQ(cafe->Find("Close")->Get<Sprite>()->image->name, "close");
}

TEST_F(Layouts, BeginAsOthersAndRepeat)
{
  // The piece that Box builds on. Whatever Go doesn't mention must come through from here: the
  // scale, the font size and the place of Icon.
  Write("pieces/Button", R"xml(<object name="Button" scale="2">
    <Label text="OK" fontSize="20"/><Kitchen><menu><item name="Old"/></menu></Kitchen>
    <object name="Icon" at="1 1"/></object>)xml");
  // Go changes its Label and Icon and adds New, which counts as a new part because it has a place.
  // A repeated name without {n} gets the number at its end, as in item3; with {n} the number goes
  // there, as in row8_.
  Write("Box", R"xml(<object name="Box"><Kitchen/>
    <object name="Go" is="pieces/Button" at="5 5">
      <Label text="Go"/><Kitchen><menu><item name="A"/><item name="B"/></menu></Kitchen>
      <object name="Icon" turn="90"/><object name="New" at="0 0"/>
    </object>
    <object name="item" repeat="1-3" at="{n} 0"><Kitchen onServe="/:Serve({n})"/></object>
    <object name="row{n}_" repeat="7-8"><object name="cell" repeat="1-2"/></object>
  </object>)xml");
  const auto box = Open("Box");
  ASSERT_TRUE(box);
  const auto go = box->Find("Go");
  EXPECT_EQ(go->localPosition, Vec3(5, 5, 0));
  EXPECT_EQ(go->localScale.x, 2);
  // The Label of Go is merged into that of the piece rather than added beside it: the text changes
  // and the font size stays.
  EXPECT_EQ(go->GetAll<Label>().size(), 1u);
  EXPECT_EQ(go->Get<Label>()->text(), "Go");
  EXPECT_EQ(go->Get<Label>()->fontSize, 20);
  // A list is replaced as a whole; had it been extended, "Old" would make it three.
  EXPECT_EQ(go->Get<Kitchen>()->menu.size(), 2u);
  EXPECT_EQ(go->childCount(), 2);
  EXPECT_EQ(go->Find("Icon")->localPosition, Vec3(1, 1, 0));
  EXPECT_EQ(go->Find("Icon")->localRotation.z, 90);
  // Go, three items and two rows make six; the cells are children of the rows.
  EXPECT_EQ(box->childCount(), 6);
  EXPECT_EQ(box->Find("item3")->localPosition.x, 3);
  // The argument 0 is ignored, since {n} became the fixed argument 2 when item2 was made.
  box->Find("item2")->Get<Kitchen>()->onServe(0);
  EXPECT_EQ(box->Get<Kitchen>()->log, "serve 2;");
  EXPECT_TRUE(box->Find("row8_/cell2"));
}

TEST_F(Layouts, ReplaceAComponentOfAPiece)
{
  // The piece's Widget gives way to a Label, which takes over the width of 70 that it doesn't set
  // and brings its own height of 30. Exactly one Widget may remain, and it has to be that Label.
  Write("pieces/Sign", R"xml(<object name="Sign"><Widget width="70" height="20"/></object>)xml");
  Write("Box", R"xml(<object name="Box">
    <object name="Text" is="pieces/Sign" at="0 0"><Label insteadOf="Widget" height="30"/></object></object>)xml");
  const auto box = Open("Box");
  ASSERT_TRUE(box);
  const auto shown = box->Find("Text")->GetAll<Widget>();
  ASSERT_EQ(shown.size(), 1u);
  EXPECT_EQ(shown[0], box->Find("Text")->Get<Label>());
  EXPECT_EQ(shown[0]->width, 70);
  EXPECT_EQ(shown[0]->height, 30);
}

TEST_F(Layouts, FollowOneSize)
{
  // In braces, w and h are the size of the nearest object that has one. Corner reckons its place
  // from the Card around it but its own Label from its own size, 8.
  Write("pieces/Card", R"xml(<object name="Card" size="100 60">
    <Label width="{w-20}" height="{h/2}"/>
    <object name="Corner" at="{w/2} {-h/2-4}" size="8 8"><Label width="{w}"/></object></object>)xml");
  // A piece built on a piece: the new size must reach the formulas inherited from Card, so the
  // Label becomes 300 - 20 = 280 wide.
  Write("pieces/Wide", R"xml(<object name="Wide" is="pieces/Card" size="300 60"/>)xml");
  Write("Box", R"xml(<object name="Box" size="400 200">
    <object name="Small" is="pieces/Card" at="{w/4} 0"/>
    <object name="Wide" is="pieces/Wide"><object name="Corner" size="9 9"/><object name="In" at="{(w-20)*0.5} {h-58}"/></object>
    <object name="Half" is="pieces/Card" size="{w/2} {h-80}" repeat="1-2" at="{n*w-40} 0"/>
    <Label text="{w} of {0}, {x}"/>
  </object>)xml");
  const auto box = Open("Box");
  ASSERT_TRUE(box);
  const auto width = [&](const char* path) { return box->Find(path)->Get<Label>()->width; };
  EXPECT_EQ(width("Small"), 80);
  // An object's own place follows the size around it: 400 / 4 = 100, not 100 / 4 from the Card.
  EXPECT_EQ(box->Find("Small")->localPosition.x, 100);
  EXPECT_EQ(box->Find("Small/Corner")->localPosition, Vec3(50, -34, 0));
  EXPECT_EQ(width("Small/Corner"), 8);
  EXPECT_EQ(width("Wide"), 280);
  EXPECT_EQ(width("Wide/Corner"), 9);
  // Wide is 300 by 60 here, so (300 - 20) * 0.5 = 140 and 60 - 58 = 2.
  EXPECT_EQ(box->Find("Wide/In")->localPosition, Vec3(140, 2, 0));
  // Half is 400 / 2 = 200 wide and 200 - 80 = 120 high, so its Label measures 180 by 60. The
  // second copy stands at 2 * 400 - 40 = 760.
  EXPECT_EQ(width("Half2"), 180);
  EXPECT_EQ(box->Find("Half2")->Get<Label>()->height, 60);
  EXPECT_EQ(box->Find("Half2")->localPosition.x, 760);
  // Braces that hold no known name stay in a text as they are, so that patterns such as {0}
  // survive.
  EXPECT_EQ(box->Get<Label>()->text(), "400 of {0}, {x}");
}

TEST_F(Layouts, TellWordsPictureAndHandlerInOneLine)
{
  // The words belong to a child object here, so the text attribute of Go has to find the Label
  // below it.
  Write("pieces/Button", R"xml(<object name="Button"><Sprite atlas="Atlas/ui.atlas"/><EventListener/>
    <object name="Text"><Label text="OK" fontSize="20"/></object></object>)xml");
  Write("Box", R"xml(<object name="Box"><Kitchen/>
    <object name="Go" is="pieces/Button" text="go_home" sprite="close" onClick="/:Serve(3)"/>
    <object name="Bare" onClick="/:Close"/>
  </object>)xml");
  const auto box = Open("Box");
  ASSERT_TRUE(box);
  const auto text = box->Find("Go/Text");
  // The short form changes the words alone. As go_home is a known text id, the object also gets
  // the component that follows the language.
  EXPECT_EQ(text->Get<Label>()->fontSize, 20);
  EXPECT_EQ(text->Get<Label>()->text(), "go_home");
  EXPECT_TRUE(text->Get<UIAutoChangeLanguage>());
  EXPECT_EQ(box->Find("Go")->Get<Sprite>()->spriteName, "close");
  // Bare has no component in its layout, yet its onClick must work as well.
  for (const char* name : {"Go", "Bare"}) box->Find(name)->Send("OnClick");
  EXPECT_EQ(box->Get<Kitchen>()->log, "serve 3;close;");
}

TEST_F(Layouts, HoldDataWithoutObjects)
{
  // An asset has no object tree for a path to start from, so even "." is a mistake in Pie. Cake is
  // taken first and must add nothing to the list of problems.
  Write("Cake", R"xml(<Recipe minutes="40"><courses><item name="Cake"/></courses></Recipe>)xml");
  Write("Pie", R"xml(<Recipe><courses><item plate="."/></courses></Recipe>)xml");
  Write("Soup", R"xml(<Reciep/>)xml");
  const auto cake = std::dynamic_pointer_cast<Recipe>(Take("Cake.asset"));
  ASSERT_TRUE(cake);
  EXPECT_EQ(cake->minutes, 40);
  EXPECT_EQ(cake->courses.at(0).name, "Cake");
  Take("Pie.asset");
  Take("Soup.asset");
  // The problems of both calls are in the list, each one once: taking Soup doesn't report Pie
  // again.
  EXPECT_EQ(Problems(), (std::vector<std::string>{"Pie.xml:1: data has no objects",
                                                  "Soup.xml:1: there is no kind of data Reciep"}));
}

TEST_F(Layouts, NameFileAndLineOfMistakes)
{
  // Each line is put inside an object named Broken and must cause exactly the one problem beside
  // it. Values are quoted as written, so {1/0} appears unsolved. The lines that name Broken itself
  // show that a layout can't refer to itself or begin with itself while it is being read.
  const struct {
    const char *line, *problem;
  } cases[] = {
      {"<Kitchn/>", "there is no component Kitchn"},
      {"<Kitchen cook='1'/>", "Kitchen has no \"cook\""},
      {"<Kitchen cooks='two'/>", "\"two\" isn't a whole number"},
      {"<Kitchen cooks='1' cooks='2'/>", "\"cooks\" is written twice"},
      {"<Kitchen meal='Dinner'/>", "\"Dinner\" isn't one of Breakfast Lunch"},
      {"<Kitchen door='1 2 3 4'/>", "\"1 2 3 4\" isn't at most three numbers"},
      {"<Kitchen heat='0 0 0'/>", "\"0 0 0\" isn't in the form of a Curve"},
      {"<Kitchen best='Soup'/>", "\"Soup\" isn't written as an element of its own"},
      {"<Kitchen stove='Garden'/>", "\"Garden\" leads to no object"},
      {"<Kitchen stove='../..'/>", "\"../..\" leads to no object"},
      {"<Kitchen sign='.'/>", "\".\" has no Label"},
      {"<Kitchen waiter='Things/Nobody.prefab'/>", "there is no \"Things/Nobody.prefab\""},
      {"<Kitchen waiter='Atlas/ui.atlas'/>", "\"Atlas/ui.atlas\" is of another kind"},
      {"<Kitchen stove='@Broken.prefab'/>", "there is no layout \"Broken.prefab\""},
      {"<Kitchen onServe='Close'/>", "\"Close\" isn't a call such as \"Path:Method\""},
      {"<Kitchen onServe='.:Burn'/>", "no component of \".\" has a method \"Burn\""},
      {"<Kitchen onServe='.:Close(1)'/>", "\"Close\" takes other arguments"},
      {"<Kitchen><menu><dish/></menu></Kitchen>", "a list holds items, no \"dish\""},
      {"<Kitchen><cellar><item key='x' value='y'/></cellar></Kitchen>", "\"x\" is no key of this map"},
      {"<Sprite atlas='Atlas/ui.atlas' spriteName='clos'/>", "Atlas/ui.atlas has no picture \"clos\""},
      {"<Sprite spriteName='close'/>", "\"close\" needs an atlas"},
      {"<Bell/>", "Bell needs \"words\""},
      {"<Bell words='Words'/>", "\"Words\" leads to no object"},
      {"<object name='a' text='go_hom'><Label/></object>", "there is no text \"go_hom\""},
      {"<LuaComponent luaScriptName='Views.Shap'/>", "there is no script \"Views.Shap\""},
      {"<XLuaHotfixManager hotFixScriptList='Shop; Shap'/>", "there is no script \"Shap\""},
      {"<Sprite image='Atlas/ui.atlas/clos'/>", "there is no \"Atlas/ui.atlas/clos\""},
      {"<object/>", "an object needs a name"},
      {"<object name='a' at='x'/>", "\"x\" isn't at most three numbers"},
      {"<object name='a' widht='1'/>", "an object has no \"widht\""},
      {"<object name='a' is='pieces/None'/>", "there is no layout \"pieces/None\" to begin with"},
      {"<object name='a' is='Broken'/>", "there is no layout \"Broken\" to begin with"},
      {"<object name='a' is='pieces/Button'><object name='Txt'><Label width='9'/></object></object>",
       "there is no part \"Txt\" to change; a new one has a place, be it at=\"0 0\""},
      {"<object name='a' is='pieces/Button'><Label insteadOf='Sprite'/></object>",
       "there is no Sprite to replace"},
      {"<object name='a' size='3'/>", "\"3\" is no size such as 640 400"},
      {"<object name='a' size='{w} 4'/>", "\"{w} 4\" is no size such as 640 400"},
      {"<object name='a' at='{1/0} 4'/>", "\"{1/0} 4\" isn't at most three numbers"},
      {"<object name='a' text='hello'/>", "there is no Label for \"hello\""},
      {"<object name='a' repeat='3-1'/>", "\"3-1\" is no range such as 1-8"},
      {"Label", "text has no meaning here"},
      {"<Kitchen cooks/>", "Error parsing element attribute"},
  };
  // Has a part Text with a Label but no Sprite, which the cases about "Txt" and insteadOf depend
  // on.
  Write("pieces/Button", R"xml(<object name="Button"><object name="Text"><Label/></object></object>)xml");
  for (const auto& [line, problem] : cases) {
    // Without this the problems of earlier cases would still be in the list and the count below
    // would fail.
    problems_ = {};
    Write("Broken", std::string("<object name='Broken'>\n\n") + line + "\n</object>");
    Take("Broken.prefab");
    const auto found = Problems();
    // Stops at the first case with a wrong count, since found[0] might not exist.
    ASSERT_EQ(found.size(), 1u) << line;
    EXPECT_EQ(found[0], "Broken.xml:3: " + std::string(problem));
  }
}

TEST_F(Layouts, ListWhatTheyNeed)
{
  // B names only A, and A names the atlas. Both are expected, so needs are followed through other
  // layouts; the names come out in lower case with an ending added, and B itself isn't listed.
  Write("A", R"xml(<object name="A"><Sprite atlas="Atlas/ui.atlas"/></object>)xml");
  Write("B", R"xml(<object name="B"><Kitchen waiter="A.prefab"/></object>)xml");
  Take("B.prefab");
  EXPECT_EQ(stock_->NeedsOf("B.prefab"),
            (std::set<std::string>{"a.prefab.unity3d", "atlas/ui.atlas.unity3d"}));
}

// Packed data must be taken whole: one byte too many or any shorter piece, the empty one included,
// is refused. The intact bytes are unpacked first, as otherwise an Unpack that refuses everything
// would pass.
TEST(Layout, RefusesBrokenBytes)
{
  Layout layout;
  layout.top = {"object", {{"name", "A", {}}}, {{"Label", {}, {}, {}}}, {}};
  const std::string packed = layout.Pack();
  ASSERT_TRUE(Layout::Unpack(packed));
  EXPECT_FALSE(Layout::Unpack(packed + "x"));
  for (size_t length = 0; length < packed.size(); length++) {
    EXPECT_FALSE(Layout::Unpack(packed.substr(0, length))) << length;
  }
  // Overwrites one byte at a time, so that lengths and counts in the data become wrong too.
  // Nothing is compared; a crash or a memory checker has to reveal a bad read.
  for (size_t i = 0; i < packed.size(); i++) {
    std::string changed = packed;
    changed[i] = '\xff';
    Layout::Unpack(changed);  // any result is allowed, but it must not read outside the data
  }
}

}  // namespace
