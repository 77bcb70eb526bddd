#include <gtest/gtest.h>

#include "platform/input/HitTest.h"
#include "platform/scene/Camera.h"
#include "platform/sprites/MapSprite.h"
#include "tests/TestScreen.h"

namespace {

// A house of 4 x 4 units, whose picture has a wall only in its left half. It stands in front of a bed.
class TouchedAsSeenTest : public testing::Test {
 protected:
  TouchedAsSeenTest()
  {
    Place(house, {3, 3, 0});
    house->Get<Collider>()->asSeen = true;
    const auto picture = Object::New("picture", house)->Add<MapSprite>();
    std::vector<std::uint8_t> pixels(400 * 400 * 4);
    for (size_t i = 0; i < pixels.size(); i += 4) pixels[i + 3] = i / 4 % 400 < 200 ? 255 : 0;
    picture->image = MapSprite::FromTexture(Texture::FromPixels(400, 400, pixels), Pivot::Center);
    bed->localPosition = {0, 0, 1};  // behind the house
    Place(bed, {4, 1, 0});
  }
  static void Place(const Ref<Object>& thing, Vec3 size) { thing->Add<Collider>()->size = size; }
  std::string At(Vec2 place) const
  {
    const auto camera = Camera::For(*house);
    const auto top = HitTest::Top(*camera, camera->WorldToScreen(Vec3(place)).xy());
    return top ? top->object()->name : "";
  }

  const TestScreen screen{320, 180};
  const Ref<Object> bed = Object::New("bed", screen.map), house = Object::New("house", screen.map);
};

TEST_F(TouchedAsSeenTest, LeavesToOthersWhatShowsBehindIt)
{
  EXPECT_EQ(At({-1, 0}), "house") << "the wall";
  EXPECT_EQ(At({1, 0}), "bed") << "through the empty half";
  EXPECT_EQ(At({1, 1}), "house") << "beside it, where nothing else is";
  EXPECT_EQ(At({-1.8f, 1.8f}), "house") << "the eaves, beyond the collider";
  EXPECT_EQ(At({1.8f, 1.8f}), "");

  house->localScale.x = -1;  // turned around
  EXPECT_EQ(At({-1, 0}), "bed");
  EXPECT_EQ(At({1, 0}), "house");

  // If the picture has a collider of its own, it doesn't count for the house.
  Place(house->Find("picture"), {});
  EXPECT_EQ(At({1, 0}), "bed");
}

}  // namespace
