/*
 * Checks where resource files are looked up, how sizes and small texts are written, and a watch
 * that reports when it is not reset in time. The lookup test points the application's folders at a
 * temporary one; the watch test runs on a clock moved by hand.
 */
#include <gtest/gtest.h>

#include "boot/BaseBytes.h"
#include "boot/Calculagraph.h"
#include "core/basics/FileManager.h"
#include "core/basics/Util.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"
#include "tests/TestTime.h"

namespace {

TEST(FileManager, PrefersWhatWasDownloaded)
{
  const TestFolder folder;
  Application::packageFolder = folder / "package";
  Application::dataFolder = folder / "data";
  const std::string file = "BundleResources/a.unity3d";
  const std::string shipped = folder / ("package/" + file), downloaded = folder / ("data/" + file);
  // Neither file has been written yet, so the package path is the answer even when nothing lies
  // there. Writing the copy in the data folder changes the next answer.
  EXPECT_EQ(Kel::FileManager::FilePath(file), shipped);
  EXPECT_EQ(Kel::FileManager::WWWPath(file), "file://" + shipped);
  Files::Write(downloaded, "newer");
  EXPECT_EQ(Kel::FileManager::FilePath(file), downloaded);
  EXPECT_EQ(Kel::FileManager::WWWPath(file), "file://" + downloaded);
  // A path that climbs out of the folder gives an empty text.
  EXPECT_EQ(Kel::FileManager::FilePath("../secret"), "");
}

TEST(FileManager, WritesSizes)
{
  // The unit changes exactly at 1024: 1023 is still written in bytes, and 1536 / 1024 gives
  // 1.50KB.
  const std::pair<float, const char*> cases[] = {{1023, "1023.00Byte"},
                                                 {1024, "1.00KB"},
                                                 {1536, "1.50KB"},
                                                 {1048576, "1.00MB"},
                                                 {2.25f * 1073741824, "2.25GB"}};
  for (const auto& [size, text] : cases) EXPECT_EQ(Kel::FileManager::KBConversionMB(size), text);
}

TEST(Util, WorksOnTexts)
{
  EXPECT_EQ(Kel::Util::Uid("a_b_7"), "7");
  EXPECT_EQ(Kel::Util::Uid("7"), "7");
  EXPECT_EQ(Kel::Util::md5("7"), "8f14e45fceea167a5a36dedd4bea2543");
  EXPECT_THROW(Kel::Util::md5file("/nowhere"), std::runtime_error);
  // Plain letters are escaped too, and the hex digits are not padded: a newline is 0x0a and
  // becomes %a.
  EXPECT_EQ(Kel::tool::BaseBytes::UrlEncode("a\n"), "%61%a");
}

TEST(Calculagraph, BarksOnceWhenNobodyResetsIt)
{
  TestTime time;
  int barks = 0;
  Kel::Calculagraph watch;
  watch.TimeOver += [&](const Value&) { barks++; };
  watch.Start();
  // The four rounds add up to 32 seconds, longer than the 30 that make it bark below, so silence
  // here proves that Reset starts the count again.
  for (int i = 0; i < 4; i++) {
    time.Pass(8);
    watch.Reset();
  }
  EXPECT_EQ(barks, 0);
  time.Pass(30);
  EXPECT_EQ(barks, 1);
  EXPECT_FALSE(watch.HasStarted());
  // Clears the scene while the watch and the clock are still alive.
  Scene::Clear();
}

}  // namespace
