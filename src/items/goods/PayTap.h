#pragma once

#include "items/goods/EntityData.h"
#include "platform/scene/Object.h"

// Prevents that the player pays gems by mistake. Each button that takes gems asks first:
//   if (!PayTap::CanPay(button, price)) return;
// Up to `atOnce` gems are paid at the first tap. A higher price needs a second tap on the same button, and a
// message says so. The second half of a double tap never pays.
struct PayTap {
  static constexpr int atOnce = 4;

  // Whether the player has the money and means to pay. With too little money the store opens.
  static bool CanPay(const Ref<Object>& button, int gems);
  static bool CanPay(const Ref<Object>& button, const EntityData& price);

  // Only whether he means it.
  static bool IsMeant(const Ref<Object>& button, int price);
  static bool IsMeant(const Ref<Object>& button, const EntityData& price);  // true when it isn't in gems
  // For the button of a dialog that already asks whether to pay. It needs no second tap.
  static bool IsAnswer(int price);
};
