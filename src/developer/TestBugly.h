#pragma once

#include "developer/TestPanel.h"
#include "sdk/CrashReports.h"

// Tries the kit for crash reports: the buttons make the game fail in the way that each names.
class TestBugly : public TestPanel {
  REFLECTED
 public:
  static void CreateTestBugly() { Make<TestBugly>("TestBugly"); }
  static void DestroyTestBugly(TestBugly* obj) { Remove(obj); }
  static void ThrowException(const std::string& message);
  static CrashReports::Extras MyLogCallbackExtrasHandler();

 protected:
  void Start() override;
  void Update() override;
  void OnPause(bool paused) override { Forget(); }
  void OnFocus(bool focused) override { Forget(); }
  void Fill() override;

 private:
  void Forget();  // the longest frame, as a pause isn't a frame

  std::string userId;
  float maxFrameTime = 0;
  double lastUpdate_ = 0;
};
