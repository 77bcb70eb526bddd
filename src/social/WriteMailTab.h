#pragma once

#include <memory>
#include <string>

#include "net/records/people.h"
#include "platform/widgets/InputField.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContent.h"

// The page for writing a letter, beside the list of friends who can get it.
class WriteMailTab : public Component {
  REFLECTED
 public:
  Ref<DataWrapContent> WrapScrollViewParent;  // the friends
  Ref<Object> sendBtn, hintTxt, sheet;
  Ref<Label> nameTxt;
  Ref<Sprite> head;
  Ref<InputField> titleInput, contentInput;

  void InitUI(const Args& fdatas, bool fromTop = true);
  void UpdateSelect(const std::shared_ptr<Vo::FriendInfo>& select);
  // Empties the fields, unless the player has changed them since the letter was sent.
  void RemoveSent(const std::string& title, const std::string& content);

 protected:
  void Awake() override;

 private:
  void Choose(const std::shared_ptr<Vo::FriendInfo>& select);
  void OnInputChange();
  void UpdateSendButton();
  void SendOutClick();
  void ClearCache();

  std::shared_ptr<Vo::FriendInfo> mselect;
  int writer_ = 0;  // the player who opened the page last
};
