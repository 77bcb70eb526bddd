/*
 * Shows the price of one piece of land and opens that land once the price is settled. Opening the
 * panel with a land number runs OpenAgain, which reads the land afresh and sets up the lines and
 * the button. A tap then goes through UnlockClose to EntityManager, whose callback runs UnlockDo.
 * BlockId and unlockEntitys are kept between these steps, so a tap pays for what was last
 * displayed.
 */
#include "map/ground/LevelUnlockUI.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/messages/WhyNot.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/EntityManager.h"
#include "items/goods/PayTap.h"
#include "items/town/BlockProxy.h"
#include "items/town/MissionReports.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/GroundTownExtendReq.h"
#include "map/ground/LandCelebration.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(LevelUnlockUI, UIBasePanel, trUnlockInfo, goLockBtn, labUnlockTip, labUnlockButton, labLockLabelTip,
        labLand, UnlockClose)

void LevelUnlockUI::InitPanel()
{
  UIBasePanel::InitPanel();
  lines_ = trUnlockInfo->GetInChildren<LevelUnlockItem>();
  for (const auto& line : lines_) line->Init(this);
}

void LevelUnlockUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Ui::ShowsNew(*goLockBtn);
  if (!args.empty()) {
    BlockId = Arg<int>(args, 0);
    OpenAgain();
  }
  SoundFX::Instance()->PlayFx(Sound::UI_Warn);
}

void LevelUnlockUI::OpenAgain()
{
  const auto text = [](const char* id) { return TextOf(id); };
  labUnlockTip->SetText(text("extensions_title"));
  labUnlockButton->SetText(text("extensions_button"));
  // Turned off before the land is looked up, so that the return below leaves no clickable button
  // when the number has no land.
  GameObjectExtends::SetButtonClickable(goLockBtn, false);
  const auto block = BlockProxy::Automatic()->GetBlockById(BlockId);
  if (!block) return;
  labLand->SetText(block->Name());
  unlockEntitys = block->unlockEntitys();
  const bool isReached = block->isReachLevel();
  labUnlockButton->object()->SetActive(isReached);
  labLockLabelTip->object()->SetActive(!isReached);
  const std::string neededLevel = Format(text("extensions_unlockLevel"), {block->needLevel});
  labLockLabelTip->SetText(neededLevel);
  for (size_t i = 0; i < lines_.size(); i++) {
    lines_[i]->object()->SetActive(false);
    if (i < unlockEntitys.size()) lines_[i]->RequirementDisplay(unlockEntitys[i]);
    lines_[i]->SelfButtonNormal(isReached);
    WhyNot::Set(lines_[i]->object(), isReached ? "" : neededLevel);
  }
  if (const auto grid = trUnlockInfo->Get<GridLayout>()) grid->Reposition();
  // The check for missing goods runs only at a reached level. Below it, the level text is the
  // reason that the button gets.
  isReached ? BtnUnlockMatOk() : GameObjectExtends::SetUsable(goLockBtn, neededLevel);
}

void LevelUnlockUI::BtnUnlockMatOk()
{
  // Hidden lines count as fulfilled, as they carry no cost. With no visible line at all the result
  // is true, so land without a price can be opened.
  const bool isAllThere = std::all_of(lines_.begin(), lines_.end(), [](const auto& line) {
    return !line->object()->activeSelf() || line->isMatOk();
  });
  GameObjectExtends::SetUsable(goLockBtn, isAllThere ? "" : "common_hint_missing");
}

void LevelUnlockUI::UnlockClose(Object* button)
{
  const auto isMeant = [button](const EntityData& cost) { return PayTap::IsMeant(button, cost); };
  // Without a button there is no question about a second tap. Otherwise all_of stops at the first
  // cost that isn't meant yet, and the tap ends here with nothing paid.
  if (button && !std::ranges::all_of(unlockEntitys, isMeant)) return;
  if (unlockEntitys.empty()) return UnlockDo(BlockId);
  // The callback reads BlockId when it runs, so until then the field must keep the land that is
  // being paid for.
  EntityManager::Instance()->Do(unlockEntitys, EntityParam({this, [this] { UnlockDo(BlockId); }}));
}

// Gives the player the land at once and then tells the server. The celebration waits for the answer.
void LevelUnlockUI::UnlockDo(int blockId)
{
  Close();
  const auto block = BlockProxy::Instance()->GetBlockById(blockId);
  // Land that is already marked as unlocked causes neither a second OpenLand nor a second request.
  if (!block || block->bUnlock || !MapCtrller::I) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_Success_3);
  MapCtrller::I->OpenLand(block);
  if (Focus::I) Focus::I->ShowAll({block->Corners()});
  const auto user = UserDataManager::Instance()->user;
  const auto request = std::make_shared<GroundTownExtendReq>(user ? user->userId : 0, blockId);
  // The stay is remembered now and tested when the answer comes. If the player has left the town
  // by then, the mission is still reported, but the celebration and the message are left out.
  request->SetImmediate(true).Do([block, stay = Ref<TownStay>(TownStay::Now())] {
    MissionReports::Send(MissionConditionType::ExpandHome, 2);
    if (!stay) return;
    LandCelebration::Begin(*block);
    Tell::Message("extensions_succeed");
  });
}
