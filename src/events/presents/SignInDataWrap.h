#pragma once

#include "events/presents/ActivityData.h"
#include "platform/widgets/Label.h"
#include "ui/lists/DataWrapContentItem.h"
#include "ui/motion/EFX.h"
#include "ui/parts/CustomIcon.h"

// The cell of one daily present. A tap takes the present of today.
class SignInDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Object> bgnotodaybig, bgtoday, bgnotoday, Signed, todaysigned;
  Ref<Label> daytxt;
  Ref<class CustomIcon> CustomIcon;

  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 private:
  void ClickMe(Object* go);
  void PressMe(Object* go, bool pressed);
  void Sparkle(bool isWanted);

  SignInDataPtr sData;
  EFXDataPtr sparkles_;
};
