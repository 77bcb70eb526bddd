/*
 * Fills the window with the goods, price and remaining time of the offer, and starts the purchase.
 * OnOpen needs the event and the end of the offer, finds the product by the event's eventId, and
 * starts the countdown loop. After a tap, isPaying_ keeps the window open until Update sees that
 * the payment is over. The result goes to ActivityManager through a static handler, so it doesn't
 * depend on this window.
 */
#include "events/presents/ActivityLevelGiftPackPanel.h"

#include "accounts/DIDAZIziz.h"
#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "engine/messages/Tell.h"
#include "events/presents/ActivityManager.h"
#include "events/store/EventGifts.h"
#include "platform/base/Reflection.h"

REFLECT(ActivityLevelGiftPackPanel, UIBasePanel, Title, Description, Content, Time, Items, ItemsCount, xxBtn,
        xxBtnLabel)

void ActivityLevelGiftPackPanel::InitPanel()
{
  UIBasePanel::InitPanel();
  xxBtn->onClick = {this, &ActivityLevelGiftPackPanel::xxBtnClicked};
}

void ActivityLevelGiftPackPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // With fewer than two values, or without a row for the product, the window is left unfilled and
  // the countdown doesn't start.
  if (args.size() < 2) return;
  const auto* event = Arg<const Vd_game_eventConfig*>(args, 0);
  expTime = Arg<int>(args, 1);
  _payConfig = ConfigManager::Find(&Vd_game_payConfig::productId, event->eventId);
  if (!_payConfig) return;
  initView();
  StartRoutine(UpdateLoop());
}

// Shows a cell for each thing in the pack, and centres them.
void ActivityLevelGiftPackPanel::initView()
{
  constexpr float middle = 135.5f, step = 157, height = -60;
  const RechargeInfo pack(_payConfig);
  EventGifts::Cells cells;
  for (const auto& icon : Items) cells.push_back(icon->object()->parent());
  const size_t count = std::min({pack.RewardEDatas.size(), cells.size(), size_t{_countMax}});
  for (size_t i = 0; i < count; i++) {
    // The place is counted from the centre of the row. Four cells get -1.5, -0.5, 0.5 and 1.5, so
    // x is -100, 57, 214 and 371. A single cell gets 0 and stands at 135.5.
    const float place = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
    cells[i]->localPosition = {middle + place * step, height, 0};
  }
  EventGifts::Show(cells, pack.RewardEDatas);
  Title->SetText(TextOf(_payConfig->name));
  Description->SetText(TextOf("activity_chat_levelrecharge"));
  Content->SetText(TextOf("activity_chat_levelrechargetitle"));
  Time->SetText("");
  xxBtnLabel->SetText("");
  // The price is copied into the callback, because `pack` is gone when the callback runs.
  Defer::Frames(
      1, {this, [this, price = pack.PriceText()] { xxBtnLabel->SetText(TextOf("recharge_only", {price})); }});
}

Routine ActivityLevelGiftPackPanel::UpdateLoop()
{
  constexpr int hour = 3600, minute = 60;
  while (object()->activeInScene()) {
    const int left = expTime - ServerTime::Now();
    // With 9000 seconds left the text gets 2 hours and 30 minutes. Below one second the last text
    // stays.
    if (left >= 1) {
      const std::string time =
          TimeStringFormat::FormatAs(TextOf("time_hours_minutes"), {left / hour, left % hour / minute}, left);
      Time->SetText(TextOf("activity_txt_left", {time}));
    }
    co_await Seconds(1);
  }
}

void ActivityLevelGiftPackPanel::xxBtnClicked(Object*)
{
  // Without a product, or when the payment can't begin, the player gets a message and the window
  // closes.
  isPaying_ = _payConfig && DIDAZIziz::Instance()->Pay_Buy(_payConfig->productId);
  if (isPaying_) return;
  Tell::Message("recharge_closed");
  Close();
}

void ActivityLevelGiftPackPanel::payResultHandler(const RechargeInfoPtr& info, bool isSuccess)
{
  if (isSuccess && info->Type == RechargeInfo::RechargeType::LevelPackage)
    ActivityManager::Instance()->BuyLevelGiftPackSuccess();
}

// Stays open until the payment is over. Otherwise the next pop-up or a lesson would begin meanwhile.
void ActivityLevelGiftPackPanel::Update()
{
  if (isPaying_ && !DIDAZIziz::Instance()->IsPaying()) Close();
}

void ActivityLevelGiftPackPanel::onClose()
{
  UIBasePanel::onClose();
  // If this stayed set, Update could close the window as soon as it was opened again.
  isPaying_ = false;
}
