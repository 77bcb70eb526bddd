/*
 * Offers one button for each way of failing or reporting, and shows the longest frame since the
 * last pause. `Start` registers the handler for extra data and lets the base decide whether the
 * panel may stay. `Update` measures the frame before the base refreshes the texts, so the number
 * shown is current. The texts read `userId` and `maxFrameTime` through `this` whenever they are
 * asked, so the buttons need not touch the labels.
 */
#include "developer/TestBugly.h"

#include <chrono>
#include <stdexcept>
#include <thread>
#include <utility>

#include "config/AppConst.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "platform/device/Device.h"
#include "platform/drawing/Screen.h"

REFLECT(TestBugly, TestPanel)

namespace {

using Severity = CrashReports::Severity;

const std::string TestPrefix = "Crash test: ";

}  // namespace

void TestBugly::ThrowException(const std::string& message)
{
  throw std::runtime_error(message);
}

CrashReports::Extras TestBugly::MyLogCallbackExtrasHandler()
{
  CrashReports::PrintLog(Severity::Plain, "MyLogCallbackExtrasHandler extra handler");
  CrashReports::Extras extras{
      {"ScreenSolution", std::to_string(Screen::width) + "x" + std::to_string(Screen::height)},
      {"deviceModel", Device::model},
      {"deviceName", Device::name},
      {"deviceType", Device::type},
      {"deviceUId", Device::id},
      {"gDId", Device::gpuId},
      {"gDName", Device::gpuName},
      {"gDVdr", Device::gpuVendor},
      {"gDVer", Device::gpuVersion},
      {"gDVdrID", Device::gpuVendorId},
      {"graphicsMemorySize", std::to_string(Device::gpuMemoryMB)},
      {"systemMemorySize", std::to_string(Device::memoryMB)},
      {"version", Application::version}};
  CrashReports::PrintLog(Severity::Info, "MyLogCallbackExtrasHandler Package extra data");
  return extras;
}

void TestBugly::Start()
{
  // Without this `lastUpdate_` would still be 0, and the first update would take the whole reading
  // of the clock for one frame.
  Forget();
  // A static function needs no panel, so it can stay registered after the panel is gone.
  if (Kel::AppConst::SDKConfigDebugMode()) CrashReports::FindExtras = &MyLogCallbackExtrasHandler;
  TestPanel::Start();
}

// Not `Clock::delta`, which is never more than a third of a second.
void TestBugly::Update()
{
  // Stores the present time and takes the former one in a single step: with 10.0 stored and the
  // clock at 10.5, the frame counts as 0.5 seconds and replaces a smaller maximum.
  const double before = std::exchange(lastUpdate_, Clock::realTime);
  maxFrameTime = std::max(maxFrameTime, static_cast<float>(Clock::realTime - before));
  TestPanel::Update();
}

void TestBugly::Forget()
{
  maxFrameTime = 0;
  // The starting point moves too; with only the maximum cleared, the next update would count the
  // pause as a frame.
  lastUpdate_ = Clock::realTime;
}

void TestBugly::Fill()
{
  Say(260, [this] { return "User Id:" + (userId.empty() ? "<null>" : userId); });
  for (const char* name : {"myUser", "myUser1", "myUser2"}) {
    // `name` points to a literal, so the copy of the pointer stays valid after the loop.
    Button(140, name, [this, name] {
      userId = name;
      CrashReports::SetUserId(name);
    });
  }
  Row();
  // Nothing here catches it: the exception leaves the click handler, unlike the one under
  // "Exception" below.
  Button(300, "Throw Exception", [] { ThrowException(TestPrefix + "Throw Exception"); });
  Row();
  Say(120, [] { return "Report: "; });
  Button(160, "Message",
         [] { CrashReports::ReportException("report name", TestPrefix + "message body", "trac"); });
  Button(160, "Exception", [] {
    try {
      // Thrown and caught on the spot, so the handler ends normally. The report gets the text of
      // the exception, "Crash test: Throw Report Exception", as its first argument.
      ThrowException(TestPrefix + "Throw Report Exception");
    } catch (const std::exception& error) {
      CrashReports::ReportException(error.what(), TestPrefix + "My Report Error");
    }
  });
  Row();
  Button(300, "Null Reference Exception", [] {
    const Ref<Object> none;
    none->SetActive(true);
  });
  Row();
  Say(120, [] { return "Crash: "; });
  for (const char* kind : {"Java", "Native", "ANR"}) Button(120, kind, [kind] { CrashReports::Crash(kind); });
  // Blocks the thread that handles the click for a whole minute, far longer than the few seconds
  // after which Android regards an app as not responding.
  Button(160, "ANR Sleep", [] { std::this_thread::sleep_for(std::chrono::minutes(1)); });
  Row();
  Say(120, [] { return "PrintLog: "; });
  Button(120, "Info", [] { CrashReports::PrintLog(Severity::Info, TestPrefix + "PrintLog Info Message"); });
  Button(120, "Error",
         [] { CrashReports::PrintLog(Severity::Error, TestPrefix + "PrintLog Error Message"); });
  Row();
  Say(400, [this] { return "frame time: " + Value(maxFrameTime).ToText(); });
  CloseButton("Close Crash Test");
}
