// Friends from the social network. Whoever asks for them is told in any case, at worst with those known
// before.

#include "accounts/DIDAZIziz.h"
#include "accounts/FriendGetFBFriendsInfoReq.h"
#include "config/VadiriZuz.h"
#include "core/time/Defer.h"
#include "engine/messages/Tell.h"
#include "items/town/FriendProxy.h"
#include "platform/base/Json.h"
#include "platform/base/Text.h"
#include "sdk/SocialNetwork.h"

namespace {

FBFriendData ReadPerson(const Json& person)
{
  // What is missing or isn't text becomes an empty string, so an incomplete person can still be
  // read.
  const auto text = [](const Json& member) { return member.isText() ? member.text() : ""; };
  return {text(person["id"]), text(person["name"]), text(person["picture"]["data"]["url"])};
}

}  // namespace

void DIDAZIziz::FB_UpdateFriendList(const FBFriendListCallBack& checkCB)
{
  // The callback joins the list before anything is decided, because each way out ends in
  // `TellFriendList`, which calls those in the list.
  fbFriendListCB.push_back(checkCB);
  if (!isFbLogin()) {
    ClearFBFriendList();
    return TellFriendList();
  }
  if (fbFriendListCB.size() > 1) return;  // the network is asked already
  constexpr float patience = 5;
  // The number ties the timer to its own question. If question 1 is answered after 2 seconds and
  // question 2 starts after 3, the timer of question 1 sees the number 2 and leaves the new one
  // alone.
  Defer::Seconds(patience, [this, mine = ++friendQuestion_] {
    if (mine == friendQuestion_) TellFriendList();
  });
  SocialNetwork::Query("/me?fields=id,name,picture", {this, &DIDAZIziz::onFacebookGetSelfInfo});
}

void DIDAZIziz::onFacebookGetSelfInfo(const std::string& error, const std::string& text)
{
  const auto person = Json::Parse(text);
  if (!error.empty() || !person) return TellFriendList();
  const FBFriendData own = ReadPerson(*person);
  const auto self = std::make_shared<FriendGetUserSocialInfoAck>();
  self->_facebookId = own.id;
  self->facebookName = own.name;
  self->facebookHeadImgUrl = own.headUrl;
  FriendProxy::Instance()->FBSelfInfo = self;
  // The friends are asked for only after `FBSelfInfo` is set, because the next step sends the
  // player's own id along and gives up without it.
  SocialNetwork::Query("/me/friends?fields=id,name,picture", {this, &DIDAZIziz::onFacebookApiCB});
}

void DIDAZIziz::onFacebookApiCB(const std::string& error, const std::string& text)
{
  const auto answer = Json::Parse(text);
  const auto self = FriendProxy::Instance()->FBSelfInfo;
  if (!error.empty() || !answer || !(*answer)["data"].isList() || !self) return TellFriendList();
  // Everyone has been told already, for example by the timer, so a late answer must not replace
  // the known friends.
  if (fbFriendListCB.empty()) return;
  fbFriendList.clear();
  FriendProxy::Instance()->updateFBFriendsUserIds({});
  std::vector<std::string> ids;
  for (const Json& person : (*answer)["data"].list()) {
    const FBFriendData known = ReadPerson(person);
    fbFriendList[known.id] = known;
    ids.push_back(known.id);
  }
  // The player's own id is asked for too, so that `TakeFriends` can fill in the player's own data
  // from the same answer.
  ids.push_back(self->facebookId());
  std::make_shared<FriendGetFBFriendsInfoReq>(ids)->Do({this, &DIDAZIziz::TakeFriends},
                                                       [this](int, const std::string& message) {
                                                         Tell::Message("fail {0}", {message});
                                                         TellFriendList();
                                                       });
}

void DIDAZIziz::TakeFriends(const Value& people)
{
  const auto players = people.As<std::shared_ptr<FriendProxy::SocialPeople>>();
  FriendProxy* const known = FriendProxy::Instance();
  std::vector<int> userIds;
  // Without a list of players the loop runs over an empty one, and the user ids below become
  // empty.
  for (const auto& [key, player] : players ? *players : FriendProxy::SocialPeople()) {
    if (!player) continue;
    const auto& self = known->FBSelfInfo;
    if (self && player->facebookId() == self->facebookId()) {
      // This copies only the `Vo::FriendInfo` part, so the further fields follow one by one.
      static_cast<Vo::FriendInfo&>(*self) = *player;
      self->townName = Text::Trim(player->townName, "\"");
      self->plantCnt = player->plantCnt;
      self->golds = player->golds;
      self->diamonds = player->diamonds;
      // The player must not appear among the ids of the friends.
      continue;
    }
    userIds.push_back(player->userId);
    // Names and pictures come from the social network's answer, which `onFacebookApiCB` kept by
    // Facebook id. A player who isn't in it stays as the server sent him.
    if (const FBFriendData* const person = fbFriendList.Get(player->facebookId())) {
      player->facebookName = person->name;
      player->facebookHeadImgUrl = person->headUrl;
    }
  }
  known->updateFBFriendsUserIds(userIds);
  if (players) known->updateFBFriendData(*players);
  TellFriendList();
}

void DIDAZIziz::TellFriendList()
{
  // The list is emptied before the first call. A callback that asks for friends again then joins a
  // new list and doesn't disturb this loop.
  for (const auto& told : std::exchange(fbFriendListCB, {})) told();
}

void DIDAZIziz::ClearFBFriendList()
{
  FriendProxy* const known = FriendProxy::Instance();
  known->updateFBFriendsUserIds({});
  known->FBSelfInfo = nullptr;
  known->updateFBFriendData({});
}

void DIDAZIziz::FB_InviteFriends()
{
  const std::string link = VadiriZuz::ParameterizeString("FacebookAppLinkUrl"),
                    picture = VadiriZuz::ParameterizeString("FacebookPreviewImageUrl");
  const bool canInvite = CheckSDK() && SocialNetwork::isInitialized() && isFbLogin();
  // If either setting is empty or the player isn't logged in with Facebook, nothing happens and no
  // message appears.
  if (canInvite && !link.empty() && !picture.empty()) SocialNetwork::Invite(link, picture);
}
