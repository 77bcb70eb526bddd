#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/basics/Singleton.h"
#include "net/records/guild.h"

// The newest messages that the members of the player's guild have written to each other.
class MsgBoardProxy : public SingletonProvider<MsgBoardProxy> {
 public:
  using Message = std::shared_ptr<Vo::ChatCoc>;

  // The texts come with quotes around them, which are removed.
  void AddChatDict(const Vo::MapOf<Vo::ChatCoc>& chatDict);
  void AddChat(int charId, const Message& chat);
  void ClearChatCocDic();

  const std::vector<Message>& chatCocList();  // the newest message first

  // Whether the server has messages that the player hasn't seen. The main screen shows a red dot then.
  bool hasUnread() const { return hasUnread_; }
  void SetHasUnread(bool hasUnread);

  bool NeedUpdateChat = false;  // messages were added or removed since the list was last made

 private:
  std::map<int, Message> m_chatCocDic;  // by `chatId`
  std::vector<Message> m_chatCocList;
  bool hasUnread_ = false;
};
