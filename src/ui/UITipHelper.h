#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "platform/base/Enum.h"
#include "ui/UITipData.h"

class UIItemTooltipListener;

// The little windows beside things that explain them. Most features just bind the tip of an item to its icon:
//   UITipHelper::Instance()->SetItemTip(icon, itemDefId);
// Others show a template of their own, and fill it through the `TipObject` of what they get.
class UITipHelper : public SingletonProvider<UITipHelper> {
 public:
  // A name and what it is; with a button to where it is made; with its source; with the stock.
  MEMBER_ENUM(TipType, Normal, Go, Source, Count)
  static constexpr Vec2 ItemOffset{0, 60};
  static inline bool checkUnlock = false;  // the next item tip says why a locked item is locked

  UITipHelper();

  // A target has one tip: shown again, it stays as it is.
  UITipDataPtr ShowTip(const Ref<Object>& bindTarget, Vec2 localScreenOffset, const Ref<Object>& tipPrefab,
                       bool bCloseOthers, bool bStayWhenOnTip, bool bNeedFix);
  // That of the very target, or of all that lies below it.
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

  // Each puts a tip on that side of a target, and answers whether it lies on the screen there.
  static bool SetUpPosition(const Ref<Object>& ui, const Ref<Object>& target, float space = 0);
  static bool SetDownPosition(const Ref<Object>& ui, const Ref<Object>& target, float space = 0);
  static bool SetRightPosition(const Ref<Object>& ui, const Ref<Object>& target, float space = 0);
  static bool SetLeftPosition(const Ref<Object>& ui, const Ref<Object>& target, float space = 0);
  // On the side with more room, as high as fits; answers which one that was.
  static std::string AutoPosition(const Ref<Object>& ui, const Ref<Object>& target, float space = 0);
  // Above its target, else on a side of it, where it fits; its arrow points there.
  static void Place(const Ref<Object>& ui, const Ref<Object>& target, float space = 0,
                    bool isLeftFirst = false);
  static bool BoundsInScreen(const Ref<Object>& t, const Bounds& bounds);

  Ref<Object> Root();  // under which all tips lie
  static Ref<Object> ItemTipTemplate();

 private:
  UITipDataPtr Find(const Ref<Object>& target) const;
  void Make(UITipData& tip);

  Ref<Object> root;
  std::vector<UITipDataPtr> Tips;  // that are shown, in their order
};
