/*
 * Plays films by name and checks what is on the screen and when they end. The fixture packs a red
 * picture under the film's name, and that picture is what the tests see instead of a video. A film
 * ends by time, by a touch, or at once if it has no picture.
 */
#include "platform/widgets/Movie.h"

#include <gtest/gtest.h>

#include "platform/assets/Assets.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/input/Input.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "tests/TestFolder.h"
#include "tests/TestScreen.h"
#include "tests/TestTime.h"
#include "tools/pack/Package.h"

namespace {

class MovieTest : public testing::Test {
 protected:
  MovieTest()
  {
    screen.ui->name = "UI Root";
    screen.ui->tag = "GuiRoot";
    screen.ui->Add<Panel>();
    std::vector<std::uint8_t> red;
    // Four bytes for each pixel, opaque red, in the shape 16:9.
    for (int i = 0; i < 64 * 36; i++) red.insert(red.end(), {255, 0, 0, 255});
    Texture::FromPixels(64, 36, std::move(red))->SavePng(folder / "town.png");
    Package package;
    package.AddAsset("Prelude/Town.png", Files::Read(folder / "town.png").value());
    package.Write(folder.path());
    Assets::UseFolders({folder / "BundleResources"});
  }
  // The folders are shared by the whole program and this one is about to vanish, so later tests
  // mustn't look there.
  ~MovieTest() override { Assets::UseFolders({}); }

  TestFolder folder;
  TestTime time;
  TestScreen screen{160, 90};
};

TEST_F(MovieTest, RunsToItsEnd)
{
  const Operation movie = Application::PlayMovie("Prelude/Town.mp4");
  time.Pass(5);
  EXPECT_FALSE(movie.done());
  screen.Draw();
  // Close to the corner at (80, 45), so the picture has to fill the screen.
  EXPECT_EQ(screen.At(70, 40), "ff0000");
  time.Pass(6);
  EXPECT_TRUE(movie.done());
  EXPECT_FALSE(Scene::FindComponent<Movie>());
}

// What is behind the film must not be seen at the edges.
TEST_F(MovieTest, CoversAWindowThatGetsHigher)
{
  Camera::For(*screen.ui)->halfHeight = 0;  // shows as much as on a real screen
  const auto green = screen.ui->Add<Sprite>();
  green->texture = Texture::FromPixels(1, 1, {0, 255, 0, 255});
  green->width = green->height = 4000;
  const Operation movie = Application::PlayMovie("Prelude/Town.mp4");
  // The film already runs. At a width of 160 the picture would be only 90 high and leave 15 free
  // above and below.
  Screen::SetResolution(160, 120);
  time.Pass(0.1);
  screen.Draw();
  // Checks only green and blue, so red or black may be there, but nothing of the green sprite.
  for (const int y : {-58, 0, 58}) EXPECT_EQ(screen.At(0, y).substr(2), "0000") << y;
}

TEST_F(MovieTest, EndsWithATouch)
{
  const Operation movie = Application::PlayMovie("Prelude/Town.mp4");
  time.Pass(0.2);
  Input::Put(0, Vec2{80, 45});
  time.Pass(0.2);
  EXPECT_TRUE(movie.done());
}

TEST_F(MovieTest, IsOverAtOnceWithoutItsPicture)
{
  EXPECT_TRUE(Application::PlayMovie("Prelude/None.mp4").done());
}

}  // namespace
