#pragma once

#include <vector>

#include "hud/UserDepotInfoMainUI.h"

// The strips of the main screen for things that come into the depots. Each depot has its own strip as long as
// there are enough. Things that are used up fade where they were used.
class UserDepotInfoMainUIList : public Component {
  REFLECTED
 public:
  std::vector<Ref<UserDepotInfoMainUI>> m_ListDepot;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void __OnItemChanged(const UserItemChangedData& d);
  void __ConsumeItemHandle(const UserItemChangedData& d);
  Ref<UserDepotInfoMainUI> __GetValidDepot(int depotId) const;
};
