/*
 * Checks the strips that slide in when goods arrive, show how full their depot is and slide out
 * again. The fixture sets up two warehouses with stock, enters the town and then builds two strips
 * for the list to hand out. Gain changes the stock through ItemProxy and announces it through
 * ItemChange, and Shown reads the counts of the strips in use after time has passed.
 */
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "core/grid/CommonItemID.h"
#include "hud/UserDepotInfoMainUIList.h"
#include "items/goods/ItemChange.h"
#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "tests/TestTown.h"
#include "tests/items/ItemRow.h"
#include "tests/widgets/WidgetTest.h"

namespace {

constexpr int tulip = 40010001, wood = 41020001, cellar = 24020001, barn = 24010001;

class DepotStripTest : public WidgetTest {
 protected:
  DepotStripTest()
  {
    town.tables.Add<Module_item_defConfig>({ItemRow(tulip, 2402, 4001), ItemRow(wood, 2401, 4102),
                                            ItemRow(cellar, 0, 2402), ItemRow(barn, 0, 2401)});
    town.tables.Add<Vd_building_warehouseConfig>({{cellar, 2402, 50}, {barn, 2401, 20}});
    town.Place(cellar, {10, 10});
    town.Place(barn, {20, 10});
    town.Own(tulip, 40);
    town.Own(wood, 10);
    town.Enter();
    const auto list = Object::New("Depots", root);
    // The list stays inactive until the strips have their fields and m_ListDepot is filled, so
    // that it wakes up complete.
    list->SetActive(false);
    for (auto* strip : {&first, &second}) {
      *strip = Object::New("strip", list)->Add<UserDepotInfoMainUI>();
      (*strip)->m_TweenRoot = Object::New("Root", (*strip)->object());
      (*strip)->m_TweenBeginPos = {-300, 0, 0};
      (*strip)->m_LBDepotCount = Object::New("count", (*strip)->object())->Add<Label>();
    }
    list->Add<UserDepotInfoMainUIList>()->m_ListDepot = {first, second};
    list->SetActive(true);
  }

  static void Gain(int id, int count, bool hasAnim = true)
  {
    ItemProxy* const items = ItemProxy::Instance();
    ItemChange change(items->GetItemInfo(id));
    if (count > 0) {
      items->AddItem(id, count);
    } else {
      // ReduceItem takes a positive amount, while Tell gets the signed change.
      items->ReduceItem(id, -count);
    }
    change.Tell(count, hasAnim, {600, 300, 0});
  }
  using Numbers = std::vector<std::string>;
  Numbers Shown() const
  {
    Numbers shown;
    for (const auto& strip : {first, second}) {
      // A strip that isValid() is free to be taken, so the ones in use are those where it is
      // false.
      if (!strip->isValid()) shown.push_back(strip->m_LBDepotCount->text());
    }
    return shown;
  }

  TestTown town;
  Ref<UserDepotInfoMainUI> first, second;
};

TEST_F(DepotStripTest, EachDepotHasItsOwnWhileSomethingComes)
{
  // A gain without animation and a loss both change the stock but show no strip: 40 + 2 - 1 = 41.
  Gain(tulip, 2, false);
  Gain(tulip, -1);
  EXPECT_EQ(Shown(), Numbers());
  Gain(tulip, 3);
  Gain(wood, 1);
  time.Pass(0.6);
  EXPECT_GT(first->m_TweenRoot->localPosition.x, -300);
  Gain(tulip, 2);
  time.Pass(1);
  // The second tulip gain goes to the strip already showing that depot: 41 + 3 + 2 = 46 of 50.
  // Wood has 10 + 1 = 11 of 20 on the other strip.
  EXPECT_EQ(Shown(), (Numbers{"46/50", "11/20"}));
  EXPECT_EQ(first->m_TweenRoot->localPosition.x, 0);

  time.Pass(2);
  Gain(tulip, 1);  // it stays for three more seconds
  time.Pass(1.8);
  // The wood strip got nothing new and has gone by now, while the tulip gain prolonged its own
  // strip alone.
  EXPECT_EQ(Shown(), (Numbers{"47/50"}));
  time.Pass(1.4);
  Gain(tulip, 1);  // it was sliding out and must come back
  time.Pass(1.2);
  EXPECT_EQ(first->m_TweenRoot->localPosition.x, 0);
  time.Pass(5);
  EXPECT_EQ(Shown(), Numbers());
  EXPECT_EQ(first->m_TweenRoot->localPosition.x, -300);
}

}  // namespace
