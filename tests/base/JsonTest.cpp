#include "platform/base/Json.h"

#include <gtest/gtest.h>

TEST(Json, KeepsTheOrderOfMembers)
{
  const std::string text = R"({"z":1,"a":{"y":[true,null],"b":"x"},"m":-2.5})";
  Json json = ParseJson(text).value();
  EXPECT_EQ(JsonText(json), text);
  json["a"] = 3;
  json.erase("z");
  json["z"] = 4;
  EXPECT_EQ(JsonText(json), R"({"a":3,"m":-2.5,"z":4})");
}

// Enough members for the index, with some erased and set again.
TEST(Json, FindsEachOfManyMembers)
{
  Json json = Json::object();
  for (int i = 0; i < 5000; i++) json[std::to_string(i * 7919)] = i;
  json.erase("7919");
  json["0"] = -1;
  json["new"] = 1;
  EXPECT_EQ(json.size(), 5000u);
  EXPECT_FALSE(json.contains("7919"));
  EXPECT_EQ(json.begin().value(), -1);
  for (int i = 2; i < 5000; i++) ASSERT_EQ(JsonMember(json, std::to_string(i * 7919)), i);
  EXPECT_EQ(json["new"], 1);
}

TEST(Json, AnswersNoneForTextThatIsNone)
{
  for (const std::string text : {"", "{", "{\"a\":}", "[1,]", "nix", "{} {}", "\"\xff\"", "1e999"}) {
    EXPECT_FALSE(ParseJson(text)) << text;
  }
  EXPECT_FALSE(ParseJson(std::string(1'000'000, '[')));
  EXPECT_TRUE(ParseJson(R"(["[[[\"[[", "\\"])"));
  EXPECT_EQ(JsonText(Json("a\xff")), "\"a\xef\xbf\xbd\"");
}

TEST(Json, MissingMembers)
{
  const Json json = ParseJson(R"({"a":1})").value();
  EXPECT_TRUE(JsonMember(json, "b").is_null());
  EXPECT_TRUE(JsonMember(JsonMember(json, "a"), "b").is_null());
  EXPECT_THROW(json["b"], std::out_of_range);
}

TEST(Json, TravelsInAValue)
{
  const auto json = std::make_shared<Json>(ParseJson("[1,2]").value());
  const Value shared(json);
  EXPECT_EQ(shared.kind(), Value::Kind::Json);
  EXPECT_EQ(shared.As<std::shared_ptr<Json>>(), json);
  EXPECT_EQ(Value(*json).As<Json>(), *json);
}
