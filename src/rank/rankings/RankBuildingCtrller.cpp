/*
 * Ties the building to the rankings. A timer broadcasts UpdateBubble, the answer comes back as
 * UpdateRewardState and switches the bubble, and a click moves the camera and asks for the panel.
 */
#include "rank/rankings/RankBuildingCtrller.h"

#include "core/news/Messenger.h"
#include "core/time/TimerWrap.h"
#include "map/ground/Focus.h"
#include "platform/base/Reflection.h"
#include "rank/rankings/RankBuildingEvent.h"

REFLECT(RankBuildingCtrller, ConstructionCtrller2, Reward)

namespace {

constexpr const char* timerName = "UpdateBubbleTimer";
constexpr int askEach = 180;  // seconds

}  // namespace

void RankBuildingCtrller::Start()
{
  ConstructionCtrller2::Start();
  // Called directly, so that the first question goes out now and not after 180 seconds.
  OnTimerOver({});
  On(RankBuildingEvent::UpdateRewardState, &RankBuildingCtrller::UpdateBoard);
  // Hides the bubble until an answer tells of a reward.
  UpdateBoard(RankBuildingEvent::UpdateRewardState, {false});
}

void RankBuildingCtrller::OnDestroy()
{
  TimerWrap::Instance()->DestroyTimer(timerName);
  ConstructionCtrller2::OnDestroy();
}

void RankBuildingCtrller::OnTimerOver(const Args&)
{
  // The timer is set up anew at each call, so the old one of that name goes first.
  TimerWrap::Instance()->DestroyTimer(timerName);
  TimerWrap::Instance()->ListenToTimer(timerName, {}, {this, &RankBuildingCtrller::OnTimerOver}, askEach);
  Messenger::Broadcast(RankBuildingEvent::UpdateBubble);
}

void RankBuildingCtrller::UpdateBoard(const std::string&, const Args& param)
{
  if (Reward) Reward->SetActive(Arg<bool>(param, 0));
}

void RankBuildingCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  Focus::I->MoveCameraContainsTransform(Focus::MoveMode::Sin, object(),
                                        static_cast<float>(m_NormalSourceSize));
  Messenger::Broadcast(RankBuildingEvent::OpenRankPanel);
}
