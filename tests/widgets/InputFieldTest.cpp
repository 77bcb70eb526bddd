#include "platform/widgets/InputField.h"

#include <gtest/gtest.h>

#include "platform/base/Text.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"
#include "tests/TestScreen.h"

namespace {

class InputFieldTest : public testing::Test {
 protected:
  InputFieldTest()
  {
    field->label = Object::New("text", field->object())->Add<Label>();
    Ui::Select(field->object());
  }

  // Presses these keys in one frame. What isn't the name of a key is typed.
  void Press(const std::string& keys)
  {
    for (const std::string& key : Text::Split(keys, " ")) {
      key.size() > 2 && key[0] >= 'A' && key[0] <= 'Z' ? Input::PressKey(key) : Input::Type(key);
    }
    Scene::Step();
  }

  // The label's text, with "|" for the text cursor.
  std::string Seen() const
  {
    std::u32string text = Text::Characters(field->label->text());
    if (field->label->caret >= 0) text.insert(static_cast<size_t>(field->label->caret), U"|");
    return Text::FromCharacters(text);
  }

  TestScreen screen;
  Ref<InputField> field = Object::New("field", screen.ui)->Add<InputField>();
};

TEST_F(InputFieldTest, EditsTheTextAtItsCursor)
{
  const std::pair<const char*, const char*> cases[] = {
      {"abc", "abc|"},
      {"abc Left Left x", "ax|bc"},
      {"abc Left Backspace x y", "axy|c"},
      {"abc Home Delete Right x", "bx|c"},
      {"abc Home Left Backspace x End Right Delete y", "xabcy|"},
      {"花🌷é Left Left Backspace", "|🌷é"},
      {"花🌷é Home Right Delete x", "花x|é"},
      // It takes eight UTF-16 units, of which the tulip needs two.
      {"12345678 Left Left x", "123456|78"},
      {"1234567 Home 🌷 x", "x|1234567"},
  };
  field->characterLimit = 8;
  for (const auto& [keys, expected] : cases) {
    field->SetText("");
    Press(keys);
    EXPECT_EQ(Seen(), expected) << keys;
  }
}

TEST_F(InputFieldTest, SendsWhatWasTypedBeforeEnter)
{
  std::string sent;
  field->onSubmit += [&] {
    sent += field->text() + ";";
    field->SetText("");
  };
  Press("one Return two");
  EXPECT_EQ(sent, "one;");
  EXPECT_EQ(field->text(), "two");
}

TEST_F(InputFieldTest, AsksWhatToInsertWhere)
{
  std::string asked;
  field->onValidate = [&](const std::string& text, int at, char32_t typed) {
    asked += text + std::to_string(at) + " ";
    return typed == 'x' ? U'\0' : typed;
  };
  Press("🌷 Left a x b");
  EXPECT_EQ(asked, "0 🌷0 a🌷1 a🌷1 ");
  EXPECT_EQ(field->text(), "ab🌷");
}

}  // namespace
