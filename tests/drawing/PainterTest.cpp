/*
 * Builds small trees of objects, draws them on a TestScreen and compares single pixels with
 * colours written as six hex digits. The middle of the screen is 0, 0, and y grows upwards. Things
 * below screen.map are ordered by layer, depth and distance, while widgets below screen.ui are
 * ordered first by their panel. Most scenes put several colours on one spot, so the colour seen
 * there tells which was drawn last.
 */
#include "platform/drawing/Painter.h"

#include <gtest/gtest.h>

#include <random>

#include "platform/drawing/Renderer.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "tests/TestScreen.h"

namespace {

// A square with sides of 40 pixels around its object.
class Square : public Renderer {
 public:
  float half = 20;
  Bounds localBounds() const override
  {
    Bounds bounds;
    bounds.Add({-half, -half});
    bounds.Add({half, half});
    return bounds;
  }
  void OnFill(Quads& quads) override { quads.Add({-half, -half, 2 * half, 2 * half}, {0, 0, 1, 1}, color); }
};

// The colour also serves as the name of the object. Without a place the square covers the middle
// of the screen, where the fixture's Middle looks.
Ref<Square> AddSquare(Ref<Object> parent, const std::string& color, Vec3 at = {}, int depth = 0)
{
  const auto square = Object::New(color, parent)->Add<Square>();
  square->object()->localPosition = at;
  square->color = Color::FromHex(color);
  square->depth = depth;
  return square;
}

class PainterTest : public testing::Test {
 protected:
  // Draws anew before it looks, so a test can change one value and see at once what that does.
  std::string Middle()
  {
    screen.Draw();
    return screen.At(0, 0);
  }

  TestScreen screen;
  // The colour seen where nothing is drawn.
  const std::string ground = "8fb86b";
};

Ref<Panel> AddPanel(Ref<Object> parent, const std::string& name, int depth)
{
  const auto panel = Object::New(name, parent)->Add<Panel>();
  panel->depth = depth;
  return panel;
}

// Values go by the names that the shader uses. A value that is a single number stands in the first
// part of its Vec4.
std::shared_ptr<Material> MaterialWith(const char* shader, std::map<std::string, Vec4> values)
{
  auto material = std::make_shared<Material>();
  material->shader = Shader::Find(shader);
  material->values = std::move(values);
  return material;
}

// Some old art has wrong factors in its animations and becomes huge.
TEST(PlainRendererTest, ShowsThePartInViewOfWhatIsBlownUp)
{
  TestScreen screen;
  const auto sprite = Object::New("flag", screen.ui)->Add<Sprite>();
  screen.ui->Add<Panel>();
  std::vector<std::uint8_t> pixels;  // the left half is red, the right half is blue
  for (int i = 0; i < 200 * 200; i++) {
    const std::uint8_t red = i % 200 < 100 ? 255 : 0;
    pixels.insert(pixels.end(), {red, 0, std::uint8_t(255 - red), 255});
  }
  sprite->texture = Texture::FromPixels(200, 200, std::move(pixels));
  // The border between the colours goes through the middle. After 30 degrees the points 40 pixels
  // to the left and right still lie about 35 pixels from it, each on its old side, and only the
  // half turn swaps them.
  for (const float turn : {0.0f, 180.0f, 30.0f}) {
    sprite->object()->localScale = {20, 20, 1};
    sprite->object()->localRotation.z = turn;
    screen.Draw();
    EXPECT_EQ(screen.At(-40, 0), turn == 180 ? "0000ff" : "ff0000") << turn;
    EXPECT_EQ(screen.At(40, 0), turn == 180 ? "ff0000" : "0000ff") << turn;
  }
  // No pixel is compared here, it is enough that drawing comes to an end. With 1 / scale the
  // picture is vast in one direction and almost nothing in the other: INFINITY gives 0 there, and
  // NAN stays NAN.
  for (const float scale : {1e9f, 1e30f, INFINITY, NAN}) {
    sprite->object()->localScale = {scale, 1 / scale, 1};
    screen.Draw();
    sprite->object()->localScale = {scale, scale, 1};
    screen.Draw();
  }
}

// A red square in the upper left corner of a blue picture shows where its upper left corner is drawn. There
// must be no gap between the pieces of such a large picture.
TEST(PlainRendererTest, ShowsTurnedAndMirroredPictures)
{
  TestScreen screen(400, 400);
  const auto sprite = Object::New("flag", screen.ui)->Add<Sprite>();
  std::vector<std::uint8_t> pixels;
  for (int i = 0; i < 16 * 16; i++) {
    const std::uint8_t red = i % 16 < 4 && i / 16 < 4 ? 255 : 0;
    pixels.insert(pixels.end(), {red, 0, std::uint8_t(255 - red), 255});
  }
  sprite->texture = Texture::FromPixels(16, 16, std::move(pixels));
  // One pixel of the texture now covers 301 / 16, about 19 pixels. The red square reaches from
  // -150 to about -75, so the point -120, 120 lies well inside it, and the lines at y = -50 and x
  // = 50 don't touch it.
  sprite->width = sprite->height = 301;
  const auto& object = sprite->object();
  for (const float turn : {0.0f, 90.0f, 180.0f, 270.0f}) {
    for (const float side : {1.0f, -1.0f}) {
      SCOPED_TRACE(std::to_string(turn) + (side < 0 ? " mirrored" : ""));
      object->localRotation.z = turn;
      object->localScale.x = side;
      screen.Draw();
      // Takes a point in the picture's own coordinates and looks where it ended up on the screen.
      // So the same points serve for every turn and for the mirrored picture.
      const auto at = [&](float x, float y) {
        const Vec3 point = object->ToWorld({x, y});
        return screen.At(static_cast<int>(std::lround(point.x)), static_cast<int>(std::lround(point.y)));
      };
      EXPECT_EQ(at(-120, 120), "ff0000");
      int gaps = 0;
      // Follows one line across and one line down through the blue part. Each step adds 1 if
      // either pixel has another colour.
      for (int way = -140; way < 140; way++) gaps += at(way, -50) != "0000ff" || at(50, way) != "0000ff";
      EXPECT_EQ(gaps, 0);
    }
  }
}

// Without a graphics driver, a picture as large as the screen used to crash the program.
TEST(PlainRendererTest, ShowsLargePictures)
{
  TestScreen screen(1280, 720);
  const auto sprite = Object::New("back", screen.ui)->Add<Sprite>();
  screen.ui->Add<Panel>();
  std::vector<std::uint8_t> pixels(size_t(1920) * 1080 * 4, 255);
  // The last 540 of 1080 rows, at 4 bytes a pixel, are the lower half. Their alpha becomes 0x40
  // too, so this half is dark and lets the ground through.
  std::fill(pixels.end() - 1920 * 540 * 4, pixels.end(), 0x40);
  sprite->texture = Texture::FromPixels(1920, 1080, std::move(pixels));
  sprite->color = {1, 0, 0, 1};
  sprite->width = 1280;
  sprite->height = 720;
  screen.Draw();
  // White times the red tint is pure red. The halves meet at y = 0, so 10 pixels above it are
  // still red and 10 below are not.
  EXPECT_EQ(screen.At(-600, 300), "ff0000");
  EXPECT_EQ(screen.At(600, 10), "ff0000");
  EXPECT_NE(screen.At(600, -10), "ff0000");
}

}  // namespace

TEST_F(PainterTest, OrdersMapThings)
{
  // A smaller z is nearer. The steps below show one rule after another: depth counts more than z,
  // and the layer more than depth. Where these are equal, the later object lies on top.
  const auto red = AddSquare(screen.map, "ff0000", {0, 0, 1});
  const auto blue = AddSquare(screen.map, "2000ff", {0, 0, 2});
  EXPECT_EQ(Middle(), "ff0000") << "nearer";
  blue->depth = 1;
  EXPECT_EQ(Middle(), "2000ff") << "higher depth";
  red->sortingLayer = "Drag";
  EXPECT_EQ(Middle(), "ff0000") << "higher layer";
  red->sortingLayer = "Default";
  blue->depth = 0;
  blue->object()->localPosition.z = 1;
  EXPECT_EQ(Middle(), "2000ff") << "later in the tree";
}

// The distance between the two things is smaller than that between their own parts.
TEST_F(PainterTest, DrawsPartsOfAThingTogether)
{
  // The front thing is nearer by just 0.001. The sign of the back one stands at 1.001 - 0.005 =
  // 0.996, before the front square at 1.
  const auto back = Object::New("back", screen.map), front = Object::New("front", screen.map);
  back->localPosition.z = 1.001f;
  front->localPosition.z = 1;
  const auto sign = AddSquare(back, "ff0000", {0, 0, -0.005f});
  AddSquare(front, "2000ff");
  EXPECT_EQ(Middle(), "ff0000") << "the sign alone lies in front";
  // Now the things are compared by their own places, 1.001 and 1, so the sign goes behind together
  // with its thing.
  back->drawsTogether = front->drawsTogether = true;
  EXPECT_EQ(Middle(), "2000ff");
  // This square stands at 1.001, behind the blue one at 1, although it comes later in the tree.
  AddSquare(front, "ffff00", {0, 0, 0.001f});
  EXPECT_EQ(Middle(), "2000ff") << "parts keep their own order";
  // At 1.001 - 0.5 = 0.501 the sign is too far from its thing to be drawn with it and is ordered
  // by itself again.
  sign->object()->localPosition.z = -0.5f;
  EXPECT_EQ(Middle(), "ff0000") << "a bubble far in front doesn't belong to it";
}

TEST_F(PainterTest, OrdersWindows)
{
  // Neither the high depth nor the layer lifts a map thing over the windows.
  AddSquare(screen.map, "ffffff", {}, 1000)->sortingLayer = "Drag";
  const auto low = AddPanel(screen.ui, "low", 0), high = AddPanel(screen.ui, "high", 0);
  AddSquare(low->object(), "ff0000", {}, 100);
  const auto blue = AddSquare(high->object(), "2000ff", {}, 1);
  EXPECT_EQ(Middle(), "2000ff") << "the later panel, whatever its widgets' depth";
  low->depth = 1;
  EXPECT_EQ(Middle(), "ff0000") << "the higher panel";
  // Layers are compared before depths, so the depth of 1 of the other panel no longer helps.
  high->sortingLayer = "EFX";
  EXPECT_EQ(Middle(), "2000ff") << "the higher layer";
  AddSquare(high->object(), "00ff00", {}, 0);
  EXPECT_EQ(Middle(), "2000ff") << "the deeper widget lies behind";
  // A panel within a window is ordered by its own depth, here -1000. The 5000 of its square counts
  // only inside this panel.
  AddPanel(blue->object(), "mask", -1000);
  AddSquare(blue->object()->Find("mask"), "111111", {}, 5000);
  // Back in one layer, the depths 1 and 0 of the two windows decide again.
  high->sortingLayer = "Default";
  EXPECT_EQ(Middle(), "ff0000");
  low->object()->SetActive(false);
  EXPECT_EQ(Middle(), "2000ff") << "a panel of low depth lies behind the window that it is in";
}

// Pictures that don't overlap may be drawn in another order. Others must keep theirs.
TEST_F(PainterTest, ShowsEachPictureOverThoseBefore)
{
  screen.ui->Add<Panel>();
  const std::vector<std::string> colors = {"ff0000", "00ff00", "0000ff", "ffff00", "ffffff"};
  std::vector<TexturePtr> textures;
  for (const std::string& color : colors) {
    // For ffff00, moving by 8 bits gives ffff, and the cast to one byte leaves ff.
    const int number = std::stoi(color, nullptr, 16);
    textures.push_back(Texture::FromPixels(
        1, 1, {std::uint8_t(number >> 16), std::uint8_t(number >> 8), std::uint8_t(number), 255}));
  }
  constexpr int half = 40;
  // The expected picture, 80 by 80 pixels, filled along with the sprites. The pixel x, y has the
  // index (y + 40) * 80 + x + 40, so the middle is at 3240.
  std::vector<std::string> seen(size_t(4 * half * half), ground);
  // The fixed seed gives the same pictures in each run, so a failure can be repeated.
  std::mt19937 random(1);
  for (int i = 0; i < 250; i++) {
    // A size of 2 to 5 gives sides of 4 to 10 pixels. Small pictures in such a number overlap in
    // some places and leave others free.
    const int size = 2 + static_cast<int>(random() % 4), color = static_cast<int>(random() % colors.size());
    const int x = static_cast<int>(random() % (2 * half)) - half,
              y = static_cast<int>(random() % (2 * half)) - half;
    const auto sprite = Object::New("picture", screen.ui)->Add<Sprite>();
    sprite->object()->localPosition = {static_cast<float>(x), static_cast<float>(y), 0};
    sprite->texture = textures[static_cast<size_t>(color)];
    sprite->width = sprite->height = 2 * size;
    // Later pictures overwrite earlier ones, just as they must on the screen. A picture at 0 with
    // size 2 fills the columns -2 to 1, and what goes past the edge of the table is cut off.
    for (int column = std::max(x - size, -half); column < std::min(x + size, half); column++) {
      for (int row = std::max(y - size, -half); row < std::min(y + size, half); row++)
        seen[static_cast<size_t>((row + half) * 2 * half + column + half)] =
            colors[static_cast<size_t>(color)];
    }
  }
  screen.Draw();
  for (int i = 0; i < 4 * half * half; i++) {
    const int x = i % (2 * half) - half, y = i / (2 * half) - half;
    // Stops at the first wrong pixel, as one wrong order would otherwise report many of them.
    ASSERT_EQ(screen.At(x, y), seen[static_cast<size_t>(i)]) << x << " " << y;
  }
}

TEST_F(PainterTest, ClipsAndFades)
{
  const auto outer = AddPanel(screen.ui, "outer", 0), inner = AddPanel(outer->object(), "inner", 0);
  outer->clips = inner->clips = true;
  // A region is given by its middle and its size. The two share a square of 20 by 20, from -10 to
  // 9 in both directions. The outer panel cuts off x = 10 and the inner one y = 10.
  outer->clipRegion = {0, 0, 20, 40};
  inner->clipRegion = {0, 0, 40, 20};
  AddSquare(inner->object(), "ff0000");
  screen.Draw();
  EXPECT_EQ(screen.At(9, 9), "ff0000");
  EXPECT_EQ(screen.At(-10, -10), "ff0000");
  EXPECT_EQ(screen.At(10, 0), ground);
  EXPECT_EQ(screen.At(0, 10), ground);
  // The square reaches 20 from its middle. Moved by 8 it still reaches 12 on the other side,
  // enough to fill the 10 of the view.
  inner->MoveContent({0, 8});
  screen.Draw();
  EXPECT_EQ(screen.At(0, 9), "ff0000") << "the view stays where it is";
  EXPECT_EQ(screen.At(0, 10), ground);
  EXPECT_EQ(screen.At(0, -10), "ff0000");
  // The alpha of a panel also counts for the panels inside it.
  outer->alpha = 0;
  EXPECT_EQ(Middle(), ground);
}

TEST_F(PainterTest, ShowsGrayAndLight)
{
  const TexturePtr orange = Texture::FromPixels(1, 1, {200, 100, 0, 255});
  const auto sprite = Object::New("sprite", screen.ui)->Add<Sprite>();
  sprite->texture = orange;
  // Sets both values in each call. Leaving out the material takes away the one from the call
  // before.
  const auto shown = [&](const Color& color, std::shared_ptr<Material> material = nullptr) {
    sprite->color = color;
    sprite->material = std::move(material);
    return Middle();
  };
  EXPECT_EQ(shown({1, 1, 1}), "c86400");
  // With no red in the tint the picture turns gray instead of being multiplied. 0.299 * 200 +
  // 0.587 * 100 is about 118, which is 76 in hex. The tint with half the green below gives half of
  // it, 3b.
  EXPECT_EQ(shown({0, 1, 1}), "767676");
  EXPECT_EQ(shown({0, 0.5f, 0}), "3b3b3b") << "as bright as the rest of the colour";
  EXPECT_EQ(shown({0, 0, 0}), "000000");
  EXPECT_EQ(shown({1, 0, 0}), "c80000");
  EXPECT_EQ(shown({1, 1, 1}, MaterialWith("Diffuse", {{"_Sat", {0}}})), "767676");
  // Halves the brightness: 200 becomes 100, or 64 in hex, and 100 becomes 50, or 32.
  EXPECT_EQ(shown({1, 1, 1}, MaterialWith("Diffuse", {{"_Val", {0.5f}}})), "643200");
  EXPECT_EQ(shown({1, 1, 1}, MaterialWith("Diffuse", {{"_Alpha", {0}}})), ground);
  EXPECT_EQ(shown({1, 1, 1}, MaterialWith("Diffuse", {{"_Color", {0.5f, 1, 1, 1}}})), "646400");
  // The picture is added to the ground: 143 + 200 and 184 + 100 stop at 255, and 107 + 0 stays 6b.
  EXPECT_EQ(shown({1, 1, 1}, MaterialWith("Additive", {})), "ffff6b");
  EXPECT_FALSE(Shader::Find("Water"));
}

// The borders of a stretched picture must keep their size. There must be no gaps, and no colour from the
// neighbours in the texture.
TEST(SlicedTest, StretchesBetweenBorders)
{
  // From outside to inside the texture has 2 black pixels, 4 red ones and a yellow middle of 4 by
  // 4.
  constexpr int size = 16, rim = 4, margin = 2;
  std::vector<std::uint8_t> pixels;
  for (int y = 0; y < size; y++) {
    for (int x = 0; x < size; x++) {
      // The distance to the nearest edge. It decides the colour, so the corners belong to the
      // rings as well.
      const int edge = std::min({x, y, size - 1 - x, size - 1 - y});
      const std::uint8_t red = edge < margin ? 0 : 255, green = edge < margin + rim ? 0 : 255;
      pixels.insert(pixels.end(), {red, green, 0, 255});
    }
  }
  auto frame = std::make_shared<Image>(*Image::Whole(Texture::FromPixels(size, size, pixels)));
  // Leaves out the black margin. Any black on the screen would come from beyond this part of the
  // texture.
  frame->rect = {margin, margin, size - 2 * margin, size - 2 * margin};
  frame->fullSize = {frame->rect.width, frame->rect.height};
  frame->border = {rim, rim, rim, rim};
  for (const bool isSoftware : {true, false}) {
    TestScreen screen(100, 100, isSoftware);
    const auto sprite = Object::New("frame", screen.ui)->Add<Sprite>();
    sprite->image = frame;
    sprite->type = Sprite::Type::Sliced;
    sprite->width = sprite->height = 80;
    screen.Draw();
    for (int at = -40; at < 40; at++) {
      // The red rim must cover 4 pixels, from -40 to -37 and from 36 to 39. If the whole picture
      // were stretched from 12 to 80 pixels, it would cover about 27.
      const bool isRim = at < -40 + rim || at >= 40 - rim;
      EXPECT_EQ(screen.At(at, 0), isRim ? "ff0000" : "ffff00") << at;
      EXPECT_EQ(screen.At(0, at), isRim ? "ff0000" : "ffff00") << at;
    }
  }
}

// When the screen was closed and opened again, textures must be made again for it.
TEST_F(PainterTest, ShowsTexturesOnAnotherScreen)
{
  const TexturePtr blue = Texture::FromPixels(1, 1, {0, 0, 255, 255});
  Object::New("one", screen.ui)->Add<Sprite>()->texture = blue;
  EXPECT_EQ(Middle(), "0000ff");
  // The texture and the tree live on while the screen that showed them is gone. Until the next
  // Open there is no picture to capture.
  Screen::Close();
  EXPECT_FALSE(Screen::Capture());
  Screen::Open({.width = 50, .height = 50, .isHeadless = true, .isSoftware = true});
  EXPECT_EQ(Middle(), "0000ff");
  Screen::SetResolution(20, 30);
  screen.Draw();
  EXPECT_EQ(Screen::Capture()->height, 30);
}
