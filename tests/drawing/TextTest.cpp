/*
 * Follows text from its marks to the screen. Markup turns marks in square brackets into letters
 * with a look and rewrites amounts, TextLayout breaks lines, and labels, input fields and map
 * texts place the result. The MarkupTest cases need no font, while FontTest uses the packed fonts,
 * loaded once for the whole run. Expected places are mostly reckoned from the advance of a letter,
 * so they hold for other fonts too.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include <cmath>

#include "platform/assets/Archive.h"
#include "platform/assets/Assets.h"
#include "platform/base/Text.h"
#include "platform/drawing/Font.h"
#include "platform/drawing/LineBreaks.h"
#include "platform/drawing/Markup.h"
#include "platform/input/Input.h"
#include "platform/sprites/MapText.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Ui.h"
#include "tests/TestFolder.h"
#include "tests/TestScreen.h"
#include "tools/pack/Package.h"

namespace {

// Writes the visible letters. Before each letter stands how it looks, for example "r" for red.
std::string Seen(const Markup& markup)
{
  std::string seen;
  for (const auto& letter : markup.letters) {
    // Red with half alpha isn't equal to full red, so it gives ? and then ~.
    if (letter.isTinted) seen += letter.tint == Color::FromHex("ff0000") ? "r" : "?";
    if (letter.tint.a < 1) seen += "~";
    if (letter.isBold) seen += "*";
    if (letter.isUnderlined) seen += "_";
    if (letter.link >= 0) seen += "<" + markup.links[static_cast<size_t>(letter.link)] + ">";
    // One char for each letter is enough for the plain ASCII texts of these cases.
    seen += static_cast<char>(letter.character);
  }
  return seen;
}

class FontTest : public testing::Test {
 protected:
  void SetUp() override
  {
    // The fonts are loaded by the first test and kept for the others. So a test that changes the
    // fonts must put them back.
    static const bool hasFonts = [] {
      Assets::UseFolders({packageFolder()});
      Assets::UseFonts();
      return Font::Of("600").Get('A', 20).advance > 0;
    }();
    ASSERT_TRUE(hasFonts) << "the content isn't built";
  }
  static std::string packageFolder()
  {
    // SDL gives the folder with a separator at its end, in memory that the caller must free.
    char* program = SDL_GetBasePath();
    const std::string folder = std::string(program) + "package/BundleResources";
    SDL_free(program);
    return folder;
  }
  Ref<Label> AddLabel(const std::string& text, int width, int height, Label::Fit fit)
  {
    const auto label = Object::New("label", screen.ui)->Add<Label>();
    label->width = width;
    label->height = height;
    label->fontSize = 20;
    label->fit = fit;
    label->color = {0, 0, 0, 1};
    label->SetText(text);
    return label;
  }

  TestScreen screen{1280, 720};
};

// Needs more letters than the page can hold, once and in the middle of a frame.
class PageFiller : public Renderer {
 public:
  Bounds localBounds() const override
  {
    Bounds bounds;
    bounds.Add({-1, -1});
    bounds.Add({1, 1});
    return bounds;
  }
  void OnFill(Quads&) override
  {
    // Asks for M in ever larger sizes until a new version tells that the page was begun anew.
    const int version = Font::pageVersion();
    for (int pixels = 100; version == Font::pageVersion() && !isDone_; pixels++)
      Font::Of("600").Get('M', pixels);
    // Later fills ask for nothing more, so the page stays as it is when the frame is drawn again.
    isDone_ = true;
  }

 private:
  bool isDone_ = false;
};

}  // namespace

TEST(MarkupTest, ReadsMarks)
{
  // Marks may overlap, as b and u do here. Two digits such as 80 set only the alpha. What isn't a
  // mark stays as text, and a closing mark with nothing to close vanishes.
  const std::pair<const char*, const char*> cases[] = {
      {"a[ff0000]b[-]c", "arbc"},
      {"[b]a[u]b[/b]c[/u]d", "*a*_b_cd"},
      {"[url=http://x]a[/url]b", "<http://x>ab"},
      {"[ff000080]a[-]", "?~a"},
      {"[80]a", "~a"},
      {"[ff0000]a[b]b", "rar*b"},
      {"[5] [hello] [", "[5] [hello] ["},
      {"[-]a[/b]b", "ab"},
  };
  for (const auto& [text, seen] : cases) EXPECT_EQ(Seen(Markup::Read(text)), seen) << text;
}

TEST(MarkupTest, WritesAmounts)
{
  // After each text stand its grouped and its short form. Short forms are cut off, not rounded:
  // 999999 gives 999.9K. K keeps one decimal and M two, without zeros at the end, so 1.205 million
  // becomes 1.20 and then 1.2M. Numbers of four digits aren't shortened.
  const std::tuple<const char*, const char*, const char*> cases[] = {
      {"", "", ""},
      {"999", "999", "999"},
      {"1000", "1,000", "1000"},
      {"[ff0000]12860[-]/4500", "12,860/4,500", "12.8K/4500"},
      {"x20000", "x20,000", "x20K"},
      {"999999", "999,999", "999.9K"},
      {"1000000", "1,000,000", "1M"},
      {"1259999", "1,259,999", "1.25M"},
      {"1205000", "1,205,000", "1.2M"},
      {"1005000", "1,005,000", "1M"},
      {"9876543210", "9,876,543,210", "9876.54M"},
  };
  // Reads the text anew for each form, because both changes work on the letters in place.
  const auto write = [](const char* text, void (Markup::*change)()) {
    Markup markup = Markup::Read(text);
    (markup.*change)();
    std::string written;
    for (const auto& letter : markup.letters) Text::Append(written, letter.character);
    return written;
  };
  for (const auto& [text, grouped, brief] : cases) {
    EXPECT_EQ(write(text, &Markup::GroupDigits), grouped);
    EXPECT_EQ(write(text, &Markup::ShortenNumbers), brief);
  }
}

TEST(MarkupTest, WritesTimesInOneWay)
{
  // An x becomes a times sign only before a number, and a blank between them is dropped. Without a
  // number the text stays as it is.
  const std::pair<const char*, std::u32string> cases[] = {{"X1", U"×1"}, {"[ff0000]x 25[-]", U"×25"},
                                                          {"5", U"5"},   {"x", U"x"},
                                                          {"x ", U"x "}, {"xylophone", U"xylophone"}};
  for (const auto& [text, expected] : cases) {
    Markup markup = Markup::Read(text);
    markup.WriteTimes();
    std::u32string seen;
    for (const auto& letter : markup.letters) seen += letter.character;
    EXPECT_EQ(seen, expected) << text;
  }
}

TEST_F(FontTest, FitsTheLabel)
{
  const auto wrapped = AddLabel("one two three four five", 100, 200, Label::Fit::Shrink);
  EXPECT_LE(wrapped->textSize().x, 100);
  // More than 40 pixels at a font size of 20 means that the text was broken into lines and not
  // just made smaller.
  EXPECT_GT(wrapped->textSize().y, 40);
  // This text has no blanks, so lines must be able to end between its letters.
  const auto chinese = AddLabel("花店花店花店花店花店花店", 100, 200, Label::Fit::Shrink);
  EXPECT_LE(chinese->textSize().x, 100);
  const auto word = AddLabel("Congratulations", 60, 24, Label::Fit::Shrink);
  EXPECT_LE(word->textSize().x, 61);
  const auto free = AddLabel("Congratulations", 60, 24, Label::Fit::Free);
  // A free label takes its width from the text, so it grows past the given 60 and gets narrower
  // again for a short word.
  EXPECT_GT(free->width, 100);
  const int before = free->width;
  free->SetText("Yes");
  EXPECT_LT(free->width, before);
}

// The width is given in Chinese letters.
TEST_F(FontTest, BreaksLinesAsReadersExpect)
{
  // The sign | marks where a new line is expected. In a line of 4, the five letters 好好好！！ would
  // leave a ！ to begin the second line, so the break moves back into the 好.
  const std::tuple<float, const char*, const char*> cases[] = {
      // Latin words and numbers stay whole, if a line is long enough for them.
      {6, "请先连上 Wi-Fi 再试试吧", "请先连上 |Wi-Fi |再试试吧"},
      {6, "一共收到12860枚金币", "一共收到|12860枚金币"},
      {6, "小镇升到了 10 级", "小镇升到了 |10 级"},
      {5, "Congratulations", "Congratul|ations"},
      // No line begins with closing punctuation or ends with opening one.
      {7, "我的花都开好了，你来看看吧", "我的花都开好|了，你来看看吧"},
      {6, "今天我们去“游园会”", "今天我们|去“游园会”"},
      {5, "都写在这（《图鉴》）里", "都写在|这（《图|鉴》）里"},
      {4, "好好好！！", "好|好好！！"},
      {3, "Tulips!!", "Tulip|s!!"},
      // Chinese lines end after punctuation or between words, and never leave a single letter.
      {12, "太太以为我忘了。我是忘了。", "太太以为我忘了。|我是忘了。"},
      {10, "点点你的星星，它知道接下来有什么。", "点点你的星星，|它知道接下来有什么。"},
      {7, "花圃还空着今天种点什么", "花圃还空着|今天种点什么"},
      {10, "我有四枚硬币和一颗弹珠。", "我有四枚硬币|和一颗弹珠。"},
      {8, "One, two, three, four", "One, two, three, |four"},
      {8, "One, two, three, four five six seven", "One, two, three, |four five six |seven"},
  };
  // The words are separated by blanks and stay set for the whole program, so the end of the test
  // takes them away.
  LineBreaks::SetWords("今天 什么 以为 太太 小镇 升到 弹珠 接下来 星星 点点 知道 硬币 花圃 试试 连上");
  const float letter = Font::Of("600").Get(U'花', 20).advance;
  for (const auto& [width, text, expected] : cases) {
    const Markup markup = Markup::Read(text);
    TextLayout layout;
    // The pixel more keeps rounding from pushing out a letter that just fits.
    layout.Set(markup, {.pixels = 20, .wrapWidth = width * letter + 1});
    const float lineHeight = layout.size.y / static_cast<float>(layout.lineCount);
    std::string seen;
    int line = 0;
    for (const auto& placed : layout.letters) {
      // Lines go down while y goes up, hence the minus. A letter whose middle lies below the end
      // of the current line begins the next one.
      if (-placed.place.center().y > static_cast<float>(line + 1) * lineHeight) seen += "|", line++;
      Text::Append(seen, markup.letters[static_cast<size_t>(placed.index)].character);
    }
    EXPECT_EQ(seen, expected) << text;
  }
  LineBreaks::SetWords("");
}

TEST_F(FontTest, ShowsATextCursorBetweenTheLetters)
{
  const auto label = AddLabel("", 200, 40, Label::Fit::Shrink);
  label->alignment = Label::Align::Left;
  // Returns the middle of the cursor, after checking that its left edge is really drawn in the
  // label's black.
  const auto placeIn = [&](const char* text, int caret) {
    label->SetText(text);
    label->caret = caret;
    screen.Draw();
    const Rect place = label->CaretPlace();
    const int x = static_cast<int>(std::lround(place.x)), y = static_cast<int>(place.center().y);
    EXPECT_EQ(screen.At(x, y), "000000") << text;
    return place.center().x;
  };
  const float blank = Font::Of("600").Get(' ', 20).advance, letter = Font::Of("600").Get('m', 20).advance;
  const float begin = placeIn("", 0);
  // The label is 200 wide around 0 and aligned to the left, so its text begins at -100. An empty
  // text has a cursor too.
  EXPECT_NEAR(begin, -100, 1);
  EXPECT_NEAR(placeIn("mm m ", 0), begin, 1);
  EXPECT_NEAR(placeIn("mm m ", 1), begin + letter, 1);
  // The number of the cursor counts the letters before it. 3 stands after two m and a blank, and 5
  // after the blank at the end, which must count as well.
  EXPECT_NEAR(placeIn("mm m ", 3), begin + 2 * letter + blank, 1);
  EXPECT_NEAR(placeIn("mm m ", 5), begin + 3 * letter + 2 * blank, 1);
}

TEST_F(FontTest, MovesTheTextCursorToATap)
{
  const float letter = Font::Of("600").Get('m', 20).advance;
  // Two words take six m and a blank. All three would take nine m and two blanks, so the last word
  // goes to the second line.
  const auto width = static_cast<int>(letter * 9);  // for two of the three words
  const auto field = Object::New("field", screen.ui)->Add<InputField>();
  field->label = AddLabel("", width, 200, Label::Fit::Shrink);
  field->label->alignment = Label::Align::Left;
  screen.ui->tag = "GuiRoot";
  Ui::Select(field->object());
  // Returns the text with "|" for the text cursor.
  const auto tap = [&](const char* text, float x, float y) {
    field->SetText(text);
    Scene::Step();
    // The label lies in the middle of the screen of 1280 by 720. So x counts letters from its left
    // edge, and y counts pixels upwards from the middle, between the two lines.
    Ui::lastEventPosition = Vec2(640 - static_cast<float>(width) / 2 + x * letter, 360 + y);
    field->object()->Send("OnPress", true);
    // The typed sign goes in where the press has put the cursor, and so makes its place visible in
    // the text.
    Input::Type("|");
    Scene::Step();
    return field->text();
  };
  const char* words = "mmm mmm mmm";
  // The cursor goes to the nearer side of the tapped letter: 1.4 is closer to 1, and 1.6 to 2.
  EXPECT_EQ(tap(words, 1.4f, 5), "m|mm mmm mmm");
  EXPECT_EQ(tap(words, 1.6f, 5), "mm|m mmm mmm");
  EXPECT_EQ(tap(words, -5, 50), "|mmm mmm mmm") << "beside the text";
  // Beyond the end of a line the cursor stays before the blank at which the line was broken. After
  // the blank it would belong to the second line, as the next case shows.
  EXPECT_EQ(tap(words, 20, 5), "mmm mmm| mmm") << "at the end of the first line";
  EXPECT_EQ(tap(words, 0, -5), "mmm mmm |mmm");
  EXPECT_EQ(tap(words, 20, -50), "mmm mmm mmm|");
  EXPECT_EQ(tap("", 5, 0), "|");
  // The two composed letters join the m of the next text and make mmm, and the tap sets the cursor
  // before them.
  Input::Compose("mm", 2);
  EXPECT_EQ(tap("m", 0, 0), "|mmm") << "what was composed stays";
}

TEST_F(FontTest, MakesALongWordSmallerBeforeBreakingIt)
{
  // The height of 200 has room for a second line, yet the letters must shrink first.
  const auto label = AddLabel("Congratulations", 120, 200, Label::Fit::Shrink);
  EXPECT_LT(label->textSize().y, 30) << "one line";
  EXPECT_LT(label->letterSize(), 20);
}

// The amount is shortened before its letters get smaller.
TEST_F(FontTest, ShortensAnAmountThatHasNoRoom)
{
  const auto label = AddLabel("1250000", 80, 32, Label::Fit::Shrink);
  label->isAmount = true;
  // The five letters are 1.25M. With a width of 200 there is room for the nine of 1,250,000, so
  // the label must go back to the full amount.
  EXPECT_EQ(label->letterCount(), 5);
  EXPECT_EQ(label->letterSize(), static_cast<float>(label->fontSize));
  label->width = 200;
  EXPECT_EQ(label->letterCount(), 9);
}

// The Chinese letters of all weights come from one file.
TEST_F(FontTest, ThickensWhatIsTooLight)
{
  // The heavier letter gets wider on both sides, as its middle stays in place. Its advance doesn't
  // change, so a line of such letters is equally long in both weights.
  const auto light = Font::Of("500").Get(U'花', 100), heavy = Font::Of("700").Get(U'花', 100);
  EXPECT_GT(heavy.place.width, light.place.width);
  EXPECT_EQ(heavy.advance, light.advance);
  EXPECT_NEAR(heavy.place.center().x, light.place.center().x, 1);
}

TEST_F(FontTest, ChangesTheLettersWithARelease)
{
  const auto label = AddLabel("Bloomfield", 200, 40, Label::Fit::Free);
  const float before = label->textSize().x;
  const std::string file = "NotoSansSC_500Medium.ttf";
  const auto shipped = Archive::Open(packageFolder() + "/fonts.unity3d");
  const TestFolder folder;
  Package release;
  // The list in fonts.txt names a file and the weight that it serves. Here the medium font takes
  // the place of weight 600, so the label must change its width.
  release.Add("fonts.unity3d", {{"fonts.txt", file + " 600\n"}, {file, shipped->Read(file).value_or("")}});
  ASSERT_TRUE(release.Write(folder / "downloaded"));
  // The downloaded folder stands first and so wins over the package.
  Assets::UseFolders({folder / "downloaded", packageFolder()});
  Assets::UseFonts();
  EXPECT_NE(label->textSize().x, before);
  // Other tests rely on the fonts loaded at the beginning, so the shipped ones come back. The
  // label must follow both changes without a new text.
  Assets::UseFolders({packageFolder()});
  Assets::UseFonts();
  EXPECT_EQ(label->textSize().x, before);
}

TEST_F(FontTest, KeepsMapTextsWithinTheirBounds)
{
  const auto text = Object::New("text", screen.map)->Add<MapText>();
  text->text = "Plant me a tulip, please";
  text->characterSize = 1;
  text->wrapWidth = 700;
  // The pivot moves the letters, and the bounds must move with them.
  for (const Pivot pivot : {Pivot::TopLeft, Pivot::Center, Pivot::BottomRight}) {
    text->pivot = pivot;
    Quads quads;
    // Filled directly, without a screen, the corners are in the same coordinates as the local
    // bounds.
    text->OnFill(quads);
    Bounds seen;
    for (const Vertex& vertex : quads.vertices) seen.Add(Vec2{vertex.x, vertex.y});
    const Bounds bounds = text->localBounds();
    EXPECT_GT(bounds.size().y, 2) << "several lines";
    EXPECT_NEAR(seen.min.x, bounds.min.x, 0.2);
    EXPECT_NEAR(seen.max.x, bounds.max.x, 0.2);
  }
}

TEST_F(FontTest, StaysReadableWhenThePageGetsFull)
{
  AddLabel("Bloomfield", 200, 40, Label::Fit::Shrink);
  screen.Draw();
  const auto before = Screen::Capture()->pixels();
  // Its higher depth brings the filler after the label. So the page is begun anew when the label's
  // letters have already been taken from it in this frame. The filler itself draws nothing, so the
  // picture must stay the same.
  Object::New("filler", screen.ui)->Add<PageFiller>()->depth = 1;
  EXPECT_EQ(Screen::Capture()->pixels(), before);
}
