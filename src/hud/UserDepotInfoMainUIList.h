#pragma once

#include <vector>

#include "hud/UserDepotInfoMainUI.h"

// The strips of the main screen that take up what comes into the depots. Each depot has one of its own while
// there are enough. What is used up fades where that happened.
class UserDepotInfoMainUIList : public Component {
  REFLECTED
 public:
  std::vector<Ref<UserDepotInfoMainUI>> m_ListDepot;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void __OnItemChanged(const UserItemChangedData& d);
  Ref<UserDepotInfoMainUI> __GetValidDepot(int depotId) const;
};
