/*
 * Picks the login window's name: a fixed one while `sdkLogin` is off, else what Preferences
 * returns when handed the name last set here.
 */
#include "engine/windows/WindowName.h"

#include "config/VadiriZuz.h"
#include "platform/device/Preferences.h"

namespace {

std::string withAccount = "LoginPanel";

}  // namespace

std::string WindowName::SLoginPanel()
{
  if (!VadiriZuz::ParameterizeBool("sdkLogin")) return "LoginPanelNoSDK";
  return Preferences::GetText("GMUI_SDK_DATA", withAccount);
}

void WindowName::SetSLoginPanel(const std::string& name)
{
  withAccount = name;
}
