#pragma once

#include <string>
#include <vector>

#include "core/basics/Singleton.h"
#include "platform/base/Enum.h"
#include "ui/tips/UITipData.h"

class UIItemTooltipListener;

// Small windows that explain things. Most features only add an item's tip to its icon:
//   UITipHelper::Instance()->SetItemTip(icon, itemDefId);
// Others show their own template and fill the `TipObject` of the result.
class UITipHelper : public SingletonProvider<UITipHelper> {
 public:
  // Normal: name and description. Go: with a button that leads to where it is made. Source: with its source.
  // Count: with the number in stock.
  MEMBER_ENUM(TipType, Normal, Go, Source, Count)
  static inline Vec2 ItemOffset{0, 60};
  static inline bool checkUnlock = false;  // the next tip tells why a locked item is locked

  UITipHelper();

  // Each target has at most one tip. If it is open already, it isn't changed.
  UITipDataPtr ShowTip(const Ref<Object>& bindTarget, Vec2 localScreenOffset, const Ref<Object>& tipPrefab,
                       bool bCloseOthers, bool bStayWhenOnTip, bool bNeedFix);
  // With `bDirectTarget` only the tip of this object. Otherwise also the tips of all objects below it.
  void HideTip(const Ref<Object>& bindTarget, bool bImmediately, bool bDirectTarget);
  void HideTipImp(const UITipDataPtr& tip);
  void HideAllTips();
  bool HasTip(const Ref<Object>& target) const { return static_cast<bool>(Find(target)); }

  void ShowItemTip(const Ref<Object>& bindTarget, int itemId)
  {
    ShowItemTip(TipType::Normal, bindTarget, itemId);
  }
  void ShowItemTip(TipType tipType, const Ref<Object>& bindTarget, int itemId, Vec2 localScreenOffset = {});
  void ShowItemGoTip(const Ref<Object>& bindTarget, int itemId, Vec2 offset = {});
  UITipDataPtr ShowStorageFullTip();

  Ref<UIItemTooltipListener> SetItemTip(const Ref<Object>& target, int itemDefId)
  {
    return SetItemTip(TipType::Normal, target, itemDefId);
  }
  Ref<UIItemTooltipListener> SetItemTip(TipType tipType, const Ref<Object>& target, int itemDefId,
                                        Vec2 posOffset = ItemOffset);

  // Each puts the tip on one side of the target, and returns whether it is completely on the screen.
  static bool SetUpPosition(const Ref<Object>& ui, const Ref<Object>& target, float space = 0);
  static bool SetDownPosition(const Ref<Object>& ui, const Ref<Object>& target, float space = 0);
  static bool SetRightPosition(const Ref<Object>& ui, const Ref<Object>& target, float space = 0);
  static bool SetLeftPosition(const Ref<Object>& ui, const Ref<Object>& target, float space = 0);
  // Uses the side with more room, as high as possible. Returns that side.
  static std::string AutoPosition(const Ref<Object>& ui, const Ref<Object>& target, float space = 0);
  // Puts the tip above its target if it fits there, otherwise beside it. Its arrow points to the target.
  static void Place(const Ref<Object>& ui, const Ref<Object>& target, float space = 0,
                    bool isLeftFirst = false);
  static bool BoundsInScreen(const Ref<Object>& t, const Bounds& bounds);

  Ref<Object> Root();  // parent of all tips
  static Ref<Object> ItemTipTemplate();

 private:
  UITipDataPtr Find(const Ref<Object>& target) const;
  void Make(UITipData& tip);

  Ref<Object> root;
  std::vector<UITipDataPtr> Tips;  // the visible tips, oldest first
};
