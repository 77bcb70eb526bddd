/*
 * Builds short display texts and reads numbers out of strings from tables and replies. The
 * functions keep no state, and input that doesn't fit gives a fallback such as "", -1 or the text
 * as it came, so callers must tell these from real results. `GetFormatConditionText` is the
 * longest path: it checks for places to fill, reads kind and id from the condition, and looks up a
 * name for them.
 */
#include "items/town/TextUtility.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/basics/Debug.h"
#include "core/grid/CommonItemID.h"
#include "core/grid/StringX.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/ID.h"
#include "platform/base/Clock.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"

namespace {

// The name of what a condition counts: of a story or of an item. "" when it has no name.
std::string NameOfCounted(int kind, int id)
{
  constexpr int playedGames = 16, finishedStories = 26;
  if (kind == playedGames) return "";
  if (kind != finishedStories) return ID::ItemName(id);
  const auto* story = ConfigManager::Find(&Vd_storyConfig::storyId, id);
  return story ? TextOf(story->title) : "";
}

// One part of a text with a "_" in its middle. -1 for any other text.
int PartOf(const std::string& queueId, size_t part)
{
  const auto parts = Text::Split(queueId, "_");
  // "12_3" gives 12 for part 0 and 3 for part 1, while "12" and "1_2_3" give -1.
  return parts.size() == 2 ? Text::ToNumber<int>(parts[part]).value_or(-1) : -1;
}

}  // namespace

std::string TextUtility::GetFormatConditionText(const std::string& inputString,
                                                const Vd_task_conditionConfig* conditionCfg)
{
  constexpr int anyOfTheValues = 99999999;
  constexpr size_t afterKind = 10;
  // A null condition counts as no places, so the next line returns before `conditionCfg` is
  // dereferenced.
  const int places = conditionCfg ? GetStringParamNum(inputString) : 0;
  if (places == 0) return inputString;
  const int count = conditionCfg->count;
  const bool hasName = inputString.find("{1}") != std::string::npos;
  // A text without "{1}" needs only the count, so `content` isn't read at all.
  if (!hasName) return Format(inputString, {count});

  const std::string& content = conditionCfg->content;
  // The kind is what stands before the last ten characters: in a content of 12 characters, the
  // first two. With fewer than ten, the unsigned subtraction below would wrap round.
  if (content.size() < afterKind) return inputString;
  const auto kind = Text::ToNumber<int>(content.substr(0, content.size() - afterKind));
  if (!kind) return "";
  int id = EntityBehaviourUtil::ItemDefId(content);
  // This id stands for a whole list of values, so the first of them lends its name.
  if (id == anyOfTheValues && !conditionCfg->values.empty()) id = conditionCfg->values.front();
  return Format(inputString, {count, NameOfCounted(*kind, id)});
}

std::string TextUtility::GetConditionText(const std::string& itemId, int num)
{
  return ID::ItemName(Text::ToNumber<int>(itemId).value_or(0)) + " x" + std::to_string(num);
}

int TextUtility::GetStringParamNum(std::string_view inputString)
{
  // Counts opening braces, not different places: "{0} of {0}" gives 2.
  return static_cast<int>(std::count(inputString.begin(), inputString.end(), '{'));
}

std::string TextUtility::ClipStringStartAndEnd(const std::string& inputString)
{
  // Cutting whole characters instead of bytes keeps a first or last character of several bytes
  // from being split.
  const std::u32string characters = Text::Characters(inputString);
  return characters.size() < 3 ? "" : Text::FromCharacters(characters.substr(1, characters.size() - 2));
}

std::vector<int> TextUtility::StringList2IntList(const std::vector<std::string>& strList)
{
  std::vector<int> numbers;
  for (const std::string& text : strList) {
    // Texts that aren't numbers are left out, so the result can be shorter than the list and
    // positions may not match.
    if (const auto number = Text::ToNumber<int>(text)) numbers.push_back(*number);
  }
  return numbers;
}

std::string TextUtility::GetNumberString(int value)
{
  // The division drops the rest: 129999 becomes "12W" and 99999 becomes "99K". Numbers below
  // 10000, negative ones too, are written in full.
  if (value >= 100'000) return std::to_string(value / 10'000) + "W";
  if (value >= 10'000) return std::to_string(value / 1'000) + "K";
  return std::to_string(value);
}

std::string TextUtility::GetCurrentNotEnoughText(int type)
{
  switch (type) {
    case CommonItemID::Gem:
      return TextOf("common_hint_txt3");
    case CommonItemID::Token:
      return TextOf("common_hint_txt2");
    case CommonItemID::CocMoney:
      return TextOf("guild_point_not");
    case CommonItemID::CollectionCoin:
      return TextOf("common_hint_txt4");
    default:
      return "";
  }
}

std::string TextUtility::ToAlphabet(int value)
{
  std::string letters;
  // There is no letter for zero, hence the -1 at each step. For 28, `left` is 27 and gives B, then
  // 27 / 26 - 1 = 0 gives A, then -1 ends the loop: "AB". Values below 1 give "".
  for (int left = value - 1; left >= 0; left = left / 26 - 1) {
    letters.insert(letters.begin(), static_cast<char>('A' + left % 26));
  }
  return letters;
}

int TextUtility::ToFlowerMakeDecoId(const std::string& queueId)
{
  return PartOf(queueId, 0);
}

int TextUtility::ToFlowerMakeIndex(const std::string& queueId)
{
  return PartOf(queueId, 1);
}

int TextUtility::GetProfileInfo(const Vo::MapOf<Vo::ModuleProfileInfo>& dic, const std::string& key)
{
  const auto* entry = dic.Get(key);
  if (!entry || !*entry) return -1;
  const std::string text = StringX::WipeQuotationMark((*entry)->info);
  // An entry with an empty text counts as 0, but a text that isn't a number gives -1, like a
  // missing entry.
  return text.empty() ? 0 : Text::ToNumber<int>(text).value_or(-1);
}

void TextUtility::DebugColor(const std::string& str)
{
  Debug::Log("<color=#FF0000>" + str + "</color>   " + Clock::Now().ToText("HH:mm:ss:fff"));
}
