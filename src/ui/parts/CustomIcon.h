#pragma once

#include <string>

#include "platform/base/Enum.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// The size of the picture. None: it fills the place. MakePerfect: its own size. Fit: its own size if that is
// smaller than the place.
ENUM(CustomIconSimpleAlign, None, MakePerfect, Fit)

// The cell of a reward, a cost or a product. It fills the children "UISprite", "Count", "ItemName" and
// "Bkground", if they exist. An empty cell shows its child "Empty" instead.
class CustomIcon : public Component {
  REFLECTED
 public:
  const std::string& countString() const { return mcountString; }
  void SetCountString(std::string count);
  const std::string& itemName() const { return mitemName; }
  void SetItemName(std::string name);
  bool needBkground() const { return mneedBkground; }
  void SetNeedBkground(bool isNeeded);
  bool setGray() const { return mbGray; }
  void SetGray(bool isGray);
  bool setActive() const { return mbActive; }
  void SetActive(bool isActive);
  const std::string& spriteName() const { return mspriteName; }
  void SetPicture(std::string spriteName) { SetSpriteName(std::move(spriteName), mAlignType); }
  void SetSpriteName(std::string spriteName, CustomIconSimpleAlign type = CustomIconSimpleAlign::None);
  bool isEmpty() const;
  void SetIsEmpty(bool isEmpty);
  const Delegate<void(Object*)>& OnClick() const { return mOnClick; }
  void SetOnClick(Delegate<void(Object*)> onClick);  // an empty callback removes the old one

 protected:
  void Awake() override;

 private:
  void UpdateIcon();
  void ResizeSprite();

  Ref<Object> UISprite, Count, Bkground, ItemName, Empty, LvBg;
  std::string mspriteName, mcountString, mitemName;
  CustomIconSimpleAlign mAlignType = CustomIconSimpleAlign::None;
  bool mneedBkground = false, mbGray = false, mbActive = true;
  Delegate<void(Object*)> mOnClick;
};
