#pragma once

#include "core/basics/SingleInstance.h"

// The parent of everything that is being dragged. It is above all windows.
class UIDragDropRoot : public SingleInstance<UIDragDropRoot> {
  REFLECTED
 public:
  static inline Ref<Object> root;  // none while it is inactive

  // Ends all drags, so nothing is placed or paid when the fingers are lifted. Returns whether there was one.
  static bool EndDrags();
  void DestoryChildren();
  void OnDestroyByClickOtherUI();  // only for things that have a `UIDragDropItem`

 protected:
  void OnEnable() override { root = object(); }
  void OnDisable() override;
  void OnFocus(bool focused) override;
};
