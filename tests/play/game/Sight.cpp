/*
 * Reads the town's balances and looks up things on the map or pictures in a window, so that a play
 * can choose what to tap. A search without a result gives an empty reference and leaves the
 * judgement to the caller. Reach also acts: it searches and drags by turns until the parent of the
 * object has a point that a finger can reach.
 */
#include "tests/play/game/Sight.h"

#include "core/grid/CommonItemID.h"
#include "gallery/Finger.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Sprite.h"
#include "tests/play/game/Ids.h"

int Sight::Coins()
{
  return UserDataManager::Instance()->GetCurrency(Ids::coins);
}

int Sight::Gems()
{
  return UserDataManager::Instance()->GetCurrency(CommonItemID::Gem);
}

Target Sight::Thing(const Grid& start)
{
  const auto thing = MapCtrller::I->GetThingOnMap([&](const ThingOnMap& one) { return one.Start == start; });
  return thing ? thing->Trans : Ref<Object>();
}

Ref<Object> Sight::Picture(const std::string& folder, int item)
{
  const auto root = Scene::Find(folder);
  if (!root || !root->activeInScene()) return {};
  const std::string picture = "i" + std::to_string(item);
  for (const auto& sprite : root->GetInChildren<Sprite>(false)) {
    if (sprite->spriteName == picture && sprite->object()->activeInScene()) return sprite->object();
  }
  return {};
}

Ref<Object> Sight::Reach(const std::function<Ref<Object>()>& find, Vec2 from, Vec2 to)
{
  // Tries 0 to 7 drag one way and 8 to 15 back.
  constexpr int thisWay = 8;
  for (int i = 0; i < 2 * thisWay; i++) {
    const Ref<Object> object = find();
    if (object && Finger::Find(*object->parent()).point) return object;
    if (i == thisWay) std::swap(from, to);  // it is in the other direction
    Player::Drag({from, to}, 0);
    Player::Rest(0.4);
  }
  return {};
}
