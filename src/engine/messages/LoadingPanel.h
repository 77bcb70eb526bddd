#pragma once

#include <string>

#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Sprite.h"

// The loading screen: a picture with a bar and a tip. For short waits it shows only a turning flower. While
// one of them is shown, keys and things on the map don't react.
class LoadingPanel : public Component {
  REFLECTED
 public:
  using BarSetter = Delegate<void(float progress)>;
  static inline std::vector<float> history;  // frame rates that scripts have measured, for developers

  Ref<Sprite> LoadingBkgnd, Logo;
  Ref<Label> Tip, Thumb, versionTxt, deviceCodeTxt, FPS;
  Ref<ProgressBar> Bar;
  Ref<Sprite> Mum, House, MumMask;
  float Angle = -2;  // by which the flower turns in each frame

  // With a duration the bar moves by itself; with -1 the caller moves it with the returned setter.
  // `onFinished` is called once, when the bar is full.
  BarSetter ShowLoading(bool keepBkgnd, const Delegate<void()>& onFinished, const std::string& tip,
                        float duration, bool hasMum, bool hasMumMask);
  void SetBarProgress(float progress);
  void CloseLoading(bool keepBkgnd);
  void ShowChrysanthemum(bool withMask, const std::string& tip);
  void CloseChrysanthemun();
  // Normally it lies behind the windows, so that the login is in front of its picture. With `true` it lies in
  // front of them until `CloseLoading`, and the player can't touch them. Dialogs stay in front of it.
  void CoverWindows(bool covers);
  bool coversWindows() const { return coversWindows_; }

 protected:
  void Awake() override;

 private:
  void ShowBackground(bool isShown);
  void ShowIds();
  Routine RunBar(float duration);
  Routine Turn();

  bool coversWindows_ = false;
  int depthBehind_ = 0;
  Routine mumCo;
  bool isRotating = false;
  int count = 0;
  Delegate<void()> onLoadFinished;
  bool isOnLoadCalled = false;
  std::string tipKey;
};
