#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "ui/lists/DataWrapContent.h"

// The list of read letters. They can be selected and deleted.
class ReadMailTab : public Component {
  REFLECTED
 public:
  Ref<DataWrapContent> WrapScrollViewParent;  // the letters
  Ref<Object> AllButton, DeleteButton, BackButton;
  Ref<Label> none;  // tells why the list is empty

  void Show(const Args& letters, bool fromTop);
  void UpdateButtonActive();

 private:
  void ClickDelete();
  void ClickAll();
  void ClickBack();

  Args mailList;
};
