/*
 * Types into an InputField and compares what its label shows and what text it holds. Keys go into
 * Input, either by name or as SDL events, and the field takes them in when Scene::Step runs a
 * frame. Seen draws the text cursor and the composed part into the label's text, so one string
 * tells the whole state. The field has to be selected first, which the fixture does.
 */
#include "platform/widgets/InputField.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstring>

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
      // Only a word of three or more bytes that begins with a capital is a key name. "Left" is
      // pressed, while "abc", "x" and "花" are typed.
      key.size() > 2 && key[0] >= 'A' && key[0] <= 'Z' ? Input::PressKey(key) : Input::Type(key);
    }
    Scene::Step();
  }

  // Presses and lifts a key, as the system tells it. `letter` is what the keyboard would write with this key.
  void Press(SDL_Scancode place, SDL_Keycode key, int held, const char* letter)
  {
    SDL_Event event = {};
    event.type = SDL_KEYDOWN;
    event.key.keysym = {place, key, static_cast<Uint16>(held), 0};
    Input::Take(event);
    // The letter comes while the key is still down, so the field must decide by the held keys
    // whether to insert it.
    Write(letter);
    event.type = SDL_KEYUP;
    Input::Take(event);
  }
  void Write(const char* text)
  {
    SDL_Event event = {};
    event.type = SDL_TEXTINPUT;
    std::strcpy(event.text.text, text);
    // An empty text stands for a key that writes nothing, so no event is sent.
    if (*text) Input::Take(event);
  }

  // The label's text, with "|" for the text cursor and brackets around what is being composed.
  std::string Seen() const
  {
    const Label& label = *field->label;
    // The cursor and the underline count characters, not bytes.
    const std::u32string text = Text::Characters(label.text());
    std::string seen;
    // Goes one step past the last character, because the cursor or the closing bracket may stand
    // there.
    for (int i = 0; i <= static_cast<int>(text.size()); i++) {
      const bool isComposed = label.underlineBegin < label.underlineEnd;
      if (isComposed && i == label.underlineBegin) seen += "[";
      if (i == label.caret) seen += "|";
      if (isComposed && i == label.underlineEnd) seen += "]";
      if (i < static_cast<int>(text.size())) Text::Append(seen, text[static_cast<size_t>(i)]);
    }
    return seen;
  }

  TestScreen screen;
  // Made after the screen, as it needs the screen's root for a parent.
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
      {"1234567 Home 🌷", "|1234567"},
  };
  field->characterLimit = 8;
  for (const auto& [keys, expected] : cases) {
    // Empties the field between cases, so the limit of eight counts only what the case types.
    field->SetText("");
    Press(keys);
    EXPECT_EQ(Seen(), expected) << keys;
  }
}

// So a pasted text doesn't end with letters from further on.
TEST_F(InputFieldTest, LeavesOutWhatFollowsALetterWithoutRoom)
{
  // 花 takes three bytes, so "花a" fills four and a second 花 would make seven. The b and c after it
  // would fit, but are dropped with it. Later d and e bring the text to exactly six.
  field->byteLimit = 6;
  Press("花a花bc Home d");
  EXPECT_EQ(Seen(), "d|花a");
  Press("e");
  EXPECT_EQ(Seen(), "de|花a");
}

TEST_F(InputFieldTest, SendsWhatWasTypedBeforeEnter)
{
  std::string sent;
  // The handler empties the field in the middle of the frame, so "two" must be added after the
  // handler ran and not before.
  field->onSubmit += [&] {
    sent += field->text() + ";";
    field->SetText("");
  };
  Press("one Return two");
  EXPECT_EQ(sent, "one;");
  EXPECT_EQ(field->text(), "two");
}

// An input method shows what it makes of the keys before the player has chosen.
TEST_F(InputFieldTest, ShowsWhatIsBeingComposedAtItsCursor)
{
  Press("ab Left");
  Input::Compose("你好", 1);
  Scene::Step();
  EXPECT_EQ(Seen(), "a[你|好]b");
  // Until the player has chosen, the composed letters are only shown and aren't part of the text.
  EXPECT_EQ(field->text(), "ab");
  field->isSecret = true;
  Scene::Step();
  EXPECT_EQ(Seen(), "•[•|•]•");
  // Selecting nothing takes the focus away, which turns the composed letters into text.
  Ui::Select({});
  EXPECT_EQ(field->text(), "a你好b") << "it stays when the player taps a button";
  Ui::Select(field->object());
  EXPECT_EQ(Seen(), "•••|•");
}

TEST_F(InputFieldTest, AsksWhatToInsertWhere)
{
  std::string asked;
  field->onValidate = [&](const std::string& text, int at, char32_t typed) {
    asked += text + std::to_string(at) + " ";
    // A zero character refuses the letter. So b is asked about with the same text and place as x
    // before it.
    return typed == 'x' ? U'\0' : typed;
  };
  Press("🌷 Left a x b");
  EXPECT_EQ(asked, "0 🌷0 a🌷1 a🌷1 ");
  EXPECT_EQ(field->text(), "ab🌷");
}

TEST_F(InputFieldTest, KnowsCommandsFromLetters)
{
  constexpr SDL_Keycode russianM = 0x43c;
  // The letter is what the keyboard writes along with the key, the text what the field must hold
  // afterwards. Ctrl+V pastes without adding the Russian letter, and Super swallows its "e", but
  // Ctrl together with the right Alt still writes "@".
  const struct {
    const char* name;
    SDL_Scancode place;
    SDL_Keycode key;
    int held;
    const char *letter, *text;
  } cases[] = {
      {"V", SDL_SCANCODE_V, SDLK_v, 0, "v", "v"},
      {"Ctrl+V", SDL_SCANCODE_V, SDLK_v, KMOD_LCTRL, "", "rose"},
      {"Ctrl+V on a Russian keyboard", SDL_SCANCODE_V, russianM, KMOD_RCTRL, "м", "rose"},
      {"Ctrl+V where V has another place", SDL_SCANCODE_PERIOD, SDLK_v, KMOD_LCTRL, "", "rose"},
      {"Ctrl+K where it is at the place of V", SDL_SCANCODE_V, SDLK_k, KMOD_LCTRL, "", ""},
      {"Shift and Insert", SDL_SCANCODE_INSERT, SDLK_INSERT, KMOD_LSHIFT, "", "rose"},
      {"Super and E", SDL_SCANCODE_E, SDLK_e, KMOD_LGUI, "e", ""},
      {"AltGr and Q on a remote desktop", SDL_SCANCODE_Q, SDLK_q, KMOD_LCTRL | KMOD_RALT, "@", "@"},
  };
  SDL_SetClipboardText("rose");
  for (const auto& [name, place, key, held, letter, text] : cases) {
    field->SetText("");
    Press(place, key, held, letter);
    // It must arrive in each case, so a swallowed letter may not block the text that follows.
    Write("花");  // from an input method, which tells no key
    Scene::Step();
    EXPECT_EQ(field->text(), std::string(text) + "花") << name;
  }
}

TEST_F(InputFieldTest, IsntSentByTheKeysForFullScreen)
{
  int sent = 0;
  field->onSubmit += [&] { sent++; };
  Press(SDL_SCANCODE_RETURN, SDLK_RETURN, KMOD_LALT, "");
  Scene::Step();
  EXPECT_EQ(sent, 0);
  Press(SDL_SCANCODE_RETURN, SDLK_RETURN, KMOD_RALT, "");
  Scene::Step();
  EXPECT_EQ(sent, 1) << "the right Alt key may still be held from the last letter";
}

}  // namespace
