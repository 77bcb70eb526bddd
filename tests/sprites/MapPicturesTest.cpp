/*
 * Checks where a trimmed picture lands on the map and how many sparks a particle source keeps
 * alive. Both tests use the same picture, whose size on the map follows from its scale, its pixels
 * per unit and its pivot.
 */
#include <gtest/gtest.h>

#include "platform/sprites/MapSprite.h"
#include "platform/sprites/Particles.h"
#include "tests/TestScreen.h"
#include "tests/TestTime.h"

namespace {

// A picture of 40 x 20 pixels, stored at double size. Its left half was empty and is cut off.
ImagePtr HalfEmptyPicture()
{
  std::vector<std::uint8_t> pixels;
  for (int i = 0; i < 40 * 40; i++) pixels.insert(pixels.end(), {255, 0, 0, 255});
  auto image = std::make_shared<Image>(*Image::Whole(Texture::FromPixels(40, 40, pixels)));
  // Sizes here are in stored pixels: 80 x 40 at scale 2 is 40 x 20, or 4 x 2 units. With the pivot
  // at the middle of the lower edge, the kept right half reaches from x 0 to 2.
  image->fullSize = {80, 40};
  image->trimOffset = {40, 0};
  image->scale = 2;
  image->pixelsPerUnit = 10;
  image->pivot = {0.5f, 0};
  return image;
}

}  // namespace

TEST(MapSpriteTest, StandsOnItsPivot)
{
  TestScreen screen;
  const auto sprite = Object::New("house", screen.map)->Add<MapSprite>();
  sprite->image = HalfEmptyPicture();
  EXPECT_EQ(sprite->bounds().min, Vec3(0, 0));
  EXPECT_EQ(sprite->bounds().max, Vec3(2, 2));
  screen.Draw();
  EXPECT_EQ(screen.At(0, 0), "ff0000");
  EXPECT_EQ(screen.At(19, 19), "ff0000");
  EXPECT_NE(screen.At(-1, 0), "ff0000");
  sprite->flipX = true;
  EXPECT_EQ(sprite->bounds().min, Vec3(-2, 0));
  screen.Draw();
  EXPECT_EQ(screen.At(-20, 0), "ff0000");
  EXPECT_NE(screen.At(0, 0), "ff0000");
}

TEST(ParticlesTest, ComeAndGo)
{
  TestTime time;
  TestScreen screen;
  const auto sparks = Object::New("sparks", screen.map)->Add<Particles>();
  sparks->image = HalfEmptyPicture();
  // 11 a second for half a second makes 5.5, so 5 whole sparks. With a life of one second they are
  // still there at 0.95 and gone at 1.95.
  sparks->rate = 11;
  sparks->duration = 0.5f;
  sparks->life = 1;
  sparks->startSpeed = 2;
  sparks->spread = 0;
  const auto count = [&] {
    Quads quads;
    sparks->OnFill(quads);
    return quads.count();
  };
  time.Pass(0.5);
  EXPECT_EQ(count(), 5);
  time.Pass(0.45);
  EXPECT_EQ(count(), 5);
  EXPECT_GT(sparks->bounds().center().y, 1) << "they rise";
  time.Pass(1);
  EXPECT_EQ(count(), 0);
  sparks->object()->SetActive(false);
  sparks->object()->SetActive(true);
  time.Pass(0.5);
  EXPECT_EQ(count(), 5) << "it begins anew when shown again";

  // Even a frame that lasts a minute adds no more sparks than there may be at once.
  sparks->duration = 0;
  time.Pass(60, 60);
  // At 11 a second and a life of one second about 11 live at once; 12 leaves room for one at the
  // edge.
  EXPECT_LE(count(), 12);
}
