/*
 * Stores letters and turns them into mail in the reader's language. A new letter becomes a shared
 * record of its own, keyed by player and number; opening it hands out its things and moves it into
 * the player's box, which holds the letters already read and a mark for news. The text is put
 * together anew at each fetch, so the records of the game's letters keep ids, not translated
 * words. Apart from HasBox, access to a box goes through BoxOf, which first moves unread letters
 * from their older place into records.
 */
#include "server/social/Letters.h"

#include <algorithm>
#include <span>
#include <utility>

#include "platform/base/Format.h"
#include "server/guild/Guilds.h"
#include "server/items/Amounts.h"
#include "server/net/Refused.h"

REFLECT_RECORD(Letter, title, text, town, guild, words, things, sender)

namespace {

constexpr int juneFace = 11;
constexpr size_t mostRead = 100;  // older ones are deleted

// Each unread letter is a record of its own, so that a new one costs the same however many there are.
struct KeptLetter {
  std::shared_ptr<Letter> letter = std::make_shared<Letter>();  // never none, even if it was damaged
  int time = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(KeptLetter, letter, time)

// The keys are the numbers of the letters.
struct LetterBox {
  Vo::MapOf<KeptLetter> read;    // the letter that was read last is at the end
  Vo::MapOf<KeptLetter> unread;  // older servers have saved them here
  bool hasNews = false;          // there are unread letters that the game hasn't fetched yet
  REFLECTED_RECORD
};
REFLECT_RECORD(LetterBox, read, unread, hasNews)

std::string KeyOf(int userId, const std::string& number)
{
  // KeyOf(7, "12") gives 7-12, and an empty number gives the beginning 7-, which the keys of
  // player 71 don't have.
  return std::to_string(userId) + "-" + number;
}

LetterBox& BoxOf(World& world, int userId)
{
  auto& box = world.Shared<LetterBox>(std::to_string(userId));
  // The exchange empties the old list at once, so each letter is moved a single time.
  for (const auto& [number, letter] : std::exchange(box.unread, {})) {
    world.Shared<KeptLetter>(KeyOf(userId, number)) = *letter;
    box.hasNews = true;
  }
  return box;
}

// The numbers of the player's unread letters, the oldest first.
std::vector<int> UnreadNumbers(World& world, int userId)
{
  const std::string begin = KeyOf(userId, "");
  std::vector<int> numbers;
  for (const std::string& key : world.SharedKeys<KeptLetter>(begin))
    numbers.push_back(std::stoi(key.substr(begin.size())));
  // Sorted as numbers, because as text 10 would come before 9.
  std::ranges::sort(numbers);
  return numbers;
}

std::shared_ptr<Vo::MailUnread> Write(World& world, const Town& reader, int number, const KeptLetter& kept)
{
  const Letter& letter = *kept.letter;
  const std::string language = world.LanguageOf(reader.userId());
  const bool isByPlayer = Store::IsPlayer(letter.sender);
  const auto words = [&](const std::string& text) {
    // What a player typed stays as it is, even if it contains {0} or equals the id of a text.
    if (isByPlayer) return text;
    Args arguments;
    // The order decides the places: with a town and one word, the town is {0} and the word is {1}.
    if (letter.town) arguments.push_back(world.CardFor(reader.userId(), letter.town).townName);
    if (!letter.guild.empty()) arguments.push_back(Guilds(world).NameFor(reader.userId(), letter.guild));
    for (const std::string& word : letter.words) arguments.push_back(world.data.Words(language, word));
    return Format(world.data.Words(language, text), arguments);
  };
  const auto mail = std::make_shared<Vo::MailUnread>();
  mail->mailId = number;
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

// The part of a list that begins after `from` entries.
template <class T>
std::span<const T> PageOf(const std::vector<T>& list, int from, size_t count)
{
  // A negative `from` counts as 0, and one past the end gives an empty page. With 70 letters, from
  // 60 and count 30, the last 10 remain.
  const std::span rest = std::span(list).subspan(std::min<size_t>(std::max(from, 0), list.size()));
  return rest.first(std::min(count, rest.size()));
}

}  // namespace

void Letters::Send(World& world, int userId, const Letter& letter)
{
  const std::string number = std::to_string(world.NewNumber());
  world.Shared<KeptLetter>(KeyOf(userId, number)) = {std::make_shared<Letter>(letter), world.now()};
  BoxOf(world, userId).hasNews = true;
}

void Letters::SendThanks(World& world, int userId, int town)
{
  Send(world, userId,
       {.title = "letter_thanks_title",
        .text = "letter_thanks",
        .town = town,
        .things = Amounts::Of(world.data.constants().helpRewards)});
}

Letters::Page Letters::Unread(World& world, const Town& reader, int from, size_t count)
{
  // Must come before UnreadNumbers, which sees only letters with their own records.
  LetterBox& box = BoxOf(world, reader.userId());
  const std::vector<int> numbers = UnreadNumbers(world, reader.userId());
  Page page;
  for (const int number : PageOf(numbers, from, count)) {
    const std::string key = std::to_string(number);
    const auto* kept = world.FindShared<KeptLetter>(KeyOf(reader.userId(), key));
    if (kept) page[key] = Write(world, reader, number, *kept);
  }
  // With 35 unread letters, the page from 0 ends at the 30th and the mark stays; the page from 30
  // has the newest, and the mark goes.
  box.hasNews = !numbers.empty() && !page.contains(numbers.back());
  return page;
}

Letters::Page Letters::Read(World& world, const Town& reader, int from, size_t count)
{
  const LetterBox& box = BoxOf(world, reader.userId());
  std::vector<std::string> numbers;
  for (const auto& [number, kept] : box.read) numbers.push_back(number);
  std::ranges::reverse(numbers);
  Page page;
  for (const std::string& number : PageOf(numbers, from, count))
    page[number] = Write(world, reader, std::stoi(number), *box.read.at(number));
  return page;
}

bool Letters::HasNews(World& world, int userId)
{
  return BoxOf(world, userId).hasNews;
}

Vo::IntMap Letters::Open(World& world, int userId, int number)
{
  LetterBox& box = BoxOf(world, userId);
  const std::string key = std::to_string(number);
  const auto* found = world.FindShared<KeptLetter>(KeyOf(userId, key));
  if (!found) throw Refused{};
  // Copied first, because `found` points to the record that is removed next.
  const auto kept = std::make_shared<KeptLetter>(*found);
  world.RemoveShared<KeptLetter>(KeyOf(userId, key));
  box.read[key] = kept;
  // The first entry is the one read longest ago. Its key is copied, as a reference would point
  // into the entry being erased.
  if (box.read.size() > mostRead) box.read.erase(std::string(box.read.begin()->first));
  return kept->letter->things;
}

void Letters::ThrowAway(World& world, int userId, const std::vector<int>& numbers)
{
  // Touches only read letters, so an unread one keeps its things.
  for (const int number : numbers) BoxOf(world, userId).read.erase(number);
}

bool Letters::HasBox(World& world, int userId)
{
  // Looks without BoxOf, which would make the box and so change the answer.
  return world.FindShared<LetterBox>(std::to_string(userId)) != nullptr;
}
