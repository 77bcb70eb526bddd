/*
 * Fills the tip of one wagon and carries out its two buttons. UpdateTip stores the wagon, the tip
 * object and the tip data, writes the goods and rewards and binds the buttons. The button
 * callbacks run later and work on this stored state. They don't change the order themselves but
 * broadcast an event with the wagon. In a friend's town the way to the source of the goods and the
 * later reward are hidden, and loading has stricter conditions.
 */
#include "orders/trains/TrainCarbinTip.h"

#include "config/TextOf.h"
#include "core/basics/StringFormat.h"
#include "core/basics/Util.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "items/goods/ID.h"
#include "orders/trains/TrainOrderEvent.h"
#include "orders/trains/TrainOrderProxy.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/dialogs/MaterialRows.h"
#include "ui/lists/DataWrapAwardItem.h"
#include "ui/lists/GridList.h"
#include "ui/parts/CustomButton.h"
#include "ui/parts/CustomIcon.h"
#include "ui/tips/ItemInfoGoTipUI.h"
#include "ui/tips/UITipHelper.h"

using Kel::Util;

namespace {

void Write(const Ref<Label>& label, const std::string& text)
{
  if (label) label->SetText(text);
}

// To help a friend, the player needs the goods and must have opened the same kind of train.
std::string WhyNotLoad(const TrainCarbinInfo& cabin, const EntityData& load)
{
  if (cabin.isComplete()) return "collection_hint_submitFull";
  // In the player's own town missing goods are no reason to refuse, because FillMaterialSuccess
  // then offers to buy them.
  if (Session::Mode() == GameMode::Self) return "";
  if (load.currCount() < load.count) return "item is not enough";
  // Looks up the player's own train for the same board. A missing order and the state UnLock both
  // count as not opened.
  const auto own = TrainOrderProxy::Instance()->GetTrainOrderInfoByBoardId(cabin.orderInfo.boardId(), true);
  return own && own->trainState() != TrainState::UnLock ? "" : "Not Available, Feature Locked!";
}

}  // namespace

void TrainCarbinTip::UpdateTip(const Ref<Object>& t, const TrainCarbinInfoPtr& carbin,
                               const UITipDataPtr& tdata)
{
  // Only the first entry of costEntity is shown and compared, so there must be at least one.
  // Otherwise the tip and the stored wagon stay as they were.
  if (!t || !carbin || carbin->costEntity.empty()) return;
  tip_ = t;
  carbinInfo = carbin;
  tipData = tdata;
  const EntityData& load = carbin->costEntity.front();
  ShowGoods(load);
  ShowRewards();
  if (const auto fill = Util::Get<CustomButton>(t, "right/FillButton")) {
    // The lambda holds a plain this, so the TrainCarbinTip must live as long as the button can be
    // tapped.
    fill->successCallBack = [this](Object* go) { FillMaterialSuccess(go); };
    fill->SetBtnName(TextOf("train_load"));
    fill->SetUsable(WhyNotLoad(*carbin, load));
    MaterialRows::SetColor(*fill->object(), carbin->costEntity);
  }
  if (const auto ask = Util::Get<CustomButton>(t, "right/AskFriend")) {
    // The flag is read from the order of the train and not from the wagon. Once it is set, the
    // button is both disabled and hidden.
    const bool isOpen = !carbin->orderInfo.isSetAskedFriendByTrain();
    ask->successCallBack = [this](Object* go) { AskFriendSuccess(go); };
    ask->SetBtnName(TextOf("train_ask_help"));
    SetButtonActive(ask, isOpen);
    ask->object()->SetActive(isOpen);
  }
}

void TrainCarbinTip::ShowGoods(const EntityData& load) const
{
  const int item = load.itemDefId;
  if (const auto icon = Util::Get<CustomIcon>(tip_, "right/CustomIcon")) {
    icon->SetSpriteName(ID::IIcon(item));
    icon->SetCountString(StringFormat::FormatFontColorStr(load.currCount(), load.count, "ff0000", "ffffff"));
  }
  Write(Util::Get<Label>(tip_, "lb_name"), ID::ItemName(item));
  Write(Util::Get<Label>(tip_, "left/lb_desc"), ID::ItemDescription(item));
  if (const auto source = Util::Get<Sprite>(tip_, "left/source_icon"))
    source->spriteName = ItemInfoGoTipUI::GetSourceIcon(item);
  const auto go = tip_->Find("left/go");
  if (!go) return;
  go->SetActive(Session::Mode() == GameMode::Self);
  // The click comes after this method has returned, so the lambda copies the number of the item
  // and doesn't refer to load.
  EventListener::Get(*go)->onClick = Delegate<void(Object*)>([item](Object*) { ItemInfoGoTipUI::Go(item); });
}

// The player is paid at once. What the wagon brings back belongs to the town's owner.
void TrainCarbinTip::ShowRewards() const
{
  if (const auto pay = Util::Get<GridList>(tip_, "left/pay"))
    pay->SetDatas(DataWrapAwardItem::Datas(carbinInfo->rewardEntity));
  // Null stands for two cases, a friend's town and a wagon without a later reward. Both hide the
  // icon.
  const EntityData* later = Session::Mode() == GameMode::Self ? carbinInfo->returnReward() : nullptr;
  const auto icon = Util::Get<CustomIcon>(tip_, "left/later");
  if (!icon) return;
  icon->object()->SetActive(later != nullptr);
  if (!later) return;
  icon->SetSpriteName(ID::IIcon(later->itemDefId));
  icon->SetCountString(std::to_string(later->count));
}

void TrainCarbinTip::SetButtonActive(const Ref<CustomButton>& btn, bool enable)
{
  btn->SetBtnEnable(enable);
}

void TrainCarbinTip::Hide() const
{
  UITipHelper::Instance()->HideTipImp(tipData);
}

// If goods are missing, it offers to buy them.
void TrainCarbinTip::FillMaterialSuccess(Object*)
{
  // The train may have left while the tip was open. Then nothing is sent and the tip only closes.
  if (!isGone()) {
    if (carbinInfo->isOk()) {
      Messenger::Broadcast(TrainOrderEvent::FullFillOneBox, {carbinInfo, false, 0});
    } else {
      Messenger::Broadcast(TrainOrderEvent::BuyBoxMaterial, {carbinInfo});
    }
  }
  Hide();
}

void TrainCarbinTip::AskFriendSuccess(Object* go)
{
  // This case leaves the tip open and sends nothing. After a request the tip stays open too, but
  // without the button, so a second tap isn't possible there.
  if (carbinInfo->orderInfo.isNeedAskFriendByTrain()) return;
  if (isGone()) return Hide();
  go->SetActive(false);
  Messenger::Broadcast(TrainOrderEvent::AskFriendHelp, {carbinInfo});
}
