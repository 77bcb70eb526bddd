#pragma once

#include "items/goods/EntityData.h"
#include "platform/scene/Object.h"

// Prevents that the player pays by mistake. Each button that takes gems asks first:
//   if (!PayTap::CanPay(button, price)) return;
// - Up to `atOnce` gems are paid at the first tap, and up to a quarter of the player's coins. A higher price
//   needs a second tap on the same button, and a message says so.
// - So does each price that has just come. People choose the place of their next tap up to a second before,
//   so the first one may be meant for what was there then.
// - Quick taps count once, however many there are: for a moment after each tap that has paid or asked, the
//   button only shakes.
struct PayTap {
  static constexpr int atOnce = 4;

  // Whether the player has the money and means to pay. With too little money the store opens. `thing` is the
  // item that is bought, and a price in coins needs it: the message names it, because the first tap often
  // only asks what it is.
  static bool CanPay(const Ref<Object>& button, int gems);
  static bool CanPay(const Ref<Object>& button, const EntityData& price, int thing = 0);

  // Only whether the player means it.
  static bool IsMeant(const Ref<Object>& button, int gems);
  static bool IsMeant(const Ref<Object>& button, const EntityData& price, int thing = 0);
  static bool IsAsking();  // whether the last tap wasn't enough, so that a second one must follow
};
