/*
 * Passes crash reports, log lines and the user id on to the outside crash kit. Init must come
 * first: it decides by the app id whether the kit is used, and the other calls do nothing until
 * then.
 */
#include "sdk/CrashReports.h"

#include "config/AppConst.h"
#include "config/UpdateStateManager.h"
#include "config/VadiriZuz.h"
#include "platform/outside/Outside.h"

namespace {

constexpr const char* kit = "crashes";

}  // namespace

void CrashReports::Init()
{
  const std::string app = VadiriZuz::ParameterizeString("CrashAppId");
  // A second Init without an app id turns reporting off again.
  isInitialized = !app.empty();
  if (!isInitialized) return;
  Outside::Call(
      kit, "Init",
      {app, Kel::AppConst::SDKConfigDebugMode(), VadiriZuz::ParameterizeString("Channel"),
       Kel::UpdateStateManager::ShowResourceVersion(), VadiriZuz::ParameterizeInt("CrashLogLevel")});
}

void CrashReports::SetUserId(const std::string& userId)
{
  if (isInitialized) Outside::Call(kit, "SetUserId", {userId});
}

void CrashReports::ReportException(const std::string& name, const std::string& message,
                                   const std::string& stack)
{
  if (isInitialized) Outside::Call(kit, "ReportException", {name, message, stack});
}

void CrashReports::PrintLog(Severity severity, const std::string& message)
{
  // The kit gets the severity as its number: Plain is 0, Info 1 and Error 2.
  if (isInitialized) Outside::Call(kit, "PrintLog", {static_cast<int>(severity), message});
}

void CrashReports::Crash(const char* kind)
{
  // For example, "Java" calls the kit method "testJavaCrash".
  if (isInitialized) Outside::Call(kit, "test" + std::string(kind) + "Crash");
}
