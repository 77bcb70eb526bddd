#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/time/Timer.h"
#include "engine/windows/UIBasePanel.h"
#include "guild/board/MsgBoardMessageView.h"
#include "guild/board/MsgBoardTip.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/InputField.h"

// The message board of the player's guild. It slides in from the left side, and asks for new messages as long
// as it is open.
class MsgBoardPanel : public UIBasePanel {
  REFLECTED
 public:
  MEMBER_ENUM(MessageViewState, Coceral, Global)  // the lists; only the guild's list exists

  Ref<MsgBoardMessageView> CoceralMessageView, GlobalMessageView;
  Ref<MsgBoardTip> TipView;
  Ref<InputField> MessageInput;
  Ref<Sprite> CocIcon, CocCountry;
  Ref<Label> CocName;
  Ref<ValueTween> openTweenPos;

  void OnOpen(const Args& args) override;
  void BeforeClose(const Delegate<void()>& doCloseAction) override;
  void ShowMessageView(MessageViewState state);
  void RefreshMessageView(MessageViewState state);
  void OnShowMessageTip(Object* go) { ShowTipView(go); }
  void HideTipView(const Args& args = {});
  void GiveBack(const Args& args);  // gets a message that the server has refused

 protected:
  void Start() override;

 private:
  static constexpr float pollSeconds = 5;

  void ShowGuild();
  void OnSlidOut();
  void onTimer(Timer* sender);
  void OnSendCocChat();
  void OnClickCoceralView();
  Ref<MsgBoardMessageView> GetMessageView(MessageViewState state) const;
  void SetMessageViewActive(MessageViewState state);
  void RefreshMessageViewInt(const Args& args);
  void ShowTipView(Object* go);
  void OnVisit();
  void OnSendMail();
  void ShowRefused();

  std::shared_ptr<Timer> getMsgTimer;
  int mSelectId = -1;                 // the writer whose tip is open
  std::int64_t messageSendTicks = 0;  // when the player last sent a message; 0 before the first one
  std::vector<std::string> refused_;  // messages that wait until the field is empty
  bool closeDirectly = false;         // the next time it closes without sliding out
  bool bIsCloseing = false;           // it is sliding out
  Delegate<void()> whenSlidOut_;
};
