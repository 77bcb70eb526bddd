#include "core/time/ServerTime.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "guild/board/MsgBoardProxy.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfo.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "net/records/profile.h"

namespace {

// Puts the player into the guild "Tulip Friends" with these members. The server doesn't know it. So the data
// comes as at a login: when a player joins a guild, the town asks the server about it.
void Join()
{
  constexpr int anyId = 7;
  GameInitAck ack;
  ack.profileInfoList[ProfileEntry::guild] = std::make_shared<Vo::ModuleProfileInfo>();
  ack.profileInfoList[ProfileEntry::guild]->info = std::to_string(anyId);
  COCHelper::Instance()->Init(ack);
  Vo::Coc coc;
  coc.cocId = anyId;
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

// Messages of all kinds.
void ShowMessages()
{
  constexpr int minute = 60;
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
      {0, 0, "June", "Pebblebrook is new in the guild.", 48 * minute},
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

// Waits until the server has answered the town's own questions about the guild. Otherwise these answers would
// close the window.
Args Messages()
{
  const auto answered = [](const std::shared_ptr<COCInfo>&) { ShowMessages(); };
  COCHelper::Instance()->GetMyCOCInfo(answered, true, true, true);
  Join();  // so that the window doesn't ask too
  return {};
}

REGISTER Samples{{WindowName::MsgBoardPanel, Messages, "", 3}};

}  // namespace
