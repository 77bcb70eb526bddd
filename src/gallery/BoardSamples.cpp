#include "core/Defer.h"
#include "core/ServerTime.h"
#include "engine/UIModule.h"
#include "engine/WindowName.h"
#include "gallery/Samples.h"
#include "guild/COCHelper.h"
#include "guild/COCInfo.h"
#include "guild/COCNetHelper.h"
#include "guild/MsgBoardProxy.h"
#include "net/AppData.h"

namespace {

constexpr int earlyBirds = 10001;  // a guild of neighbours that takes everybody

// Shows that guild as "Tulip Friends" with these members.
void Join()
{
  Vo::Coc coc;
  coc.cocId = earlyBirds;
  coc.name = "Tulip Friends";
  coc.logoId = 1;
  coc.countryId = 4;
  coc.memberCount = 4;
  COCInfo::List<Vo::CocMember> members;
  for (const auto& [id, level] : {std::pair{1004, 31}, {1007, 19}, {1003, 24}, {1005, 12}}) {
    members.push_back(std::make_shared<Vo::CocMember>());
    members.back()->userId = id;
    members.back()->level = level;
  }
  COCHelper::Instance()->JoinCOC(COCInfo::Of(std::make_shared<Vo::Coc>(coc), members));
}

// Messages of all kinds. They are shown when the server has told the real guild.
void ShowMessages()
{
  constexpr int minute = 60, hour = 3600;
  struct Sample {
    int writer, icon;
    const char *name, *text;
    int age;
  };
  const Sample samples[] = {
      {1004, 7, "Sunny Hollow", "Has anybody seen my blue watering can?", 26 * hour},
      {1005, 3, "Birchwater",
       "我把所有的花都浇了一遍，连邻居家门口那盆快要干掉的小雏菊也没有忘记，明天早上我们一起去看看它们长得怎"
       "么样，好不好？",
       3 * hour},
      {1004, 2, "Marigold Hill", "Ten letters today. Who is in?", 2 * hour + 5 * minute},
      {1007, 5, "Honeyfield", "Me! And I have honey to spare, ask at the gift house.", hour},
      {0, 11, "June", "Pebblebrook is new in the guild.", 48 * minute},
      {1003, 4, "Fernwick", "My tulips are thirsty...", 12 * minute},
      {AppData::USER_ID, 9, "Bloomfield", "On my way with the can!", 3 * minute + 10}};
  Join();
  MsgBoardProxy::Instance()->ClearChatCocDic();
  for (int i = 0; i < static_cast<int>(std::size(samples)); i++) {
    const Sample& sample = samples[i];
    const auto chat = std::make_shared<Vo::ChatCoc>();
    chat->chatId = 1000 + i;
    chat->senderId = sample.writer;
    chat->icon = sample.icon;
    chat->name = sample.name;
    chat->content = sample.text;
    chat->createTime = ServerTime::Now() - sample.age;
    MsgBoardProxy::Instance()->AddChat(chat->chatId, chat);
  }
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::MsgBoardPanel)->Open();
}

// The first answer of a new server can take a while.
Args Messages()
{
  COCNetHelper::Instance()->SendRequest(earlyBirds,
                                        [](COCNetStatus, int) { Defer::Seconds(1, &ShowMessages); });
  return {};
}

const Samples board{{WindowName::MsgBoardPanel, Messages, "", 3}};

}  // namespace
