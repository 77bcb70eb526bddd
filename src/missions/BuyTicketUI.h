#pragma once

#include "platform/widgets/Label.h"
#include "ui/parts/CustomNumEditor.h"

// Sells several plane tickets at once, up to the limit that the player may own.
class BuyTicketUI : public Component {
  REFLECTED
 public:
  Ref<Label> titleTxt, priceTxt;
  Ref<CustomNumEditor> countTxt;
  Ref<Object> buyBtn;

  void OnOpen();
  void UpdateRoom();  // tickets also come back while the player chooses
  void OnClose() { object()->SetActive(false); }

  static int Price(int count);
  // If the player hasn't enough gems, it opens the window that sells gems.
  static void Buy(const Ref<Object>& button, int count, const Delegate<void()>& onBought);

 private:
  void ShowPrice(int count);
  void OnBuyBtnClick();
};
