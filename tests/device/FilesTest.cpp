/*
 * Checks Files on real files below a TestFolder, including what it answers for names that don't
 * exist or are folders. The last test works on path texts alone.
 */
#include "platform/device/Files.h"

#include <gtest/gtest.h>

#include "tests/TestFolder.h"

TEST(Files, WritesReadsAndLists)
{
  const TestFolder folder;
  // The length must be given, or the text would end at the zero byte.
  const std::string bytes("a\0b\n", 4);
  EXPECT_TRUE(Files::Write(folder / "x/y/one.txt", bytes));
  EXPECT_TRUE(Files::Write(folder / "x/two.txt", "old, longer text"));
  EXPECT_TRUE(Files::Write(folder / "x/two.txt", "new"));
  EXPECT_TRUE(Files::Write(folder / "three.bin", ""));
  EXPECT_EQ(Files::Read(folder / "x/y/one.txt"), bytes);
  EXPECT_EQ(Files::Read(folder / "x/two.txt"), "new");
  EXPECT_EQ(Files::Length(folder / "x/two.txt"), 3);
  // The list goes into subfolders and is sorted by path, so x/two.txt comes before x/y/one.txt.
  EXPECT_EQ(Files::List(folder.path(), ".txt"),
            (std::vector<std::string>{folder / "x/two.txt", folder / "x/y/one.txt"}));
  EXPECT_EQ(Files::List(folder.path()).size(), 3u);
  Files::Delete(folder / "x");
  EXPECT_FALSE(Files::Exists(folder / "x"));
}

TEST(Files, AnswersNoneWhereNothingIs)
{
  const TestFolder folder;
  EXPECT_FALSE(Files::Read(folder / "nothing"));
  EXPECT_FALSE(Files::Read(folder.path()));
  EXPECT_EQ(Files::Length(folder / "nothing"), 0);
  EXPECT_TRUE(Files::List(folder / "nothing").empty());
  EXPECT_FALSE(Files::Write(folder.path(), "a folder is no file"));
  EXPECT_TRUE(Files::IsFolder(folder.path()));
}

TEST(Files, KeepsForeignNamesBelowTheFolder)
{
  // A slash in front doesn't lead to the root of the disk, and two dots count only as a whole part
  // of the path.
  const std::pair<std::string, std::string> inside[] = {
      {"a/b.txt", "/data/a/b.txt"}, {"/a", "/data/a"}, {"a/../b", "/data/b"}, {"..a", "/data/..a"}};
  for (const auto& [name, path] : inside) EXPECT_EQ(Files::Below("/data", name), path);
  // Names that end at the folder itself, such as a/.., are refused like those that lead out of it.
  for (const std::string name : {"../a", "a/../../b", "/../a", "..", ".", "", "a/.."}) {
    EXPECT_FALSE(Files::Below("/data", name)) << name;
  }
  // System calls end a path at a zero byte, so this name would mean the file a.
  EXPECT_FALSE(Files::Below("/data", std::string_view("a\0b", 3)));
}
