#include "map/ground/PlayerView.h"

#include <utility>

#include "map/ground/Focus.h"
#include "platform/base/Clock.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"

void PlayerView::BeginScene()
{
  const double flight = Focus::I->transitionDuration;
  scene_ = {{Focus::I->goal(), Focus::I->zoomGoal()}, Clock::realTime + flight + Ui::timeToSee};
}

// If the player has touched the town since the scene appeared, they have found something there. Then only
// their zoom comes back. An earlier touch was meant for what was there before.
void PlayerView::EndScene()
{
  const auto scene = std::exchange(scene_, {});
  if (!scene) return;
  const bool hasTouched = Input::lastTouch > scene->isSeenFrom;
  Focus::I->FlyTo(hasTouched ? Focus::I->goal() : scene->before.middle, scene->before.zoom);
}

float PlayerView::Zoom()
{
  return scene_ ? scene_->before.zoom : Focus::I->zoomGoal();
}

// The next town has the same zoom, even if the player leaves during a scene.
void PlayerView::EnterTown(bool isOwn)
{
  const float zoom = Zoom();
  scene_.reset();
  Focus::I->StopFocus();
  Focus::I->SetCurrentCameraZoom(zoom);
  const auto place = isOwn ? std::exchange(home_, {}) : std::nullopt;
  if (place) Focus::I->SetPosition(Vec3(*place));
}

void PlayerView::LeaveOwnTown()
{
  if (Focus::I) home_ = scene_ ? scene_->before.middle : Focus::I->goal();
}
