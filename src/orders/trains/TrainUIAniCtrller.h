#pragma once

#include "core/news/Listener.h"
#include "platform/base/Value.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// Stands on an invisible object and moves it while the train of one board arrives or leaves. The station's
// window shows its own train at that position, even if it is opened later.
class TrainUIAniCtrller : public Component, public Listener {
  REFLECTED
 public:
  static inline Vec3 normal_go{-1300, 0, 0}, normal_backStart{1072, 0, 0};
  static inline Vec3 luxury_go{-1300, 0, 0}, luxury_backStart{1072, 0, 0};

  bool isNormal = true;
  int orderBoardId = 0;

  void Follow(int boardId);

 protected:
 private:
  void Arriving(const std::string& eventType, const Args& param);
  void Leaving(const std::string& eventType, const Args& param);
  void Slide(const Args& param, Vec3 from, Vec3 to, float seconds);
};
