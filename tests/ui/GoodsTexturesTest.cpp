/*
 * Packs one small picture into a temporary folder, points the application at it and checks what
 * the callbacks for goods pictures receive.
 */
#include <gtest/gtest.h>

#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"
#include "tools/pack/Package.h"
#include "ui/parts/Utility.h"

namespace {

TEST(GoodsTextures, AreLoadedOnce)
{
  const TestFolder folder;
  // Two pixels of four bytes each; the width of 2 identifies the picture later.
  Texture::FromPixels(2, 1, std::vector<std::uint8_t>(8, 255))->SavePng(folder / "123fs.png");
  Package package;
  package.AddAsset("GoodsSprite_Sprite/123fs.png", Files::Read(folder / "123fs.png").value_or(""));
  ASSERT_TRUE(package.Write(folder.path()));
  Application::packageFolder = folder.path();
  Application::dataFolder = folder / "data";

  std::vector<TexturePtr> answers;
  const GoodsTextures::Callback listener = [&](const TexturePtr& texture) { answers.push_back(texture); };
  Utility::GetGoodsSprite(123, listener);
  Utility::GetGoodsSprite(123, listener);
  ASSERT_EQ(answers.size(), 2u);
  ASSERT_TRUE(answers[0]);
  EXPECT_EQ(answers[0]->width, 2);
  // Both answers must be the same texture object, not two equal copies.
  EXPECT_EQ(answers[0], answers[1]);

  // There is no picture for 124, so the listener is not called at all.
  Utility::GetGoodsSprite(124, listener);
  EXPECT_EQ(answers.size(), 2u);
  Utility::GetGoodsPackageSprite("", true, listener);
  EXPECT_FALSE(answers.at(2));
}

}  // namespace
