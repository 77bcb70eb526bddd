#pragma once

#include "platform/widgets/WrapList.h"

// A scrolling list whose cells are used again only while that is switched on. With one or two entries it is a
// normal list.
class UIWrapContentVoidable : public WrapList {
  REFLECTED
 public:
  bool isEnabled() const { return m_IsEnabled; }
  void SetIsEnabled(bool isGoingRound) { m_IsEnabled = isGoingRound; }
  void ResetChildList(bool resetPosition);

  void WrapContent() override;

 private:
  bool m_IsEnabled = true;
};
