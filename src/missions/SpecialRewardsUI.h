#pragma once

#include "ui/lists/DataWrapContent.h"

// Lists the things that can be found on the travels that the player has made.
class SpecialRewardsUI : public Component {
  REFLECTED
 public:
  Ref<DataWrapContent> uiTable;
  Ref<Object> tipsTxtGo;  // shown instead when the player has made no travel

  void OnOpen();
  void OnClose() { object()->SetActive(false); }
};
