#pragma once

#include <algorithm>
#include <cstdlib>
#include <vector>

#include "ui/dialogs/ArrowSelector.h"

// Lets the player choose one value of a list with a minus and a plus arrow:
//   selector->selectCallback = {this, &SellPanel::OnCount};
//   selector->Show({.items = {1, 2, 3}, .defaultValue = 2});
template <class T>
class UISelectWithArrow : public ArrowSelector {
 public:
  using SelectDelegate = Delegate<void(int idx, T value)>;

  struct ShowParam {
    std::vector<T> items;
    T defaultValue{};
    bool resetToDefault = true;  // otherwise it keeps the current place in the list
    int idxStep = 1;
    int quickIdxStep = 3;  // steps in each frame while an arrow is pressed long
    bool autoDisableArrow = true;
    std::string whyNoMore;  // what the gray plus arrow says at the end of the list; a text or its id
  };

  SelectDelegate selectCallback;

  void Show(const ShowParam& param)
  {
    m_ShowParam = param;
    m_ShowParam.idxStep = std::abs(param.idxStep);
    EndLongPresses();
    const int idx = param.resetToDefault ? IndexOf(param.defaultValue) : m_CurrIdx;
    Refresh(idx, {m_ShowParam.idxStep, m_ShowParam.quickIdxStep, m_ShowParam.autoDisableArrow,
                  m_ShowParam.whyNoMore});
  }
  T currentSelect() const
  {
    return m_CurrIdx >= 0 && m_CurrIdx < Count() ? m_ShowParam.items[m_CurrIdx] : T{};
  }
  // Changes only the place. The arrows aren't updated and the callback isn't called.
  void SetCurrentSelect(const T& value) { m_CurrIdx = IndexOf(value); }

 protected:
  int Count() const override { return static_cast<int>(m_ShowParam.items.size()); }
  void OnSelected(int idx) override
  {
    if (selectCallback) selectCallback(idx, currentSelect());
  }

 private:
  int IndexOf(const T& value) const
  {
    const auto& items = m_ShowParam.items;
    const auto found = std::find(items.begin(), items.end(), value);
    return found == items.end() ? -1 : static_cast<int>(found - items.begin());
  }

  ShowParam m_ShowParam;
};
