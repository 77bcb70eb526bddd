/*
 * Takes Robin's guild to a chosen point of its big order and compares the game's entries with the
 * server's. CreateGuild has to run first, because the phase and the clock are read through Ben's
 * membership. Row, HandIn and TakeButton work on Robin's windows instead, which a test has to open
 * beforehand.
 */
#include "tests/play/people/GuildOrderPlay.h"

#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfo.h"
#include "net/AppData.h"
#include "platform/scene/Scene.h"

void GuildOrderPlay::CreateGuild(const Start& robin, const Start& bens)
{
  constexpr int invitedOnly = 3;
  server.Begin("Robin", robin);
  server.Begin("Ben", bens);
  Caller(server, "Robin").Do("coc.request", {ben.CreateGuild("Ferns")});
  // Robin's request has to come before this, while the new guild still takes whoever asks.
  ben.Do("coc.saveOperate", {1, invitedOnly, 1, 1});
}

int GuildOrderPlay::SecondsLeft()
{
  // bigOrderCd is a moment on the server's clock, not a duration. The cast drops the fraction, so
  // 12.7 seconds left become 12.
  return static_cast<int>(static_cast<double>(Round()["cocBigOrder"]["bigOrderCd"].whole()) - server.time());
}

void GuildOrderPlay::Await(Phase phase)
{
  while (Round()["cocBigOrder"]["bigOrderCdType"] != static_cast<int>(phase)) {
    // The extra second makes up for the dropped fraction: with 12.7 seconds left, 13 pass.
    game.Pass(SecondsLeft() + 1);
    game.Rest(1);
  }
}

void GuildOrderPlay::AwaitOrder()
{
  constexpr int hospital = 82000001;
  // Waiting for Advance first skips an order that is already running, so the wanted one is met at
  // its start.
  do {
    Await(Phase::Advance);
    Await(Phase::BigOrder);
  } while (Round()["cocInfo"]["bigOrderId"] != hospital);
}

int GuildOrderPlay::Submit(int request, int count)
{
  return ben.Status("coc.bigOrderSubmit", {request, count});
}

int GuildOrderPlay::Points(int thing)
{
  return ConfigManager::Find(&Module_item_defConfig::itemDefId, thing)->point;
}

Ref<Object> GuildOrderPlay::Row(size_t place)
{
  std::vector<Ref<Object>> rows;
  for (Object* const row : Scene::Find("UI Root/COCBigOrderUI/Frame/Things/Grid")->children()) {
    if (row->activeInScene()) rows.emplace_back(row);
  }
  return place < rows.size() ? rows[place] : Ref<Object>();
}

Player::Result GuildOrderPlay::HandIn(size_t place, int count)
{
  const std::string picker = "UI Root/SelectItemCountUI/Frame/";
  if (const auto result = Game::Tap(Row(place)->Find("submit/btn_submit")); !result) return result;
  if (const auto result = Game::Sees("SelectItemCountUI"); !result) return result;
  // The window starts at one, so a count of 6 takes five taps.
  for (int i = 1; i < count; i++) {
    if (const auto result = Game::Tap(picker + "Number/Plus"); !result) return result;
  }
  return Game::Tap(picker + "Select");
}

Ref<Object> GuildOrderPlay::TakeButton(size_t place)
{
  const auto rows = Scene::Find("UI Root/COCBigOrderPersonalScoreRewardsUI/Frame/List/View/Grid")->children();
  return rows[place]->Find("button_accept_rewards/btn_accept_rewards");
}

void GuildOrderPlay::CompareOrder()
{
  const Json seen = Round();
  const auto guild = COCHelper::Instance()->myCOCInfo();
  EXPECT_EQ(guild->bigOrderScore(), seen["cocInfo"]["points"].whole());
  EXPECT_EQ(guild->cocExp(), seen["cocInfo"]["exp"].whole());
  EXPECT_EQ(COCHelper::Instance()->myMemberInfo()->bigOrderPoints(),
            seen["cocMemberList"][std::to_string(AppData::USER_ID)]["points"].whole());
  Json missing = Json::List();
  for (const auto& request : guild->bigOrderConditionList())
    missing.list().push_back(
        Json::Object({{std::to_string(request->conditionIndexId()), request->leftCount()}}));
  // The lists are compared as text, so the requests must also be in the same order.
  EXPECT_EQ(missing.ToText(), seen["cocInfo"]["bigOrderList"].text());
}
