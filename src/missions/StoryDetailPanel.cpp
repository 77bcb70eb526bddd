/*
 * Runs the window of one travel, from its missions to the final reward. OnOpen fixes the story id,
 * and the config and the server's data are looked up by it each time. A click on a stop asks the
 * server for the first mission left and then opens the mission window. When that window closes,
 * its broadcast makes this one count the missions again. Once none is left, Complete celebrates
 * and blocks closing until SendReward has run.
 */
#include "missions/StoryDetailPanel.h"

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/missions.h"
#include "core/news/Messenger.h"
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityManager.h"
#include "missions/MissionProxy.h"
#include "missions/StoryStopItem.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/SpringMove.h"
#include "ui/motion/EFX.h"
#include "ui/tips/GainCells.h"

REFLECT(StoryDetailPanel, UIBasePanel, storyNameTxt, leftTimeTxt, talkTxt, background, missions, wayView,
        leftBtn, rightBtn, rewards, effectGo, OnLeftBtnClick, OnRightBtnClick,
        (CloseEffect, &StoryDetailPanel::CloseEffect))

using KelEngine::UI::UIModule;
static constexpr const char* countdown = "StoryDetailUITimer";

void StoryDetailPanel::Awake()
{
  UIBasePanel::Awake();
  wayView->onDragFinished += {this, &StoryDetailPanel::OnDragFinish};
  On(RefreshMissionItem, &StoryDetailPanel::RefreshMissionItemAction);
}

void StoryDetailPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // Kept for as long as the window is open, so a later change of CurrentStoryID doesn't affect it.
  currentStoryID = StoryProxy::Instance()->CurrentStoryID;
  const auto* row = sConfig();
  const auto story = sData();
  // Calls the base directly, because Close of this class does nothing while canClose is false.
  if (!row || !story) return UIBasePanel::Close();
  // These are reset before RefreshMissionItems, which may call Complete at once and set canClose
  // and isHome_ again.
  isTimeOut = isHome_ = false;
  canClose = true;
  effectGo->SetActive(false);
  storyNameTxt->SetText(TextOf(row->title));
  ShowPlace(row->resource);
  // Counts to two seconds after the travel's end, and is stopped by the same name in onClose.
  TimerWrap::Instance()->ListenToTimer(countdown, {this, &StoryDetailPanel::OnTimerUpdate},
                                       {this, &StoryDetailPanel::OnTimeEnd},
                                       ServerTime::Until(story->storyEndTime) + 2, true, 1);
  RefreshMissionItems();
  RefreshRewardItems();
  constexpr size_t seen = 3;
  // With three tasks the way can't be dragged and both arrows are hidden. With four it can, and
  // only the right arrow shows, as the way starts at its beginning.
  wayView->dragEnabled = row->randomTasks.size() > seen;
  leftBtn->SetActive(false);
  rightBtn->SetActive(wayView->dragEnabled);
}

// Keeps only the picture of this travel in memory, as it is large. It stays there when the window is closed,
// because players open the window again for each mission.
void StoryDetailPanel::ShowPlace(const std::string& resource)
{
  // The last place must not be seen while the new picture loads. If loading fails, the background
  // stays empty.
  background->texture = nullptr;
  const auto before = std::exchange(place_, nullptr);
  place_ = KelEngine::KTextureLoader::Load("Travels/" + resource + ".png.unity3d",
                                           {this, [this](bool isOk, const TexturePtr& view) {
                                              if (isOk) background->texture = view;
                                            }});
  if (before) before->Release();
}

void StoryDetailPanel::onClose()
{
  UIBasePanel::onClose();
  // Gives the reward if the window is closed during the celebration; otherwise this does nothing.
  SendReward();
  TimerWrap::Instance()->DestroyTimer(countdown);
  Messenger::Broadcast(StoryProxy::UpdateStoryPanel, {});
}

void StoryDetailPanel::OnDestroy()
{
  if (place_) place_->Release();
  UIBasePanel::OnDestroy();
}

void StoryDetailPanel::Close(Object* obj)
{
  if (canClose) UIBasePanel::Close(obj);
}

void StoryDetailPanel::OnTimerUpdate(int, const std::string& text, const Args&)
{
  leftTimeTxt->SetText(text);
}

void StoryDetailPanel::OnTimeEnd(const Args&)
{
  leftTimeTxt->SetText(TextOf("common_hint_timeover"));
  isTimeOut = true;
}

// Also runs when the mission window was closed without finishing anything; the counts are then the
// same as before.
void StoryDetailPanel::RefreshMissionItemAction(const std::string&, const Args&)
{
  RefreshMissionItems();
}

// Scrolls to the beginning or to the end of the way.
void StoryDetailPanel::ScrollWay(bool toEnd)
{
  const Bounds way = wayView->bounds();
  const Rect seen = wayView->panel()->clipRect();
  leftBtn->SetActive(toEnd);
  rightBtn->SetActive(!toEnd);
  // Aligns the way's right or left edge with that of the view. If the view spans 0 to 300 and the
  // way 0 to 500, the end needs 300 - 500 = -200. From there, with the way at -200 to 300, the
  // beginning needs 0 - (-200) = 200.
  const float by = toEnd ? seen.right() - way.max.x : seen.x - way.min.x;
  constexpr float strength = 8;
  SpringMove::Begin(wayView->panel(), wayView->object()->localPosition + Vec3(by, 0), strength);
}

void StoryDetailPanel::OnDragFinish()
{
  // Snaps to the nearer end. With a view from 0 to 300, a way at -150 to 350 has its center at
  // 100, left of 150, so it goes to the end. At -50 to 450 the center is 200, so it goes back to
  // the beginning.
  ScrollWay(wayView->bounds().center().x < wayView->panel()->clipRect().center().x);
}

void StoryDetailPanel::CloseEffect(const Args&)
{
  effectGo->SetActive(false);
}

// Finished missions are removed from the front of the travel's list, so the number that is left tells which
// are done.
void StoryDetailPanel::RefreshMissionItems()
{
  const auto* row = sConfig();
  const auto story = sData();
  if (!row || !story) return;
  // For example, five tasks with two left mean that stops 0 to 2 are done.
  const int all = static_cast<int>(row->randomTasks.size()), left = static_cast<int>(story->missions.size());
  Args stops;
  for (int i = 0; i < all; i++)
    stops.emplace_back(std::make_shared<StoryStop>(StoryStop{row->title, i, all, left}));
  missions->SetDatas(stops, true);
  const auto list = StoryProxy::Instance()->GetMissionList(currentStoryID);
  // If the list is empty although missions are left, neither branch runs. isHome_ keeps a repeated
  // refresh from celebrating twice.
  if (!list.empty()) {
    UpdateTalkContent(0);
  } else if (left == 0 && !isHome_) {
    Complete();
  }
}

void StoryDetailPanel::RefreshRewardItems()
{
  if (const auto story = sData()) GainCells::Show(rewards, story->drop.Get("0"));
}

// On the first travel to a place, people say a longer text.
void StoryDetailPanel::UpdateTalkContent(int dataIndex)
{
  const auto list = StoryProxy::Instance()->GetMissionList(currentStoryID);
  if (dataIndex < 0 || dataIndex >= static_cast<int>(list.size())) return;
  const auto* row = ConfigManager::Find(&Vd_taskConfig::taskId, list[dataIndex]->missionId);
  const auto story = sData();
  if (!row || !story) return;
  // A dialogue of "-1" means that there is no longer text, so the usual one is used.
  const bool isFirst = story->completeTimes < 1 && row->dialogue != "-1";
  talkTxt->SetText(TextOf(isFirst ? row->dialogue : row->text));
}

void StoryDetailPanel::OnMissionItemClick()
{
  if (isTimeOut) return Tell::Dialog("travel_hint_overdue");
  const auto list = StoryProxy::Instance()->GetMissionList(currentStoryID);
  if (list.empty() || UIModule::Instance()->IsOpen(WindowName::StoryMissionPanel)) return;
  // Whichever stop was clicked, the first mission left is chosen. It is set before the window
  // opens, since StoryMissionPanel reads its mission from StoryProxy.
  StoryProxy::Instance()->CurrentMissionID = list.front()->missionId;
  MissionProxy::Ask(list.front()->missionId, true, {this, &StoryDetailPanel::OnGetMissionVoSuccess},
                    {this, &StoryDetailPanel::OnGetMissionVoFail});
}

void StoryDetailPanel::OnGetMissionVoFail(int, const std::string& msg)
{
  Tell::Message("finish fail， {0}", {msg});
}

void StoryDetailPanel::OnGetMissionVoSuccess()
{
  // Checked again, because another click may have opened the window while the server was asked.
  if (!UIModule::Instance()->IsOpen(WindowName::StoryMissionPanel))
    UIModule::Instance()->GetWindow(WindowName::StoryMissionPanel)->Open({});
}

void StoryDetailPanel::Complete()
{
  canClose = false;
  isHome_ = true;
  // This makes the window closable again, so it must run even if something below fails.
  Defer::Seconds(3, {this, [this] {
                       SendReward();
                       effectGo->SetActive(false);
                     }});
  StoryProxy::Instance()->UpdateStoryCompleteTimes();
  effectGo->SetActive(true);
  SoundFX::Instance()->PlayFx(Sound::Sound_CopySuccess);
  Defer::Seconds(
      1, {this, [this] {
            EFX::Instance()->Attach(FX::EF_wenzishanguangA01, effectGo, {-174, 0, 0}, 1, {0.6f, 0.6f, 0.6f});
          }});
}

// Called earlier if something else closes the window.
void StoryDetailPanel::SendReward()
{
  // Complete sets canClose to false, and the first call here sets it back and goes on. Whichever
  // of the timer and onClose comes second returns, so the reward is given once.
  if (std::exchange(canClose, true)) return;
  const auto story = sData();
  if (!story) return;
  const Vo::IntMap* drop = story->drop.Get("0");
  // Tells the player when a depot is full; the reward is given all the same.
  EntityManager::Instance()->Checks(GainCells::Of(drop));
  GainCells::Give(rewards, drop);
}
