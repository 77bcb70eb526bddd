#pragma once

#include "events/party/PartyProxy.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "ui/parts/CustomButton.h"

// The button on a free seat at the player's fair. It brings a guest at once and costs gems.
class partyGemSkip : public Component {
  REFLECTED
 public:
  Ref<Label> gemnum;
  Ref<CustomButton> gembtn;
  Ref<EventListener> gembtnevent;

 protected:
  void Awake() override;
  void OnEnable() override;

 private:
  void BtnGemSkipAddFriend(Object* go);
  void skipPartyFriendCallback(const std::shared_ptr<PartyProxy::Parties>& parties);
  static void skipPartyFriendFail(int code, const std::string& message);
};
