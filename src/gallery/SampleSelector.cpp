#include "gallery/SampleSelector.h"

#include <numeric>

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "ui/UISelectWithArrowInt.h"

REFLECT(SampleSelector, Component, last, chosen)

void SampleSelector::Start()
{
  const auto selector = object()->Get<UISelectWithArrowInt>();
  if (!selector) return;
  const auto label = object()->Find("Num")->Get<Label>();
  selector->selectCallback = {this, [label](int, int number) { label->SetText(std::to_string(number)); }};
  std::vector<int> numbers(static_cast<size_t>(last));
  std::iota(numbers.begin(), numbers.end(), 1);
  selector->Show({.items = numbers, .defaultValue = chosen});
}
