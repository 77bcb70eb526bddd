/*
 * Shows a random shop from the server and sells its goods for tokens. `OnOpen` requests the shop,
 * and `OnShop` makes one cell for each id that the config knows. `ShowCell` draws a cell as sold
 * or for sale, and a click leads to `Buy`. A purchase changes the cell, the goods and the tokens
 * at once, and is undone if the request fails. The id of the goods is kept as the name of the
 * cell, which links these steps.
 */
#include "market/RobotShopUI.h"

#include "config/ConfigManager.h"
#include "core/basics/DataCopy.h"
#include "core/grid/CommonItemID.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/goods/PayTap.h"
#include "items/town/SentText.h"
#include "items/town/UserDataManager.h"
#include "net/Requests.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/scene/Show.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(RobotShopUI, UIBasePanel, m_LBTitle, grid, shopItemTemp, closeBtn)

namespace {

struct RobotGetRandomShopAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::RandomShop> randomShop;
};
REFLECT_RECORD(RobotGetRandomShopAck, randomShop)

IMMEDIATE_REQUEST(RobotGetRandomShopReq, RecordRequest<RobotGetRandomShopAck>, RobotGetRandomShop, userId,
                  reqTime)
IMMEDIATE_REQUEST(RobotBuyRandomShopReq, StatusRequest, RobotBuyRandomShop, userId, (std::string, id),
                  reqTime)

const Vd_item_lucky_goodsConfig* GoodsRow(const std::string& id)
{
  // An id that isn't a number is looked up as 0. The result is null when there is no such row.
  return ConfigManager::Find(&Vd_item_lucky_goodsConfig::luckyGoodsId, Text::ToNumber<int>(id).value_or(0));
}

}  // namespace

void RobotShopUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  EventListener::Get(*closeBtn)->onClick = {this, [](Object*) {
                                              using KelEngine::UI::UIModule;
                                              UIModule::Instance()->CloseWindow(WindowName::RobotShopUI);
                                            }};
  std::make_shared<RobotGetRandomShopReq>()->Do(
      {this, [this](const std::shared_ptr<RobotGetRandomShopAck>& ack) {
         // Without a shop in the answer, the panel stays as it is.
         if (ack && ack->randomShop) OnShop(ack->randomShop);
       }});
  const auto& town = UserDataManager::Automatic()->verdaniaInfo;
  m_LBTitle->SetText(town ? SentText::Name(town->info) : "");
}

void RobotShopUI::OnShop(const std::shared_ptr<Vo::RandomShop>& shop)
{
  Ui::ShowsNew(*grid->object());
  randomShopData = shop;
  std::vector<std::pair<std::string, int>> known;
  for (const auto& [id, state] : shop->itemIdList) {
    // Ids without a row are left out, since `ShowCell` uses the row without a check.
    if (GoodsRow(id)) known.emplace_back(id, state);
  }
  constexpr int isSold = 1;
  auto goods = known.begin();
  // The cells are made for exactly `known.size()` goods, so the iterator moves in step with them
  // and stays in range.
  for (const auto& cell : Utility::ResizeByTemplate(grid, shopItemTemp, static_cast<int>(known.size()))) {
    ShowCell(cell, goods->first, goods->second == isSold);
    ++goods;
  }
}

void RobotShopUI::ShowCell(const Ref<Object>& cell, const std::string& id, bool isSold)
{
  const Vd_item_lucky_goodsConfig& goods = *GoodsRow(id);
  // `Buy` sends this name to the server, and its undo compares it.
  cell->name = id;
  Show(cell->Find("item"), !isSold);
  Show(cell->Find("price"), !isSold);
  Show(cell->Find("sold"), isSold);
  const auto button = EventListener::Get(*cell);
  // The old handler must go first: a sold cell returns below and must not react to clicks any
  // more.
  button->onClick = Event<Object*>();
  if (isSold) return;
  GameObjectExtends::RefreshItemIconUI(cell->Find("item"), EntityData(goods.itemId, 1).itemDefId,
                                       goods.count);
  GameObjectExtends::RefreshItemCount(cell->Find("price"), goods.cost);
  button->onClick = {this, [this, cell, goods](Object*) { Buy(cell, goods); }};
}

// The player gets the thing before the server answers.
void RobotShopUI::Buy(const Ref<Object>& cell, const Vd_item_lucky_goodsConfig& goods)
{
  EntityManager* const books = EntityManager::Instance();
  const EntityData gain(goods.itemId, goods.count);
  // The gain and the price are both checked before anything changes, so a refusal here needs no
  // undo.
  if (!books->Checks({gain})) return;
  // This entity only serves the check. The tokens themselves are changed by `ChangeToken` below.
  const EntityData price = EntityManager::GenerateEntity(
      goods.cost, EntityBehaviourType::Consume, EntityBehaviourModuleType::Token, CommonItemID::Token);
  if (!PayTap::CanPay(cell, price, gain.itemDefId)) return;
  // The id is copied now, because the cell may show other goods by the time the error comes. The
  // goods and tokens are always taken back, but the cell is drawn for sale again only if it still
  // has this id.
  const auto undo = [=, this, id = cell->name](int, const std::string&) {
    EntityBehaviourUtil::TakeBack({gain});
    books->ChangeToken(goods.cost);
    if (cell->name == id) ShowCell(cell, id, false);
  };
  std::make_shared<RobotBuyRandomShopReq>(cell->name)->Do({}, {this, undo});
  // Drawing it as sold also removes the click handler, so the player can't buy it again while the
  // request is under way.
  ShowCell(cell, cell->name, true);
  books->Do(gain, EntityParam().SpecifyPos(GameObjectExtends::GetScreenPosition(cell)).AddAnyWay());
  // For a cost of 5 this books -5, and the undo books +5.
  books->ChangeToken(-goods.cost);
}
