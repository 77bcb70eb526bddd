/*
 * Shows an icon with a picture, a count, a name and a background, each in a child that may be
 * absent. Setters store a value and run `UpdateIcon`, which works out the visibility, texts and
 * gray look again from the fields. `Awake` finds the children and draws the values that were set
 * before it. The empty look is the exception: it has no field and lives in the children's
 * visibility.
 */
#include "ui/parts/CustomIcon.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "render/SpriteX.h"
#include "ui/parts/Utility.h"

REFLECT(CustomIcon, Component, (itemName, PROPERTY(itemName, SetItemName)),
        (countString, PROPERTY(countString, SetCountString)), (spriteName, PROPERTY(spriteName, SetPicture)),
        (needBkground, PROPERTY(needBkground, SetNeedBkground)), (setGray, PROPERTY(setGray, SetGray)),
        (setActive, PROPERTY(setActive, SetActive)), (isEmpty, PROPERTY(isEmpty, SetIsEmpty)))

namespace {

// An empty text hides the part even if `isShown` is true, but it is still written to the label.
void ShowText(const Ref<Object>& part, const std::string& text, bool isShown)
{
  if (!part) return;
  part->SetActive(isShown && !text.empty());
  if (const auto label = part->Get<Label>()) label->SetText(text);
}

}  // namespace

void CustomIcon::Awake()
{
  const auto part = [&](const char* name) { return Utility::FindGameObject(object(), name); };
  UISprite = part("UISprite");
  Count = part("Count");
  Bkground = part("Bkground");
  ItemName = part("ItemName");
  Empty = part("Empty");
  LvBg = part("LvBg");
  UpdateIcon();
}

void CustomIcon::SetCountString(std::string count)
{
  mcountString = std::move(count);
  UpdateIcon();
}

void CustomIcon::SetItemName(std::string name)
{
  mitemName = std::move(name);
  UpdateIcon();
}

void CustomIcon::SetNeedBkground(bool isNeeded)
{
  mneedBkground = isNeeded;
  UpdateIcon();
}

void CustomIcon::SetGray(bool isGray)
{
  mbGray = isGray;
  UpdateIcon();
}

void CustomIcon::SetActive(bool isActive)
{
  mbActive = isActive;
  UpdateIcon();
}

// A call without `type` sets the alignment back to None, while `SetPicture` keeps the present one.
void CustomIcon::SetSpriteName(std::string spriteName, CustomIconSimpleAlign type)
{
  mspriteName = std::move(spriteName);
  mAlignType = type;
  UpdateIcon();
}

void CustomIcon::UpdateIcon()
{
  if (!object()) return;
  object()->SetActive(mbActive);
  ShowText(Count, mcountString, mbActive);
  ShowText(ItemName, mitemName, mbActive);
  Show(Bkground, mneedBkground && mbActive);
  if (Bkground) SpriteX::SetGray(Bkground->Get<Sprite>(), mbGray);
  Show(UISprite, !mspriteName.empty() && mbActive);
  const auto sprite = UISprite ? UISprite->Get<Sprite>() : Ref<Sprite>();
  if (!sprite) return;
  if (!mspriteName.empty()) {
    // The name comes before `ResizeSprite`, which measures the image that is shown now. An empty
    // name only hides the part.
    sprite->spriteName = mspriteName;
    ResizeSprite();
  }
  SpriteX::SetGray(sprite, mbGray);
}

void CustomIcon::ResizeSprite()
{
  const auto sprite = UISprite->Get<Sprite>();
  const ImagePtr picture = sprite->shownImage();
  if (sprite->type != Sprite::Type::Simple || !picture) return;
  const Vec2 size = picture->size();
  // The place must be larger by more than 1 in both directions. In a place of 100 by 100, Fit
  // gives a picture of 80 by 80 its own size, but one of 80 by 120 fills the place.
  const bool isSmaller =
      static_cast<float>(sprite->width) > size.x + 1 && static_cast<float>(sprite->height) > size.y + 1;
  if (mAlignType == CustomIconSimpleAlign::MakePerfect ||
      (mAlignType == CustomIconSimpleAlign::Fit && isSmaller)) {
    sprite->MakePixelPerfect();
  }
}

bool CustomIcon::isEmpty() const
{
  return Empty && Empty->activeInScene();
}

// Call this after the setters that run `UpdateIcon`, because they decide anew whether the picture
// and the texts are visible. The background stays as it is.
void CustomIcon::SetIsEmpty(bool isEmpty)
{
  if (!Empty) return;
  Empty->SetActive(isEmpty);
  for (const auto& part : {UISprite, Count, ItemName, LvBg}) Show(part, !isEmpty);
}

void CustomIcon::SetOnClick(Delegate<void(Object*)> onClick)
{
  const auto listener = object()->Get<EventListener>();
  if (!listener) return;
  if (onClick) {
    // The callback is kept, as `-=` needs it again to remove it.
    mOnClick = std::move(onClick);
    listener->onClick += mOnClick;
  } else {
    listener->onClick -= mOnClick;
  }
}
