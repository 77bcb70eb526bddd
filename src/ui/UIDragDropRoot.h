#pragma once

#include "core/SingleInstance.h"

// Under its object lies what is being dragged, above all windows.
class UIDragDropRoot : public SingleInstance<UIDragDropRoot> {
  REFLECTED
 public:
  static inline Ref<Object> root;  // none while it is switched off

  void DestoryChildren();
  void OnDestroyByClickOtherUI();  // only what knows that it is dragged

 protected:
  void OnEnable() override { root = object(); }
  void OnDisable() override;
  void OnFocus(bool focused) override;
};
