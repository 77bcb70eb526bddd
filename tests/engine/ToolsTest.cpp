/*
 * Checks the small tools of the engine one by one: reading records from bytes, balancing the lines
 * of a text, parsing, sequences, arithmetic on words and places, and the delayed end of objects.
 * The tests share no fixture, so those that make objects clear the scene themselves.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <list>

#include "engine/tools/KBehaviour.h"
#include "engine/tools/KEngineExtensions.h"
#include "engine/tools/KEngineToolExtensions.h"
#include "engine/tools/KTool.h"
#include "engine/tools/Words.h"
#include "engine/tools/XMemoryParser.h"
#include "platform/lua/LuaEnv.h"
#include "platform/lua/LuaTable.h"
#include "tests/TestTime.h"

using namespace KelEngine;

namespace {

// Padding after x makes a record 8 bytes long, so three of them take 24.
struct Plot {
  std::int16_t x;
  std::int32_t crop;  // begins at byte 4
};

TEST(XMemoryParserTest, ReadsRecordsInPlace)
{
  const std::vector<Plot> plots = {{1, 10}, {2, 20}, {3, 30}};
  const auto* bytes = reinterpret_cast<const std::byte*>(plots.data());
  // One reader gets a pointer and the other a range of bytes; both must read alike.
  const XMemoryParser<Plot> borrowed(bytes, 3), owned({bytes, bytes + sizeof(Plot) * 3}, 3);
  for (const auto* reader : {&borrowed, &owned}) {
    EXPECT_EQ((*reader)[0].crop, 10);
    EXPECT_EQ((*reader)[2].x, 3);
    EXPECT_THROW((*reader)[3], std::out_of_range);
    EXPECT_THROW((*reader)[-1], std::out_of_range);
  }
  // 23 bytes are one short of three records, which already fails when the reader is made.
  EXPECT_THROW(XMemoryParser<Plot>({bytes, bytes + 23}, 3), std::length_error);
}

TEST(WordsTest, MakesLinesAboutEquallyLong)
{
  constexpr int widest = 640, room = 42;  // for the last step and one more letter
  // A length is the width of the text on one line. For 650, ceil(650 / 640) gives 2 lines, so the
  // width may be at most 650 / 2 + 42 = 367. Length 0 needs no lines, hence the std::max that
  // avoids a division by zero.
  for (const int length : {0, 130, 630, 650, 1270, 1300, 9000}) {
    int width = 0;
    // Reads width by reference, so it answers for the width that Balance has just tried.
    const auto lines = [&] { return std::ceil(static_cast<float>(length) / static_cast<float>(width)); };
    Words::Balance(width, widest, lines);
    const auto fewest = static_cast<int>(std::ceil(static_cast<float>(length) / widest));
    EXPECT_EQ(lines(), fewest) << length;
    EXPECT_LE(width, std::min(widest, std::max(120, length / std::max(1, fewest)) + room)) << length;
  }
}

TEST(KEngineExtensionsTest, ReadsTextsAndArguments)
{
  EXPECT_EQ(KEngineExtensions::ToInt32(""), 0);
  EXPECT_EQ(KEngineExtensions::ToInt32("-12"), -12);
  EXPECT_FLOAT_EQ(KEngineExtensions::ToFloat("0.25"), 0.25f);
  EXPECT_THROW(KEngineExtensions::ToInt32("12 roses"), std::invalid_argument);
  // More than an int32 can hold, 2147483647, is refused like text with letters.
  EXPECT_THROW(KEngineExtensions::ToInt32("3000000000"), std::invalid_argument);
  const Args args = {7, "rose"};
  EXPECT_EQ(KEngineExtensions::Get<int>(args, 0), 7);
  // A value of another type and an index past the end both give the default value.
  EXPECT_EQ(KEngineExtensions::Get<std::string>(args, 0), "");
  EXPECT_EQ(KEngineExtensions::Get<std::string>(args, 2), "");
}

TEST(KEngineToolExtensionsTest, AsksSequencesOfAnyKind)
{
  using Tool = KEngineToolExtensions;
  using List = std::vector<int>;
  const std::list<int> numbers = {3, 1, 2, 1};
  const List none;
  EXPECT_EQ(Tool::KToList(numbers), (List{3, 1, 2, 1}));
  EXPECT_EQ(Tool::KFirstOrDefault(numbers), 3);
  EXPECT_EQ(Tool::KLastOrDefault(numbers), 1);
  EXPECT_EQ(Tool::KFirstOrDefault(none) + Tool::KLastOrDefault(none), 0);
  EXPECT_TRUE(Tool::KContains(numbers, 2) && !Tool::KContains(numbers, 4));
  EXPECT_EQ(Tool::KFirst(numbers, 2), (List{3, 1}));
  EXPECT_EQ(Tool::KLast(numbers, 3), (List{1, 2, 1}));
  EXPECT_EQ(Tool::KLast(numbers, 9), (List{3, 1, 2, 1}));
  EXPECT_EQ(Tool::KFilter(numbers, [](int number) { return number < 3; }), (List{1, 2, 1}));
  // Duplicates within the first sequence go too: the second 1 is dropped, and of 2 and 4 only 4 is
  // new.
  EXPECT_EQ(Tool::KUnion(numbers, List{2, 4}), (List{3, 1, 2, 4}));
  EXPECT_EQ(Tool::KJoin(numbers, ", "), "3, 1, 2, 1");
  List shuffled = {1, 2, 3, 4, 5, 6, 7, 8};
  // The new order is random, so the test sorts again and checks that no element was lost or
  // doubled.
  Tool::Shuffle(shuffled);
  std::sort(shuffled.begin(), shuffled.end());
  EXPECT_EQ(shuffled, (List{1, 2, 3, 4, 5, 6, 7, 8}));
}

TEST(KToolTest, ServesScriptsToo)
{
  LuaEnv lua;
  lua.Run(R"(local helper = game['Kel.LuaHelper']
    assert(not helper.GetType('KelEngine.KToll'))
    local tool = helper.GetType('KelEngine.KTool')
    found = tool.NextPowerOfTwo(100) .. ' ' .. tool.GreatestCommonDivisor(12, 18) .. ' ' .. tool.MD5_16bit(''))",
          "test");
  EXPECT_EQ(lua.global().Get("found").As<std::string>(), "128 6 8f00b204e9800998");
}

TEST(KToolTest, WorksOnNumbersAndPlaces)
{
  // The low half comes first in MakeDword and MakeLong.
  EXPECT_EQ(KTool::MakeDword(0x1234, 0xabcd), 0xabcd1234);
  EXPECT_EQ(KTool::MakeLong(1, 2), 0x200000001u);
  EXPECT_EQ(KTool::LoWord(0xabcd1234), 0x1234);
  EXPECT_EQ(KTool::HiWord(0xabcd1234), 0xabcd);
  EXPECT_TRUE(KTool::IsPowerOfTwo(64) && !KTool::IsPowerOfTwo(0) && !KTool::IsPowerOfTwo(12));
  // The foot of the perpendicular lies on the segment here. In the next case it lies before the
  // start, so the distance to (0, 0) counts, and the last segment is a single point.
  EXPECT_FLOAT_EQ(KTool::DistanceToLine({5, 3}, {0, 0}, {10, 0}), 3);
  EXPECT_FLOAT_EQ(KTool::DistanceToLine({-4, 3}, {0, 0}, {10, 0}), 5);
  EXPECT_FLOAT_EQ(KTool::DistanceToLine({3, 4}, {0, 0}, {0, 0}), 5);
  // The angle is in degrees: 90 leads to the top, 1 + 2 = 3.
  EXPECT_NEAR(KTool::PointOnEllipse({1, 1}, {4, 2}, 90).y, 3, 1e-5);
}

TEST(KToolTest, TakesChildrenAwayAtOnce)
{
  const auto pot = Object::New("Pot");
  const auto rose = Object::New("Rose", pot);
  Object::New("Lily", pot);
  KTool::DestroyGameObjectChildren(pot);
  EXPECT_EQ(pot->childCount(), 0);
  EXPECT_TRUE(rose);  // exists until the end of the frame
  Scene::Step();
  EXPECT_FALSE(rose);
  Scene::Clear();
}

TEST(KBehaviourTest, TellsOfItsEnd)
{
  TestTime time;
  const auto object = Object::New("Guest");
  const Ref<KBehaviour> guest = object->Add<KBehaviour>();
  int ends = 0;
  // A wrong sender would add 100, so 1 proves one call with the right object.
  guest->DestroyEvent += [&](KBehaviour* who) { ends += who == guest.get() ? 1 : 100; };
  guest->Delete(2);
  time.Pass(1.9);
  EXPECT_EQ(ends, 0);
  time.Pass(0.3);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(object);

  const auto late = Object::New("Late guest");
  late->Add<KBehaviour>();
  Scene::Quit();
  late->Get<KBehaviour>()->Delete();
  time.Pass(1);
  EXPECT_TRUE(late);
  // The flag is static and would still stop Delete() in later tests.
  KBehaviour::IsApplicationQuited = false;
  Scene::Clear();
}

}  // namespace
