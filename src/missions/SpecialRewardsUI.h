#pragma once

#include "ui/DataWrapContent.h"

// What one may find on the travels that one has made.
class SpecialRewardsUI : public Component {
  REFLECTED
 public:
  Ref<DataWrapContent> uiTable;
  Ref<Object> tipsTxtGo;  // instead, for who hasn't travelled yet

  void OnOpen();
  void OnClose() { object()->SetActive(false); }
};
