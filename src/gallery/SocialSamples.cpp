/*
 * Supplies the windows for friends, mail and gifts with invented people and letters, and with
 * things from the player's depot. People and letters are built from a running number, so their
 * names and ids are the same in every run. `Mail` is the base of several samples, which pick
 * entries from its three lists by position.
 */
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "gallery/Samples.h"
#include "items/goods/DepotProxy.h"
#include "items/town/FriendProxy.h"
#include "items/town/UserDataManager.h"
#include "social/MailProxy.h"

namespace {

// `number % 10` picks from this list, so it must keep at least ten entries.
constexpr const char* names[] = {
    "Cloverdale",  "Fernwick", "Larkspur", "Honeyfield", "Birchwater",
    "Thimble Bay", "三叶谷",   "Dovecote", "Mossy Nook", "Where the wild roses grow"};

std::shared_ptr<Vo::FriendInfo> SomeFriend(int number)
{
  // For example, number 8 gives user 2008, then 5 + 56 % 30 = 31, the name "Mossy Nook", 1 + 8 = 9
  // and 8 % 3 = 2.
  const int userId = 2000 + number;
  return std::make_shared<Vo::FriendInfo>(
      Vo::FriendInfo{userId, 5 + number * 7 % 30, names[number % 10], 1 + number % 12, number % 3});
}

// The greatest number of friends, some fans, and nobody that the player follows. They are set after the
// server's answer, for which the window asks when it opens.
void ShowMany()
{
  const auto people = std::make_shared<Vo::Friends>();
  // The key of each entry is the user id that `SomeFriend` gives it. The fans go on at 50, so
  // nobody is in both lists.
  for (int i = 0; i < 50; i++) people->friendsInfoList[2000 + i] = SomeFriend(i);
  for (int i = 50; i < 58; i++) people->fansInfoList[2000 + i] = SomeFriend(i);
  FriendProxy::Instance()->InitFriendData(people);
  KelEngine::UI::UIModule::Instance()->CallInterface(WindowName::FriendSysUI, "OnTabClick");
}

Args ManyFriends()
{
  // The people come a second later, so this sample is registered with 2 seconds instead of 1.
  Defer::Seconds(1, &ShowMany);
  return {};
}

MailPtr SomeLetter(int number, int sender, const std::string& title, Vo::IntMap things = {})
{
  const auto mail = std::make_shared<Vo::MailUnread>();
  mail->mailId = number;
  mail->senderId = sender;
  mail->icon = 1 + number % 12;
  mail->name = sender > 0 ? names[number % 10] : "June";
  mail->title = title;
  mail->content =
      "The rain has stopped and the post cart runs again. I packed something for your beds. Don't let the "
      "cat sit "
      "on it!";
  mail->annexList = std::move(things);
  // A higher number means an older letter: number 1 is 40000 seconds old, about 11 hours, and
  // number 8 is 320000, almost four days.
  mail->createTime = ServerTime::Now() - number * 40000;
  return mail;
}

Args Mail(bool hasRead)
{
  MailProxy* const box = MailProxy::Instance();
  const Vo::IntMap things{{"720140010003", 5}, {"721111000001", 200}, {"721010000001", 3}};
  box->AddMail(SomeLetter(1, 0, "A parcel for the new week", things), !hasRead);
  box->AddMail(SomeLetter(2, 2001, "Your daisies!"), !hasRead);
  for (int i = 3; i < 9; i++) box->AddMail(SomeLetter(i, 2000 + i, "Come and see the rabbits"), !hasRead);
  const auto& unread = box->unReadList();
  const auto& read = box->ReadList();
  Args friends;
  for (int i = 0; i < 9; i++) friends.push_back(SomeFriend(i));
  // The order is unread, read, friends. `WriteTo` takes a friend from place 2, and the sample of
  // `MailReadPanel` takes a letter from place 0.
  return {Args(unread.begin(), unread.end()), Args(read.begin(), read.end()), friends};
}

Args WriteTo()
{
  Args lists = Mail(false);
  // The fourth argument is friend number 1, user 2001.
  lists.push_back(lists[2].As<Args>()[1]);
  return lists;
}

Args GiftChoice()
{
  const auto depot = DepotProxy::Instance()->GetDepotByDepotType(DepotInfo::FLOWER_DEPOT);
  Args gifts;
  for (const auto& item : depot->containItemsByLevel(UserDataManager::Instance()->UserLevel())) {
    // Things with a count of zero are left out, so this list can be empty.
    if (item->itemCount() > 0) gifts.push_back(item);
  }
  return {DepotInfo::FLOWER_DEPOT, gifts};
}

REGISTER Samples{{WindowName::FriendSysUI, ManyFriends, "", 2},
                 {WindowName::MailPanel,
                  [] {
                    MailProxy::Instance()->bInitServerUnRead = true;
                    return Args{Args(), Args(), Args()};
                  },
                  "empty"},
                 {WindowName::MailPanel, [] { return Mail(false); }},
                 {WindowName::MailPanel, WriteTo, "write"},
                 {WindowName::MailReadPanel, [] { return Args{Mail(false)[0].As<Args>()[0]}; }},
                 {WindowName::LikePutGiftPanel,
                  [] {
                    return Args{40010003, 4, 21, true};
                  }},
                 {WindowName::LikePutGiftPanel,
                  [] {
                    return Args{0, 0, 0, true};
                  },
                  "empty"},
                 {WindowName::LikeSelectGiftPanel, GiftChoice}};

}  // namespace
