/*
 * Shows the tools beside the mine and plays out the use of one. A tool that has run out leads to
 * the purchase window and, through its callback, back to OnCunsumeItem. Otherwise the panel
 * closes, the effects start, and after a short wait StartMine goes out and the cost is booked.
 * MineProxy carries the working flags across this time, because the panel is closed before the
 * answer arrives.
 */
#include "production/mine/MinePanel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/buildings.h"
#include "core/news/Messenger.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/EntityManager.h"
#include "platform/assets/Template.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "production/mine/MineCtrller.h"
#include "production/mine/MineEvent.h"
#include "production/mine/MineProxy.h"
#include "render/SkeletonAnimationPlayer.h"
#include "ui/dialogs/BuyMaterial.h"
#include "ui/motion/FX.h"
#include "ui/parts/Utility.h"

// MineHandler calls RefreshMineCallBack by its name as a text, so the method must stay in this
// list and keep its name.
REFLECT(MinePanel, UIBasePanel, ItemView, TipinfoView, TipInfoText, ConsumeItems, OnCunsumeItem,
        RefreshMineCallBack)

namespace {

constexpr float toolsHeight = 130;

// The effect, the animation and the sound of a tool, and the seconds until it finds something.
struct Show {
  int tool;
  FX effect;
  Vec3 offset;
  float lasts, delay;
  const char* skeleton;
  int loops;
  Sound sound;
  float untilHit;
};
// The times run from the moment the tool is used. For 42070003 the effect is loaded after 0.5 s
// and removed 0.7 s after it appears, while StartMine goes out at 0.9 s, in the middle of the
// effect.
const Show shows[] = {
    {42070001, FX::FX_kuangdong_chutou_A01, {0.2f, 1.4f, 0}, 3, 0.1f, "chutou", 1, Sound::Sound_Dig, 0.3f},
    {42070002,
     FX::FX_kuangdong_dianzuan_A01,
     {0, 1.4f, 0},
     0.2f,
     0,
     "i42070002",
     2,
     Sound::Sound_Drilling,
     0.4f},
    {42070003,
     FX::FX_kuangdong_zhayao_A02,
     {0, 1.4f, 0},
     0.7f,
     0.5f,
     "i42070003",
     1,
     Sound::Sound_Bomb,
     0.9f}};

}  // namespace

void MinePanel::OnOpen(const Args& param)
{
  ctrller = Arg<Ref<MineCtrller>>(param, 0);
  UIBasePanel::OnOpen(param);
  InitItems();
  RefreshItemView();
  HideTipInfo();
  PutBesideMine();
}

// Puts the tools below the mine, so that the player needn't drag them far. They stay there while the camera
// moves.
void MinePanel::PutBesideMine()
{
  if (!ctrller) return;
  const Vec2 middle = ctrller->GetCenterScreenPosByGrid().xy();
  const float lowest = toolsHeight / 2 / Ui::pixelSize();
  // Sizes are divided by pixelSize to get screen pixels, and the tools never go below half their
  // height. With a pixelSize of 0.5 and the mine at y = 400, 400 - 380 gives 20, which is raised
  // to 130.
  const Vec2 place(middle.x, std::max(middle.y - MineCtrller::toolsBelow / Ui::pixelSize(), lowest));
  Utility::FitOnScreenEx(Ui::camera(), *ItemView, Vec3(place));
}

void MinePanel::InitItems()
{
  for (size_t i = 0; i < ConsumeItems.size(); i++) {
    if (ConsumeItems[i]) ConsumeItems[i]->InitItem(static_cast<int>(i));
  }
}

void MinePanel::RefreshItemView()
{
  for (const auto& item : ConsumeItems) {
    if (item) item->RefreshUI();
  }
}

void MinePanel::ShowTipInfo(int index, Vec3 pos)
{
  const auto mine = MineProxy::Automatic()->InfoData;
  const auto* row = mine ? mine->MineCfg() : nullptr;
  // The index comes from the list of tools, and unlockLevels may be shorter, so it is checked
  // here.
  if (!row || index < 0 || index >= static_cast<int>(row->unlockLevels.size())) return;
  TipinfoView->SetPosition(pos);
  TipinfoView->SetActive(true);
  TipInfoText->SetText(TextOf("unlock_Level", {row->unlockLevels[index]}));
  Defer::Seconds(3, {this, &MinePanel::HideTipInfo});
}

void MinePanel::HideTipInfo()
{
  TipinfoView->SetActive(false);
}

void MinePanel::OnCunsumeItem(int index)
{
  const auto item = index >= 0 && index < static_cast<int>(ConsumeItems.size()) ? ConsumeItems[index]
                                                                                : Ref<MineConsumeItem>();
  auto* const holder = MineProxy::Instance();
  if (!item || !item->isUnlock || holder->isWorking) return;
  const int tool = item->ItemId;
  // The index travels through the purchase window as the callback's parameter, so that
  // OnCunsumeItemCb can try the same tool again.
  if (item->ItemCount == 0) {
    Close();
    BuyMaterial()
        .SetCallBacks({this, &MinePanel::OnCunsumeItemCb}, {})
        .SetCallBackParam({index})
        .OpenBuyMaterialWindow({tool, 1}, 0);
    return;
  }
  const auto mine = MineProxy::Automatic()->InfoData;
  // MineCfg is null when the town has no mine. Testing it here also makes GridId and Layer usable
  // below, since both read BuildngInfo unchecked.
  if (!mine || !mine->MineCfg() || !ctrller) return;
  Close();
  // Both flags are set before the redraw, which may read them, and before the wait, so that a
  // second tool is refused during the animation.
  holder->NeedPlayWorkingAnim = holder->isWorking = true;
  holder->RefreshDropItems();
  const auto show = std::ranges::find(shows, tool, &Show::tool);
  float wait = 0;
  // A tool without an entry in shows is still used, only without effects and without a wait.
  if (show != std::end(shows)) {
    const Vec3 place = ctrller->object()->position();
    PlayFx(EnumName(show->effect), place + show->offset, show->lasts, show->delay);
    SkeletonAnimationPlayer::Play(show->skeleton, place, "animation", show->loops);
    SoundFX::Instance()->PlayFx(show->sound);
    wait = show->untilHit;
  }
  // The panel is closed by now, so the call is tied to the stay in town and captures the mine and
  // the tool by value, not the panel.
  Defer::Seconds(wait, {TownStay::Now(), [mine, tool] {
                          Messenger::Broadcast(MineEvent::StartMine, {mine->GridId(), mine->Layer(), tool});
                          ConsumeItem(tool);
                        }});
}

void MinePanel::OnCunsumeItemCb(const Args& args)
{
  const int index = Arg<int>(args, 0, -1);
  if (index < 0 || index >= static_cast<int>(ConsumeItems.size()) || !ConsumeItems[index]) return;
  // OnCunsumeItem reads the item's count, so the item is refreshed before the second try.
  ConsumeItems[index]->RefreshUI();
  OnCunsumeItem(index);
}

void MinePanel::ConsumeItem(int itemId)
{
  const auto* row = ConfigManager::Find(&Vd_building_mine_dropConfig::mineId, itemId);
  if (row) EntityManager::Instance()->Do(EntityData(row->requireId, row->cost));
}

void MinePanel::PlayFx(const std::string& asset, Vec3 position, float duration, float delay)
{
  Defer::Seconds(delay, {TownStay::Now(), [=] {
                           // The name of the enumerator is also the name of the asset, so renaming
                           // one changes which asset is loaded. If loading fails, only the effect
                           // is left out.
                           KelEngine::KStaticAssetLoader::Load(
                               "EFX/" + asset + ".prefab.unity3d", [=](bool isOk, const AssetPtr& loaded) {
                                 const auto layout = std::dynamic_pointer_cast<Template>(loaded);
                                 if (!isOk || !layout) return;
                                 const Ref<Object> effect = layout->root->Clone(Scene::Find("Game/Effect"));
                                 effect->SetPosition(position);
                                 effect->Destroy(duration);
                               });
                         }});
}

void MinePanel::RefreshMineCallBack(const Args&)
{
  // Only the animation ends here. isWorking stays set, because the finds still wait to be taken.
  MineProxy::Instance()->NeedPlayWorkingAnim = false;
}
