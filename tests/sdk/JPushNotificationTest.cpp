/*
 * Checks which calls reach the push kit at the start of the game for different rows of the
 * reminder table. Each row is put in place as game data, `Init` is run, and the calls that `Kit`
 * has recorded are compared: first the initialisation, then a reminder if one is due.
 */
#include "sdk/JPushNotification.h"

#include "tests/TestTime.h"
#include "tests/config/GameData.h"
#include "tests/sdk/Kit.h"

namespace {

// A row of the table, and the reminder that is planned when the game starts at noon.
struct Reminder {
  std::string time;
  std::vector<std::string> titles, texts;
  std::string planned;
};

TEST(JPushNotification, RemindsLaterOnTheSameDay)
{
  TestTime clock;
  // Seconds from now until 23:59:59; at noon that is 86400 - 1 - 43200 = 43199.
  const int left =
      86400 - 1 - static_cast<int>((Clock::Now() - Clock::Now().date()) / DateTime::ticksPerSecond);
  const std::vector<Reminder> reminders{
      {"23:59:59",
       {"Title"},
       {"Text"},
       "addLocalNotification: 0, Text, Title, 0, " + std::to_string(left) + ", "},
      {"0:00", {"Title"}, {"Text"}, ""},
      {"some day", {"Title"}, {"Text"}, ""},
      {"23:59:59", {}, {"Text"}, ""},
      {"23:59:59", {"Title"}, {}, ""},
  };
  for (const auto& [time, titles, texts, planned] : reminders) {
    SCOPED_TRACE(time);
    GameData().Add<Vd_game_pushConfig>({{time, titles, texts}}).Use();
    // Made anew for each row, so the recorded calls start from none.
    Kit push("push");
    JPushNotification::Instance()->Init();
    ASSERT_FALSE(push.calls.empty());
    EXPECT_EQ(push.calls[0], "init: RookNotification");
    EXPECT_EQ(push.calls.size(), planned.empty() ? 1u : 2u);
    EXPECT_EQ(planned.empty() ? "" : push.calls.back(), planned);
  }
  // Puts empty game data in place, so the last row doesn't stay for other tests.
  GameData().Use();
  Scene::Clear();
}

}  // namespace
