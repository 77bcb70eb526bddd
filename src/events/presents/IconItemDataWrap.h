/*
 * Declares a list cell that keeps its own entry beside the selected one and draws itself from
 * both.
 */
#pragma once

#include "events/presents/ActivityData.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContentItem.h"

// A tab of the window of presents.
class IconItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Label> title;
  Ref<Object> noselectbg, selectbg, hint;
  Ref<Sprite> Icon;
  // Can be empty, so check it before use.
  Ref<ValueTween> scaleAnim;

  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args& params) override;  // gets the selected entry
  void onClick(Object* go) override;

  void UpdateState();
  bool bHint() const;

 private:
  // The two are compared as pointers, so the selection must be the same object as the list's
  // entry, not an equal copy.
  ActivityDataPtr aData, mSelectData;
};
