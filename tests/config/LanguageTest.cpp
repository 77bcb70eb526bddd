/*
 * Checks which language texts and labels show, and how dates are written in it. The fixture
 * installs two languages with one greeting each, and a label below a parent object. A change of
 * language takes two steps, storing the choice and broadcasting the message, and the tests differ
 * in which parts of the game react to it.
 */
#include "config/AutoLanguage.h"
#include "config/ConfigManager.h"
#include "config/ConfigManagerExt.h"
#include "config/DateText.h"
#include "config/SettingProxy.h"
#include "config/data/TableWriter.h"
#include "config/data/texts.h"
#include "core/news/GlobalEvent.h"
#include "core/time/DateTimeExtend.h"
#include "core/time/ServerTime.h"
#include "items/town/UserDataManager.h"
#include "platform/device/Preferences.h"
#include "tests/config/GameData.h"
#include "tests/widgets/WidgetTest.h"
#include "ui/parts/UIAutoChangeLanguage.h"

namespace {

constexpr int english = 51, german = 52;

// Adds an exclamation mark.
class Loud : public Component, public TextModifier {
  REFLECTED
 public:
  std::string SpecialModifier(const std::string& text) override { return text + "!"; }
};
REFLECT(Loud, Component)

class LanguageTest : public WidgetTest {
 protected:
  LanguageTest()
  {
    // English comes first and is therefore spoken until a test chooses another language.
    GameData().Add<Vd_game_languageConfig>({{english, "en", ""}, {german, "de", ""}}).Use();
    Speak(english, "Hello");
    Speak(german, "Guten Morgen");
  }
  ~LanguageTest() override
  {
    // The choice is stored in the preferences and would otherwise reach the tests that follow.
    Preferences::Delete("LANGUAGE");
    ConfigManager::GCOtherLanguage();
  }

  static void Speak(int language, const std::string& greeting)
  {
    ConfigManager::FillLanguage(language,
                                TableWriter::WriteTable(Table::Of<LanguageConfig>({{"greeting", greeting}})));
  }
  static void Choose(int language)
  {
    // The choice is stored before the message goes out, so that those who hear it already find the
    // new language.
    SettingProxy::Instance()->SetLanguageIndex(language);
    Messenger::Broadcast(GlobalEvent::ChangeLanguage);
  }

  Ref<Object> parent = Object::New("parent", root);
  Ref<Label> label = Object::New("label", parent)->Add<Label>();
};

TEST_F(LanguageTest, IsThatOfThePlayersChoice)
{
  EXPECT_EQ(ConfigManagerExt::GetTextByConfigId("greeting"), "Hello");
  Choose(german);
  EXPECT_EQ(ConfigManagerExt::GetTextByConfigId("greeting"), "Guten Morgen");
  // German is in use now, so the English texts are dropped. Going back to English then finds no
  // text and answers the id.
  ConfigManager::GCOtherLanguage();
  Choose(english);
  EXPECT_EQ(ConfigManagerExt::GetTextByConfigId("greeting"), "greeting");
}

TEST_F(LanguageTest, ChangesOnLabelsThatFollowIt)
{
  // The modifier sits on the parent, yet it changes the text of the label below it.
  parent->Add<Loud>();
  // UIAutoChangeLanguage takes the text that the label has at first as its text id, so this must
  // be set before time passes.
  label->SetText("greeting");
  label->object()->Add<UIAutoChangeLanguage>();
  time.Pass(0.1);
  EXPECT_EQ(label->letterCount(), 6);  // "Hello!" has 6 letters
  Choose(german);
  // "Guten Morgen!" has 13 letters, with the space and the added mark.
  EXPECT_EQ(label->letterCount(), 13);
  label->SetText("Rose");  // this isn't a text id; after a change of language the old text returns
  EXPECT_EQ(label->letterCount(), 5);
  Choose(english);
  EXPECT_EQ(label->letterCount(), 6);
}

TEST_F(LanguageTest, IsTakenOnceOrWheneverALabelShows)
{
  const auto text = label->object()->Add<AutoLanguage>();
  text->languageKey = "greeting";
  // Makes the component take its text again whenever its object is enabled. The message about a
  // new language doesn't touch this label, so it keeps "Hello" until it is hidden and shown.
  text->isEnableTrigger = true;
  parent->SetActive(false);
  parent->SetActive(true);
  EXPECT_EQ(label->text(), "Hello");
  Choose(german);
  EXPECT_EQ(label->text(), "Hello");
  parent->SetActive(false);
  parent->SetActive(true);
  EXPECT_EQ(label->text(), "Guten Morgen");
}

TEST_F(LanguageTest, WritesDates)
{
  // Gives English a new set of texts. Two months are enough for the dates below.
  ConfigManager::FillLanguage(
      english, TableWriter::WriteTable(Table::Of<LanguageConfig>({{"date", "{0} {1}"},
                                                                  {"date_with_year", "{0} {1} {2}"},
                                                                  {"date_and_time", "{0}, {1}"},
                                                                  {"month_1", "January"},
                                                                  {"month_12", "December"}})));
  const auto moment = [](const DateTime& local) { return DateTimeExtend::To1970Time(local, true); };
  // Sets today to 30 December 2026. A day of the same year is written without its year, as with 3
  // January, while 31 December 2025 gets one.
  ServerTime::Instance()->SetServerSecond(static_cast<int>(moment(DateTime(2026, 12, 30))));
  EXPECT_EQ(DateText::Day(moment(DateTime(2026, 1, 3))), "3 January");
  EXPECT_EQ(DateText::Day(moment(DateTime(2025, 12, 31))), "31 December 2025");
  // Seconds are cut off, not rounded: 23:59:59 stays 23:59 on the same day.
  EXPECT_EQ(DateText::DayTime(moment(DateTime(2026, 12, 31, 23, 59, 59))), "31 December, 23:59");
  // Together with a time the year is left out, even though 2027 isn't the current one.
  EXPECT_EQ(DateText::DayTime(moment(DateTime(2027, 1, 1))), "1 January, 00:00");
}

}  // namespace
