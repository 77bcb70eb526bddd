/*
 * Writes a warning to the log, opens the viewer and looks for the line in its label. Opening it
 * twice must still leave one viewer, and a tap anywhere on it takes it away.
 */
#include "platform/widgets/LogViewer.h"

#include "platform/base/Log.h"
#include "platform/widgets/Label.h"
#include "tests/widgets/WidgetTest.h"

namespace {

class LogViewerTest : public WidgetTest {};

TEST_F(LogViewerTest, ShowsTheLastLinesUntilItIsTapped)
{
  Log::Write(Log::Level::Warning, "the well is dry");
  LogViewer::Show();
  LogViewer::Show();
  time.Pass(0.2);
  ASSERT_EQ(Scene::FindComponents<LogViewer>().size(), 1u);
  const auto label = Scene::FindComponent<LogViewer>()->object()->Find("Text")->Get<Label>();
  EXPECT_NE(label->text().find("the well is dry"), std::string::npos);
  Tap({0, 0});
  time.Pass(0.2);
  EXPECT_FALSE(Scene::FindComponent<LogViewer>());
}

}  // namespace
