#pragma once

#include "platform/widgets/WrapList.h"

// A list that goes round only while it is told to, and takes its lines anew on demand: with one or two
// entries it is a plain one.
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
