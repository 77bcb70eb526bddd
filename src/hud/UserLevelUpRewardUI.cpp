#include "hud/UserLevelUpRewardUI.h"

#include <algorithm>

#include "collection/HandbookProxy.h"
#include "collection/TheNewFlowerPanel.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/Defer.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/sounds/SoundFX.h"
#include "engine/tools/PlayerInput.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "events/presents/ActivityManager.h"
#include "guide/BeginnerGuidance.h"
#include "hud/NewLevelScene.h"
#include "items/goods/EntityManager.h"
#include "items/town/TownLook.h"
#include "items/town/UserDataManager.h"
#include "map/ground/PlayerActivity.h"
#include "map/things/ManipulateUI.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "ui/motion/EFX.h"
#include "ui/tips/UITipHelper.h"

REFLECT(UserLevelUpRewardUI, UserLevelUpTipUI, m_TweenAlphaMask, m_ClickMask, m_GOUIRoot)

REGISTER SessionParts::Step(SessionStep::EnterActivities,
                            [](const GameInitAck*) { UserLevelUpRewardUI::EnterTown(); });

using KelEngine::UI::UIModule;

void UserLevelUpRewardUI::AddPopopEvent(const UserExpChangedData& changedData)
{
  reached_ = std::max(reached_, changedData.newLevel);
  celebrated_ = std::min(celebrated_, changedData.oldLevel);
  __GetRewards();
  Queue();
}

// The player can use the rewards before the window opens. But as long as a finger touches the screen, it may
// sweep over ripe flowers, and the rest of them still needs the room.
void UserLevelUpRewardUI::__GetRewards()
{
  if (Input::IsTouched()) return Defer::Frames(1, {TownStay::Now(), &UserLevelUpRewardUI::__GetRewards});
  EntityList rewards;
  const int before = std::exchange(given_, std::max(given_, reached_));
  for (const auto& level : UserLevelUpProxy::Instance()->GetRangeUserLevelUpInfo(given_, before)) {
    // The gems of all levels fly together.
    for (const auto& reward : level->listRewards()) EntityManager::Merge(rewards, reward.entityData);
  }
  EntityManager::Instance()->Do(rewards, EntityParam().AddAnyWay().SpecifyPos(Vec3(Ui::lastEventPosition)));
}

void UserLevelUpRewardUI::EnterTown()
{
  afterwards_ = {};
  if (!DataManager::Instance()->Available()) return;
  given_ = reached_ = UserDataManager::Instance()->UserLevel();  // the rewards have come with the town
  if (!DataManager::IsGameLoggedIn) {
    celebrated_ = reached_;
    HandbookProxy::Instance()->newLevels.clear();
  }
  if (HasNewLevel()) TownLook::Keep(celebrated_);
  if (TownLook::IsOld()) Queue();
  TheNewFlowerPanel::Queue();  // the player may have left before seeing them
}

void UserLevelUpRewardUI::Queue()
{
  const std::string& name = UserLevelUpRewardEvent::UserLevelUp;
  if (!Messenger::HasListener(name)) Messenger::AddListener(name, &UserLevelUpRewardUI::Pop);
  PopupProxy::Instance()->AddPopUpEvent(WindowName::UserLevelUpRewardUI, name, PopupPriority::UserLevelUp);
  NewLevelScene::Queue();
}

void UserLevelUpRewardUI::Pop(const std::string&, const Args&)
{
  if (!HasNewLevel()) return PopupProxy::Instance()->CloseWindow(WindowName::UserLevelUpRewardUI);
  constexpr float flight = 3;  // of the experience to its bar
  Defer::Seconds(flight, {TownStay::Now(), &UserLevelUpRewardUI::OpenWhenFree});
}

void UserLevelUpRewardUI::OpenWhenFree()
{
  const char* const name = WindowName::UserLevelUpRewardUI;
  // If it is open, it shows the levels that came later after it has closed.
  if (!HasNewLevel() || UIModule::Instance()->IsOpen(name)) return;
  ManipulateUI::CloseUnused();  // so that nobody has to tap first after moving something
  // Right after a touch, the player already reaches for the next thing.
  constexpr double aMoment = 1;
  if (!PlayerActivity::IsFree(name) || Clock::realTime - Input::lastTouch < aMoment)
    return Defer::Frames(1, {TownStay::Now(), &UserLevelUpRewardUI::OpenWhenFree});
  PopupProxy::Instance()->IsPopupStart = true;
  UIModule::Instance()->GetWindow(name)->Open({reached_, celebrated_});
}

void UserLevelUpRewardUI::OnOpen(const Args& args)
{
  m_IsClosed = false;
  if (const auto finished = PopupProxy::Instance()->TakeFinished()) afterwards_ = finished;
  stay_ = TownStay::Now();
  SetLevels(args);
  PlayerInput::DisablePlayerInput();
  Finally(&PlayerInput::EnablePlayerInput);
  m_ClickMask->SetActive(true);
  m_GOUIRoot->SetActive(false);
  m_TweenAlphaMask->SetEnabled(false);
  m_TweenAlphaMask->Sample(0, false);
  StartRoutine(__OpenEnumerator(args));
}

Routine UserLevelUpRewardUI::__OpenEnumerator(Args args)
{
  // The tap that has brought the new level may also have shown a message or tip. It would cover this window.
  if (GlobalBubble::I) GlobalBubble::I->HideMessage();
  UITipHelper::Instance()->HideAllTips();
  m_TweenAlphaMask->ResetToBeginning();
  m_TweenAlphaMask->PlayForward();
  while (m_TweenAlphaMask->enabled()) co_await Frame();
  m_GOUIRoot->SetActive(true);
  Ui::ShowsNew(*m_GOUIRoot);  // it comes later than its window
  // Do this first: if something below fails, the window can still be closed and doesn't open again.
  m_ClickMask->SetActive(false);
  celebrated_ = std::max(celebrated_, Arg<int>(args, 0));
  for (const auto& level : m_ListUserLevelUpInfo)
    HandbookProxy::Instance()->newLevels.push_back(level->level());
  UserLevelUpTipUI::OnOpen(args);
  Celebrate();
}

void UserLevelUpRewardUI::Celebrate()
{
  UIModule::Instance()->CallInterface(WindowName::StoryDetailPanel, "CloseEffect", {});
  SoundFX::Instance()->PlayFx(Sound::Sound_LevelUp_01);
  const auto attach = [this](Vec3 offset, float scale, float delay, float turn) {
    EFX::Instance()->Attach(FX::EF_dengjitisheng, object(), {0, 0, turn}, offset, 5, {scale, scale, scale},
                            true, delay);
  };
  attach({-255, -25, -342}, 0.15625f, 1, 0);
  attach({0, 118, 342}, 0.28125f, 0, -11.63f);
  attach({203, 32, -342}, 0.203125f, 1.3f, -25);
  BeginnerGuidance::CloseAnyPopUIIfPossible();
  OnPop();
}

void UserLevelUpRewardUI::onClose()
{
  if (std::exchange(m_IsClosed, true)) return;
  UserLevelUpTipUI::onClose();
  Defer::Frames(1, {stay_.get(), &UserLevelUpRewardUI::AfterClose});
}

void UserLevelUpRewardUI::AfterClose()
{
  PopupProxy* const popups = PopupProxy::Instance();
  // There may be another level, or another window replaced this one before the player saw anything.
  if (HasNewLevel()) {
    Queue();
    return popups->StartPopUp();
  }
  TheNewFlowerPanel::Queue();
  ActivityManager::Instance()->OnUserLevelUp();
  // When the player has just come home, the lessons haven't begun yet.
  const Delegate<void()> levelUp(BeginnerGuidance::Instance(), &BeginnerGuidance::HandleLevelUp);
  popups->StartPopUp(afterwards_ ? std::exchange(afterwards_, {}) : levelUp);
}
