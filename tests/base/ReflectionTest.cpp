/*
 * Checks reflection on a list of records declared by macros and on a class described by hand, then
 * enum names and Value. Types are looked up by name, and their fields and methods are then used on
 * plain objects through the description.
 */
#include "platform/base/Reflection.h"

#include <gtest/gtest.h>

#include "platform/base/Records.h"

// The list is expanded twice, and the header included before each use gives RECORD, FIELD and END
// their meaning: first the structs are declared, then they are described. A field added here thus
// reaches both.
#define SAMPLE_RECORDS                   \
  RECORD(SampleRow)                      \
    FIELD(int32_t, id)                   \
    FIELD(std::string, title)            \
    FIELD(std::vector<SampleRow>, parts) \
  END

#include "platform/base/DeclareRecords.h"
SAMPLE_RECORDS
#include "platform/base/EndRecords.h"

#include "platform/base/DescribeRecords.h"
SAMPLE_RECORDS
#include "platform/base/EndRecords.h"

ENUM(SampleMode, None, PopUp, Cover = 5)

namespace {

class Sample : public Tracked {
 public:
  REFLECTED_RECORD
  const std::string& title() const { return title_; }
  // The brackets reveal whether a value came through the setter or was written straight into the
  // field.
  void SetTitle(std::string title) { title_ = "<" + title + ">"; }
  void Add(int n) { count += n; }
  int Add(std::string text) { return static_cast<int>(text.size()); }
  int count = 0;
  SampleMode mode = SampleMode::Cover;
  Ref<Sample> other;

 private:
  std::string title_;
};
// A property names its getter and setter, and OVERLOAD picks one Add by its result and arguments,
// since the name alone is ambiguous.
REFLECT(Sample, void, count, mode, other, (title, PROPERTY(title, SetTitle)), (Add, OVERLOAD(Add, void, int)),
        (Add, OVERLOAD(Add, int, std::string)))

TEST(Reflection, ReachesFieldsAndMethodsByName)
{
  const TypeInfo* type = TypeInfo::Find("Sample");
  ASSERT_TRUE(type);
  Sample sample;
  type->FindField("title")->Set(&sample, "hello");
  EXPECT_EQ(type->FindField("title")->Get(&sample).As<std::string>(), "<hello>");
  const Args number{4}, text{"four"};
  // The arguments choose the overload: a number raises count, while a text returns its length.
  type->FindMethod("Add", number)->call(&sample, number);
  EXPECT_EQ(sample.count, 4);
  EXPECT_EQ(type->FindMethod("Add", text)->call(&sample, text).As<int>(), 4);
  EXPECT_FALSE(type->FindMethod("Remove"));
}

TEST(Reflection, ListsRecordsInTheirOrder)
{
  const TypeInfo* type = TypeInfo::Find("SampleRow");
  ASSERT_TRUE(type);
  ASSERT_EQ(type->fields.size(), 3u);
  EXPECT_EQ(type->fields[1].name, "title");
  SampleRow row;
  const Field& parts = type->fields[2];
  // In finds the field within the given row, so the vector can be resized without knowing its type
  // here.
  parts.type->resize(parts.In(&row), 2);
  EXPECT_EQ(row.parts.size(), 2u);
  // SampleRow contains a list of itself; its description must lead back to the one found by name,
  // not to a second one.
  EXPECT_EQ(&parts.type->element().record(), type);
}

TEST(Enum, KnowsItsNames)
{
  EXPECT_EQ(EnumName(SampleMode::Cover), "Cover");
  EXPECT_EQ(EnumValue<SampleMode>("PopUp"), SampleMode::PopUp);
  EXPECT_FALSE(EnumValue<SampleMode>("Other"));
  // The value passed in just selects the enum. Cover, the last member, keeps its explicit 5.
  EXPECT_EQ(DescribeEnum(SampleMode()).members.back().second, 5);
}

TEST(Value, RemembersExactlyWhatWasPutIn)
{
  const Value number = 5;
  EXPECT_TRUE(number.Is<int>());
  // Is asks for the exact type, whereas As converts between kinds of numbers. A number isn't
  // turned into a text by As, which then gives the fallback.
  EXPECT_FALSE(number.Is<std::int64_t>());
  EXPECT_EQ(number.As<std::int64_t>(), 5);
  EXPECT_EQ(number.As<std::string>("none"), "none");
  const auto list = std::make_shared<std::vector<SampleRow>>(3);
  EXPECT_EQ(Value(list).As<std::shared_ptr<std::vector<SampleRow>>>(), list);
  const Delegate<void(int)> callback = [](int) {};
  EXPECT_TRUE(Value(callback).Is<Delegate<void(int)>>());
  EXPECT_FALSE(Value(callback).Is<Delegate<void()>>());
  // Numbers come out in short form, without needless digits; an empty Value and a callback have no
  // text.
  const std::pair<Value, std::string> texts[] = {{5, "5"},   {1.5f, "1.5"}, {9.99, "9.99"}, {5.0f, "5"},
                                                 {"a", "a"}, {{}, ""},      {callback, ""}};
  for (const auto& [value, text] : texts) EXPECT_EQ(value.ToText(), text);
}

}  // namespace
