// Keys for developers that show the animations of gains at once.

#include "core/grid/CommonItemID.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "platform/input/Input.h"
#include "ui/tips/UIAnimationHelper.h"

namespace {

constexpr int piece = 12000001;

void GainPieces()
{
  constexpr auto gain = EntityBehaviourType::Gain;
  constexpr auto pieces = EntityBehaviourModuleType::Debris;
  // The id is put together from the behaviour, the module and the piece, so that Do knows from the
  // id alone that it is a gain. The 10 is the amount.
  EntityManager::Instance()->Do(EntityData(EntityBehaviourUtil::GenerateEntityId(gain, pieces, piece), 10));
}

void CutUnderPointer()
{
  // There may be no map at the moment, and then the key does nothing.
  if (!MapCtrller::I) return;
  const Grid cell = MapCtrller::I->ScreenPosToGrid(Input::mousePosition);
  // A flower is found by its start cell alone, so the pointer has to be on exactly that cell.
  const ThingOnMapPtr flower = MapCtrller::I->GetThingOnMap(
      [&](const ThingOnMap& thing) { return thing.Type == ThingType::Flower && thing.Start == cell; });
  if (flower)
    UIAnimationHelper::Instance()->Gathering(
        flower, {}, [] {}, false);
}

}  // namespace

void UIAnimationHelper::__TestUpdate()
{
  auto* const player = UserDataManager::Automatic();
  // The keys are tested one by one without else, so several pressed together all take effect. E, T
  // and G change the player's own data through the usual methods, and don't just play an
  // animation.
  if (Input::KeyDown("E")) player->AddUserExp(10, true);
  if (Input::KeyDown("T")) player->AddCurrency(CommonItemID::Token, 1, true);
  if (Input::KeyDown("G")) player->AddCurrency(CommonItemID::Gem, 1, true);
  if (Input::KeyDown("D")) GainPieces();
  if (Input::KeyDown("F")) CutUnderPointer();
}
