#pragma once

#include "platform/widgets/Label.h"
#include "ui/CustomNumEditor.h"

// Sells several plane tickets at once, as many as one may own.
class BuyTicketUI : public Component {
  REFLECTED
 public:
  Ref<Label> titleTxt;
  Ref<CustomNumEditor> countTxt;
  Ref<Object> buyBtn;

  void OnOpen();
  void OnClose() { object()->SetActive(false); }

  static int Price(int count);
  // Whoever lacks the gems is shown the way to more.
  static void Buy(const Ref<Object>& button, int count, const Delegate<void()>& onBought);

 private:
  void ShowPrice(int count);
  void OnBuyBtnClick();
};
