/*
 * Visits a neighbour and comes home twenty times, then checks that neither scene objects nor
 * listeners have piled up. `Objects` and `Listeners` are counted after the second round and again
 * at the end, each time after a rest, and must agree.
 */
#include <gtest/gtest.h>

#include <map>

#include "gallery/Finger.h"
#include "hud/GameMainUI.h"
#include "net/DataManager.h"
#include "net/GameEnterEvent.h"
#include "net/Messenger.h"
#include "net/RequestPacker.h"
#include "net/UserDataManager.h"
#include "tests/TestFolder.h"
#include "tests/play/Game.h"

namespace {

constexpr int neighbour = 1001;

// How many objects of each name there are.
void Count(const Object& object, std::map<std::string, int>& names)
{
  names[object.name]++;
  for (const Object* child : object.children()) Count(*child, names);
}

// Counts by name rather than one total, so a failure shows which objects were left over.
std::map<std::string, int> Objects()
{
  std::map<std::string, int> names;
  for (const Object* root : Scene::roots()) Count(*root, names);
  return names;
}

// Adds the callbacks of both the player's and the neighbour's data, as these lists are apart from
// the Messenger.
size_t Listeners()
{
  size_t count = Messenger::ListenerCount();
  for (const auto* user : {UserDataManager::Instance(), UserDataManager::Neighbor()}) {
    count += user->OnUserExpChangedCallback.size() + user->OnUserLevelChangedCallback.size() +
             user->OnCurrencyChangedCallback.size() + user->OnItemChangedCallback.size();
  }
  return count;
}

TEST(VisitStory, LeavesNothingBehindHoweverOftenOneGoes)
{
  const TestFolder folder;
  const Server server(folder / "towns");
  Game game(server, folder / "june", 10);
  ASSERT_TRUE(game.LogIn("June"));

  int entrances = 0;
  Messenger::AddListener(GameEnterEvent::GameMainUILoadSuccess,
                         [&](const std::string&, const Args&) { entrances++; });
  // The count is taken at the call, so call this right after the step that sets off: an entrance
  // before it would be missed.
  const auto enters = [&](GameMode town) {
    const int before = entrances;
    return game.Until([&] { return entrances > before && RequestPacker::CanSendPacket; }) &&
           DataManager::Instance()->Mode() == town;
  };
  std::map<std::string, int> objects;
  size_t listeners = 0;
  for (int i = 1; i <= 20; i++) {
    SCOPED_TRACE(i);
    DataManager::Instance()->EnterVisit(neighbour, 0);
    ASSERT_TRUE(enters(GameMode::Other));
    ASSERT_TRUE(Finger::Tap(GameMainUI::self->backBtn->object()->path()));
    ASSERT_TRUE(enters(GameMode::Self));
    // The first rounds may create what is then kept; the second is the measure for the other
    // eighteen.
    if (i != 2) continue;
    game.Rest(10);
    objects = Objects();
    listeners = Listeners();
  }
  game.Rest(10);
  // 20 rounds with two entrances each, one there and one back.
  EXPECT_EQ(entrances, 40);
  EXPECT_EQ(Objects(), objects);
  EXPECT_EQ(Listeners(), listeners);
}

}  // namespace
