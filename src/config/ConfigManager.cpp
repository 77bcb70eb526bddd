/*
 * Holds the game's tables and the texts of each loaded language. StartLoad reads the tables first,
 * since the language is itself looked up in one of them, and then loads the texts. LoadLanguage
 * fills languageDict for the current language and hands some of its texts to the time format and
 * the line breaker. Lookups give an empty result or the id itself when something isn't there.
 */
#include "config/ConfigManager.h"

#include "config/PackedText.h"
#include "config/SettingProxy.h"
#include "config/data/ConfigManagerAdditional.h"
#include "config/data/TableReader.h"
#include "config/data/texts.h"
#include "core/time/TimeStringFormat.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"
#include "platform/drawing/LineBreaks.h"

REFLECT(ConfigManager, Component)

std::unordered_map<std::string, Table> ConfigManager::configurations;
std::unordered_map<int, std::unordered_map<std::string, std::string>> ConfigManager::languageDict;

namespace {

// The texts from before the update, which must be read again.
bool areTextsOld = false;

}  // namespace

Routine ConfigManager::StartLoad(Delegate<void()> callback)
{
  co_await Frame();
  Fill(PackedText::Read("data", "configuration"));
  // The tables are ready at this point, but the new texts aren't read yet, so the callback mustn't
  // count on them.
  callback();
  co_await Frame();
  if (const auto wanted = Application::Option("language")) {
    const auto* chosen = Find(&Vd_game_languageConfig::form, *wanted);
    // An option at the start overrides the current language. This has to come before LoadLanguage,
    // which asks for the index; an unknown option changes nothing.
    if (chosen) SettingProxy::Instance()->SetLanguageIndex(chosen->indexId);
  }
  areTextsOld = true;
  co_await LoadLanguage();
}

void ConfigManager::Fill(std::string_view file)
{
  std::unordered_map<std::string, Table> tables;
  for (const auto& [key, bytes] : TableReader::ReadFile(file)) {
    // A table without bytes or one that can't be converted is left out, and the others still load.
    const auto table = bytes ? ConfigManagerAdditional::BytesToArray(key, *bytes) : std::nullopt;
    if (table) tables.emplace(key, *table);
  }
  // The new set is complete before it replaces the old one. Pointers that Get gave out earlier are
  // invalid afterwards.
  configurations = std::move(tables);
}

const Table* ConfigManager::Get(const std::string& fullName)
{
  const auto found = configurations.find(fullName);
  return found == configurations.end() ? nullptr : &found->second;
}

Value ConfigManager::FindTable(const std::string& fullName)
{
  const Table* table = Get(fullName);
  return table ? table->Rows() : Value();
}

Routine ConfigManager::LoadLanguage()
{
  const int language = SettingProxy::Instance()->LanguageIndex();
  const auto* row = Find(&Vd_game_languageConfig::indexId, language);
  co_await Frame();
  if (!row) co_return;
  const bool isNew = !languageDict.contains(language) || areTextsOld;
  try {
    if (isNew) FillLanguage(language, PackedText::Read(row->form, row->form));
    // Reached only if the reading didn't throw, so after a BadTable the next call reads the texts
    // again.
    areTextsOld = false;
    // These lookups go through languageDict, so they have to follow FillLanguage.
    TimeStringFormat::SetUnits(Text::Split(GetLanguageTxt("time_units"), " "),
                               GetLanguageTxt("time_minutes"));
    LineBreaks::SetWords(GetLanguageTxt("words"));
  } catch (const BadTable& fault) {
    Log::Write(Log::Level::Error, "texts of " + row->value + ": " + fault.what());
  }
  if (isNew) co_await Frame();
}

void ConfigManager::FillLanguage(int language, std::string_view file)
{
  const auto table = TableReader::ReadTable(&Table::Of<LanguageConfig>, file);
  if (!table) throw BadTable("no texts");
  std::unordered_map<std::string, std::string> texts;
  for (const LanguageConfig& text : table->As<LanguageConfig>()) {
    // emplace doesn't overwrite, so a false result means that the id was there already. The whole
    // file is then refused.
    if (!texts.emplace(text.txtId, text.value).second) throw BadTable(text.txtId + " occurs twice");
  }
  // Stored last, so a fault above leaves the language's earlier texts untouched.
  languageDict.insert_or_assign(language, std::move(texts));
}

void ConfigManager::GCOtherLanguage()
{
  const int language = SettingProxy::Instance()->LanguageIndex();
  // Drops all languages but the current one; LoadLanguage reads a dropped one again when it is
  // chosen.
  std::erase_if(languageDict, [&](const auto& entry) { return entry.first != language; });
}

std::string ConfigManager::GetLanguageTxt(const std::string& id)
{
  const auto texts = languageDict.find(SettingProxy::Instance()->LanguageIndex());
  // Returning the id keeps a label from being blank when the language isn't loaded or lacks the
  // text.
  if (texts == languageDict.end()) return id;
  const auto text = texts->second.find(id);
  return text == texts->second.end() ? id : text->second;
}
