#include "guild/board/MsgBoardProxy.h"

#include <algorithm>
#include <tuple>

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/news/Messenger.h"
#include "platform/base/Text.h"
#include "ui/parts/GameMainUIEvent.h"

namespace {

std::string WithoutQuotes(const std::string& content)
{
  const std::u32string characters = Text::Characters(content);
  return characters.size() < 3 ? "" : Text::FromCharacters(characters.substr(1, characters.size() - 2));
}

}  // namespace

void MsgBoardProxy::AddChatDict(const Vo::MapOf<Vo::ChatCoc>& chatDict)
{
  for (const auto& [key, chat] : chatDict) {
    if (!chat) continue;
    chat->content = WithoutQuotes(chat->content);
    AddChat(chat->chatId, chat);
  }
}

void MsgBoardProxy::AddChat(int charId, const Message& chat)
{
  if (!chat) return;
  m_chatCocDic[charId] = chat;
  NeedUpdateChat = true;
}

void MsgBoardProxy::ClearChatCocDic()
{
  m_chatCocDic.clear();
  NeedUpdateChat = true;
}

void MsgBoardProxy::SetHasUnread(bool hasUnread)
{
  if (std::exchange(hasUnread_, hasUnread) != hasUnread)
    Messenger::Broadcast(GameMainUIEvent::RefreshBtnsVisible);
}

const std::vector<MsgBoardProxy::Message>& MsgBoardProxy::chatCocList()
{
  if (!std::exchange(NeedUpdateChat, false)) return m_chatCocList;
  m_chatCocList.clear();
  for (const auto& [id, chat] : m_chatCocDic) m_chatCocList.push_back(chat);
  std::ranges::sort(m_chatCocList, std::greater(),
                    [](const Message& chat) { return std::tuple(chat->createTime, chat->chatId); });
  const auto* rules = ConfigManager::Find<Vd_gameConfig>();
  const size_t most = static_cast<size_t>(rules ? std::max(rules->messageCoc, 0) : 0);
  while (m_chatCocList.size() > most) {
    m_chatCocDic.erase(m_chatCocList.back()->chatId);
    m_chatCocList.pop_back();
  }
  return m_chatCocList;
}
