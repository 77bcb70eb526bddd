#pragma once

// From which screens the player can visit other towns:
//   DataManager::Instance()->EnterVisit(userId, VisitInitReq::Trigger_HY);
struct VisitInitReq {
  // The window from which the last visit started. When the player follows somebody, the server gets this
  // number.
  static inline int Trigger = 0;
  static constexpr int Trigger_GM = 0;  // developer's console
  static constexpr int Trigger_HY = 1;  // friends
  static constexpr int Trigger_GH = 2;  // guild
  static constexpr int Trigger_SJ = 3;  // market list
  static constexpr int Trigger_PH = 4;  // rankings
  static constexpr int Trigger_DB = 5;  // newspaper
};
