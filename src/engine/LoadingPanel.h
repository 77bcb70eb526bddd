#pragma once

#include <string>

#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Sprite.h"

// The loading screen: a picture with a bar and a tip, and apart from that a turning flower for short waits.
// While either shows, keys and things on the map take no input.
class LoadingPanel : public Component {
  REFLECTED
 public:
  using BarSetter = Delegate<void(float progress)>;

  Ref<Sprite> LoadingBkgnd, Logo;
  Ref<Label> Tip, Thumb, versionTxt, deviceCodeTxt, FPS;
  Ref<ProgressBar> Bar;
  Ref<Sprite> Mum, House, MumMask;
  float Angle = -2;  // of the flower, each frame

  // With a duration the bar runs by itself; -1 leaves it to the answered setter. At its end `onFinished`
  // runs, once.
  BarSetter ShowLoading(bool keepBkgnd, const Delegate<void()>& onFinished, const std::string& tip,
                        float duration, bool hasMum, bool hasMumMask);
  void SetBarProgress(float progress);
  void CloseLoading(bool keepBkgnd);
  void ShowChrysanthemum(bool withMask, const std::string& tip);
  void CloseChrysanthemun();

 protected:
  void Awake() override;

 private:
  void ShowBackground(bool isShown);
  void ShowIds();
  Routine RunBar(float duration);
  Routine Turn();

  Routine mumCo_;
  bool isRotating_ = false;
  int count_ = 0;
  Delegate<void()> onLoadFinished_;
  bool isOnLoadCalled_ = false;
  std::string tipKey_;
};
