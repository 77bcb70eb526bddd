/*
 * Shows one wagon as an item of a list. InitItem must run first, as it builds the two views that
 * UpdateData fills. Each view sets its own visibility: the friend's view needs a loaded wagon and
 * the open view one that isn't loaded, so they exclude each other. The open view also keeps the
 * wagon for a later tap, which opens the tip.
 */
#include "orders/trains/TrainOrderDataWrap.h"

#include "core/basics/StringFormat.h"
#include "core/basics/Util.h"
#include "core/news/MonoActionListener.h"
#include "core/news/Session.h"
#include "core/time/Defer.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/ID.h"
#include "items/town/FriendProxy.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Sprite.h"
#include "ui/tips/UITipHelper.h"

REFLECT(TrainOrderDataWrap, DataWrapContentItem, TipPrefab)

using Kel::Util;

namespace {

// Only the first cost is shown as the load. The pointer leads into the wagon's own list, so use it
// only while the wagon is held and the list is unchanged.
const EntityData* LoadOf(const TrainCarbinInfo& cabin)
{
  return cabin.costEntity.empty() ? nullptr : &cabin.costEntity.front();
}

}  // namespace

void TrainOrderDataWrap::InitItem()
{
  Complete = object()->Find("Complete");
  byFriend = std::make_unique<TrainOrderCompleteByFriend>(object()->Find("CompleteByFriend"));
  noComplete = std::make_unique<TrainOrderNotComplete>(object()->Find("Open"), TipPrefab);
}

void TrainOrderDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const auto cabin = data.As<TrainCarbinInfoPtr>();
  if (!cabin) return;
  if (Complete) Complete->SetActive(cabin->isCompleteByMe());
  // A loaded wagon shows its goods above the edge.
  const EntityData* load = LoadOf(*cabin);
  const auto heap = object()->Find("Heap");
  if (heap) heap->SetActive(cabin->isComplete());
  if (heap && load) {
    for (const auto& picture : heap->GetInChildren<Sprite>())
      picture->spriteName = ID::IIcon(load->itemDefId);
  }
  byFriend->UpdateTrainCarbinInfo(cabin);
  noComplete->UpdateTrainCarbinInfo(cabin);
}

TrainOrderCompleteByFriend::TrainOrderCompleteByFriend(const Ref<Object>& me)
    : me(me), CustomIcon(Util::Get<::CustomIcon>(me, "CustomIcon"))
{
}

void TrainOrderCompleteByFriend::UpdateTrainCarbinInfo(const TrainCarbinInfoPtr& info)
{
  if (!me) return;
  const auto helper = info->helpInfo();
  // Wagons loaded by the player are left out, because the Complete object stands for them.
  me->SetActive(info->isComplete() && !info->isCompleteByMe());
  if (!CustomIcon || !helper) return;
  CustomIcon->SetSpriteName("player_icon_" + std::to_string(helper->headImage));
  CustomIcon->SetCountString(FriendProxy::Instance()->TownNameOf(helper->userId, helper->userName));
  CustomIcon->SetNeedBkground(true);
}

TrainOrderNotComplete::TrainOrderNotComplete(const Ref<Object>& me, Ref<Object> tipPrefab)
    : me(me),
      FriendSign(Util::Child(me, "FriendSign")),
      tipPrefab_(std::move(tipPrefab)),
      CustomIcon(Util::Get<::CustomIcon>(me, "CustomIcon"))
{
  const auto touched = Util::Child(me, "Sprite");
  // The handler keeps a plain pointer to this view, so the view must not move while it can be
  // tapped. TrainOrderDataWrap therefore holds it by unique_ptr.
  if (touched) EventListener::Get(*touched)->onClick += [this](Object* go) { onHoverhandler(go); };
}

void TrainOrderNotComplete::UpdateTrainCarbinInfo(const TrainCarbinInfoPtr& info)
{
  // Kept even when there is no object to show, since onHoverhandler reads the wagon from here.
  mInfo = info;
  if (!me) return;
  me->SetActive(!info->isComplete());
  if (FriendSign) FriendSign->SetActive(info->isAskedFriend());
  const EntityData* load = LoadOf(*info);
  if (!load || !CustomIcon) return;
  CustomIcon->SetSpriteName(ID::IIcon(load->itemDefId));
  // With a count of 3 the text is "X3", green once currCount() reaches 3 and white at 2 or less.
  CustomIcon->SetCountString(StringFormat::FormatFontColor(
      "X" + std::to_string(load->count), load->currCount() >= load->count ? "46ff00" : "ffffff"));
}

// Friends may load only the wagons for which they were asked.
void TrainOrderNotComplete::onHoverhandler(Object*)
{
  const bool isVisiting = Session::Mode() == GameMode::Other;
  if (!mInfo || mInfo->orderInfo.trainState() == TrainState::Leave ||
      (isVisiting && !mInfo->isAskedFriend())) {
    return;
  }
  UITipHelper::Instance()->HideTip(me, true, true);
  const auto shown = UITipHelper::Instance()->ShowTip(me, tipOffset, tipPrefab_, true, true, true);
  SoundFX::Instance()->PlayFx(Sound::UI_ClickCompartment);
  if (!shown || !shown->TipObject) return;
  shown->TimeoutClose = false;
  tip.UpdateTip(shown->TipObject, mInfo, shown);
  // Wait a frame: the finger that opened the tip is lifted in this frame and would close it.
  const auto fingers = MonoActionListener::AddOrGetMonoActionListener(shown->TipObject);
  // Both pointers are captured by value because the steps run after this method has returned. The
  // click closes exactly the tip it was made for.
  Defer::Frames(1, {fingers.get(), [fingers, shown] {
                      fingers->OnClick = [shown] { UITipHelper::Instance()->HideTipImp(shown); };
                    }});
}
