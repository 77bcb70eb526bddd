#include "server/social/Letters.h"

#include <algorithm>

#include "platform/base/Format.h"
#include "platform/base/Text.h"
#include "server/net/Refused.h"

REFLECT_RECORD(Letter, title, text, words, things, sender)

namespace {

constexpr int juneFace = 11;
constexpr size_t mostRead = 100;  // older ones are deleted

struct KeptLetter {
  std::shared_ptr<Letter> letter;
  int time = 0;
  bool isTold = false;  // the game has fetched it since the player logged in
  REFLECTED_RECORD
};
REFLECT_RECORD(KeptLetter, letter, time, isTold)

// The keys are the numbers of the letters. New letters are at the end of `unread`, and letters that were read
// last are at the end of `read`.
struct LetterBox {
  Vo::MapOf<KeptLetter> unread, read;
  REFLECTED_RECORD
};
REFLECT_RECORD(LetterBox, unread, read)

LetterBox& Of(World& world, int userId)
{
  return world.Shared<LetterBox>(std::to_string(userId));
}

std::shared_ptr<Vo::MailUnread> Write(World& world, Town& reader, const std::string& number,
                                      const KeptLetter& kept)
{
  const Letter& letter = *kept.letter;
  const std::string language = world.LanguageOf(reader.userId());
  const bool isByPlayer = Store::IsPlayer(letter.sender);
  const auto words = [&](const std::string& text) {
    if (isByPlayer) return text;
    Args arguments;
    for (const std::string& word : letter.words) arguments.push_back(world.data.Words(language, word));
    return Format(world.data.Words(language, text), arguments);
  };
  const auto mail = std::make_shared<Vo::MailUnread>();
  mail->mailId = Text::ToNumber<int>(number).value_or(0);
  mail->userId = reader.userId();
  mail->senderId = letter.sender;
  mail->title = words(letter.title);
  mail->content = words(letter.text);
  mail->annexList = letter.things;
  mail->createTime = kept.time;
  mail->icon = juneFace;
  mail->name = world.data.Words(language, "n_june");
  if (letter.sender > 0) {
    const Vo::FriendInfo card = world.CardFor(reader.userId(), letter.sender);
    mail->icon = card.headImgId;
    mail->name = card.townName;
  }
  return mail;
}

Letters::Page PageOf(World& world, Town& reader, const Vo::MapOf<KeptLetter>& letters, int from, size_t count,
                     bool isBackwards)
{
  std::vector<std::string> numbers;
  for (const auto& [number, kept] : letters) numbers.push_back(number);
  if (isBackwards) std::ranges::reverse(numbers);
  const size_t first = std::min(static_cast<size_t>(std::max(from, 0)), numbers.size());
  Letters::Page page;
  for (size_t i = first; i < std::min(first + count, numbers.size()); i++) {
    KeptLetter& kept = *letters.at(numbers[i]);
    kept.isTold = true;
    page[numbers[i]] = Write(world, reader, numbers[i], kept);
  }
  return page;
}

}  // namespace

void Letters::Send(World& world, int userId, const Letter& letter)
{
  const auto kept = std::make_shared<KeptLetter>();
  kept->letter = std::make_shared<Letter>(letter);
  kept->time = world.now();
  Of(world, userId).unread[std::to_string(world.NewNumber())] = kept;
}

Letters::Page Letters::Unread(World& world, Town& reader, int from, size_t count)
{
  return PageOf(world, reader, Of(world, reader.userId()).unread, from, count, false);
}

Letters::Page Letters::Read(World& world, Town& reader, int from, size_t count)
{
  return PageOf(world, reader, Of(world, reader.userId()).read, from, count, true);
}

bool Letters::HasNews(World& world, int userId)
{
  return std::ranges::any_of(Of(world, userId).unread,
                             [](const auto& entry) { return !entry.second->isTold; });
}

void Letters::Forget(World& world, int userId)
{
  for (const auto& [number, kept] : Of(world, userId).unread) kept->isTold = false;
}

Vo::IntMap Letters::Open(World& world, int userId, int number)
{
  LetterBox& box = Of(world, userId);
  const std::string key = std::to_string(number);
  const auto* found = box.unread.Get(key);
  if (!found) throw Refused{};
  const auto kept = *found;
  box.unread.erase(key);
  box.read[key] = kept;
  if (box.read.size() > mostRead) box.read.erase(std::string(box.read.begin()->first));
  return kept->letter->things;
}

void Letters::ThrowAway(World& world, int userId, const std::vector<int>& numbers)
{
  for (const int number : numbers) Of(world, userId).read.erase(std::to_string(number));
}

bool Letters::HasBox(World& world, int userId)
{
  return world.FindShared<LetterBox>(std::to_string(userId)) != nullptr;
}
