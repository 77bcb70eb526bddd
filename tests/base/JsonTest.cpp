/*
 * Checks that Json keeps members in order, refuses malformed text, treats missing members gently
 * and can be carried in a Value.
 */
#include "platform/base/Json.h"

#include <gtest/gtest.h>

TEST(Json, KeepsTheOrderOfMembers)
{
  const std::string text = R"({"z":1,"a":{"y":[true,null],"b":"x"},"m":-2.5})";
  Json json = Json::Parse(text).value();
  EXPECT_EQ(json.ToText(), text);
  // A changed member keeps its place, while one erased and set again goes to the end.
  json["a"] = 3;
  json.members().erase("z");
  json["z"] = 4;
  EXPECT_EQ(json.ToText(), R"({"a":3,"m":-2.5,"z":4})");
}

// Uses enough members for the index; some are erased and set again.
TEST(Json, FindsEachOfManyMembers)
{
  Json json = Json::Object();
  for (int i = 0; i < 5000; i++) json[std::to_string(i * 7919)] = i;
  // This is the key of i = 1, so the loop below starts at 2; "new" brings the size back to 5000.
  json.members().erase("7919");
  json["0"] = -1;
  json["new"] = 1;
  EXPECT_EQ(json.size(), 5000u);
  EXPECT_FALSE(json.members().contains("7919"));
  EXPECT_EQ(json.members().begin()->second, -1);
  for (int i = 2; i < 5000; i++) ASSERT_EQ(json[std::to_string(i * 7919)], i);
  EXPECT_EQ(json["new"], 1);
}

TEST(Json, AnswersNoneForTextThatIsNone)
{
  for (const std::string text : {"", "{", "{\"a\":}", "[1,]", "nix", "{} {}", "\"\xff\"", "1e999"}) {
    EXPECT_FALSE(Json::Parse(text)) << text;
  }
  // Nesting this deep must be refused rather than exhaust the stack.
  EXPECT_FALSE(Json::Parse(std::string(1'000'000, '[')));
  EXPECT_TRUE(Json::Parse(R"(["[[[\"[[", "\\"])"));
  // Writing replaces a byte that isn't UTF-8 by the replacement character, while parsing refuses
  // it.
  EXPECT_EQ(Json("a\xff").ToText(), "\"a\xef\xbf\xbd\"");
}

TEST(Json, MissingMembers)
{
  const Json json = Json::Parse(R"({"a":1})").value();
  EXPECT_TRUE(json["b"].isNone());
  // Looking further into a number or into nothing gives none again, so chains need no checks.
  // Asking for a text or list of the wrong kind throws, though a missing list counts as empty.
  EXPECT_TRUE(json["a"]["b"].isNone());
  EXPECT_TRUE(json["b"].list().empty());
  EXPECT_THROW(json["b"].text(), Json::Error);
  EXPECT_THROW(json["a"].list(), Json::Error);
}

TEST(Json, TravelsInAValue)
{
  const auto json = std::make_shared<Json>(Json::Parse("[1,2]").value());
  const Value shared(json);
  EXPECT_EQ(shared.kind(), Value::Kind::Json);
  // Compares pointers: the Value hands back the same Json, not a copy.
  EXPECT_EQ(shared.As<std::shared_ptr<Json>>(), json);
  EXPECT_EQ(Value(*json).As<Json>(), *json);
}
