/*
 * Checks the order of the sources for the login window's name: without sdkLogin a fixed name wins,
 * even over the stored preference; with it the preference comes before the name set in code.
 */
#include "engine/windows/WindowName.h"

#include <gtest/gtest.h>

#include "config/AppSettings.h"
#include "platform/device/Preferences.h"

TEST(WindowName, OfTheLoginDependsOnTheSettings)
{
  const auto useAccounts = [](const char* flag) {
    AppSettings::GameConfigParameters::GetInstance()->ReloadAllWithString(
        std::string("Id\tValue\n\nsdkLogin\t") + flag);
  };
  useAccounts("1");
  EXPECT_EQ(WindowName::SLoginPanel(), "LoginPanel");
  WindowName::SetSLoginPanel("Other");
  EXPECT_EQ(WindowName::SLoginPanel(), "Other");
  Preferences::SetText("GMUI_SDK_DATA", "Chosen");
  EXPECT_EQ(WindowName::SLoginPanel(), "Chosen");
  useAccounts("0");
  EXPECT_EQ(WindowName::SLoginPanel(), "LoginPanelNoSDK");
  // Both values outlive this test.
  Preferences::Delete("GMUI_SDK_DATA");
  WindowName::SetSLoginPanel("LoginPanel");
}
