/*
 * Fills the arrow selector on the same object at the start and gives it a callback that writes
 * each choice to the child "Num" or "Picture".
 */
#include "gallery/SampleSelector.h"

#include <numeric>

#include "guild/hall/UISelectWithArrowCOCJoinType.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/dialogs/UISelectWithArrowInt.h"

REFLECT(SampleSelector, Component, last, chosen, pictures)

void SampleSelector::Start()
{
  const auto label = object()->Find("Num")->Get<Label>();
  const auto picture = object()->Find("Picture")->Get<Sprite>();
  if (const auto joinTypes = object()->Get<UISelectWithArrowCOCJoinType>()) {
    joinTypes->selectCallback = {this, [label](int, COCJoinType type) {
                                   label->SetText(ID::ToCOCJoinTypeString(static_cast<int>(type)));
                                 }};
    // Here `chosen` is the numeric value of a join type, not a place in this list.
    joinTypes->Show({.items = {COCJoinType::Everyone, COCJoinType::Request, COCJoinType::Invite},
                     .defaultValue = static_cast<COCJoinType>(chosen)});
  }
  const auto selector = object()->Get<UISelectWithArrowInt>();
  if (!selector) return;
  selector->selectCallback = {this, [this, label, picture](int idx, int number) {
                                if (pictures.empty()) return label->SetText(std::to_string(number));
                                picture->spriteName = pictures[static_cast<size_t>(idx)];
                              }};
  // One number for each picture keeps `idx` within `pictures`: three pictures give 1, 2, 3, and
  // `last` is ignored. Without pictures, 10 gives 1 to 10. A negative `last` would become huge in
  // the cast.
  std::vector<int> numbers(pictures.empty() ? static_cast<size_t>(last) : pictures.size());
  std::iota(numbers.begin(), numbers.end(), 1);
  selector->Show({.items = numbers, .defaultValue = chosen});
}
