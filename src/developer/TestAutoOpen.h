#pragma once

#include "core/time/TownStay.h"
#include "engine/windows/UIController.h"

// Opens all land that is for sale, one piece after another, and buys what is missing with gems.
class TestAutoOpen {
 public:
  static void OneKeyOpen();  // begins with the next piece of land

 private:
  static void onUIOpen(KelEngine::UI::UIController* c);
  static Routine UIOpenEnumerator();

  static bool isInit;          // it hears of all windows that open
  static Ref<TownStay> stay_;  // in this town it opens land; empty when no more is for sale
  static Ref<KelEngine::UI::UIController> m_uiController;  // the window that was opened last
};
