#include "config/ConfigManager.h"

#include "config/SettingProxy.h"
#include "config/data/ConfigManagerAdditional.h"
#include "config/data/TableReader.h"
#include "config/data/texts.h"
#include "core/FileManager.h"
#include "core/TimeStringFormat.h"
#include "platform/assets/Archive.h"
#include "platform/assets/TextAsset.h"
#include "platform/base/Format.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"

REFLECT(ConfigManager, Component)

std::unordered_map<std::string, Table> ConfigManager::configurations;
std::unordered_map<int, std::unordered_map<std::string, std::string>> ConfigManager::languageDict;
bool ConfigManager::areTextsInstalled = false;

namespace {

// The text `file` in the archive `name` of the game data.
std::string ReadPacked(const std::string& name, const std::string& file)
{
  const std::string path = Format("BundleResources/bundlesettinginfo/configuration/{0}.unity3d", {name});
  const auto archive = Archive::Open(Kel::FileManager::FilePath(path));
  if (!archive) throw BadTable("can't open " + path);
  const auto asset = std::dynamic_pointer_cast<TextAsset>(
      archive->Load(Format("Assets/BundleSettingInfo/Configuration/{0}/{1}.txt", {name, file})));
  if (!asset) throw BadTable(path + " has no " + file);
  archive->Unload(true);
  return std::move(asset->text);
}

// The program can be started in a certain language.
void ChooseLanguage()
{
  const auto wanted = Application::Option("language");
  const auto* chosen = wanted ? ConfigManager::Find(&Vd_game_languageConfig::form, *wanted) : nullptr;
  if (chosen) SettingProxy::Instance()->SetLanguageIndex(chosen->indexId);
}

}  // namespace

Routine ConfigManager::StartLoad(Delegate<void()> callback)
{
  co_await Frame();
  Fill(ReadPacked("data", "configuration"));
  callback();
  co_await Frame();
  ChooseLanguage();
  co_await LoadLanguage();
}

void ConfigManager::LoadInstalledTexts()
{
  if (!languageDict.empty() || !configurations.empty()) return;
  try {
    Fill(ReadPacked("data", "configuration"));
    ChooseLanguage();
    const int language = SettingProxy::Instance()->LanguageIndex();
    if (const auto* row = Find(&Vd_game_languageConfig::indexId, language))
      FillLanguage(language, ReadPacked(row->form, row->form));
    areTextsInstalled = true;
  } catch (const BadTable& fault) {
    Log::Write(Log::Level::Info, std::string("the update has only English messages: ") + fault.what());
  }
  configurations.clear();  // the update may bring other tables
}

void ConfigManager::Fill(std::string_view file)
{
  std::unordered_map<std::string, Table> tables;
  for (const auto& [key, bytes] : TableReader::ReadFile(file)) {
    const auto table = bytes ? ConfigManagerAdditional::BytesToArray(key, *bytes) : std::nullopt;
    if (table) tables.emplace(key, *table);
  }
  configurations = std::move(tables);
}

const Table* ConfigManager::FindTable(const std::string& fullName)
{
  const auto found = configurations.find(fullName);
  return found == configurations.end() ? nullptr : &found->second;
}

Routine ConfigManager::LoadLanguage()
{
  const int language = SettingProxy::Instance()->LanguageIndex();
  const auto* row = Find(&Vd_game_languageConfig::indexId, language);
  co_await Frame();
  if (!row) co_return;
  const bool isNew = !languageDict.contains(language) || areTextsInstalled;
  try {
    if (isNew) FillLanguage(language, ReadPacked(row->form, row->form));
    areTextsInstalled = false;
    TimeStringFormat::SetUnits(Text::Split(GetLanguageTxt("time_units"), " "));
    TimeStringFormat::SetDatePattern(GetLanguageTxt("date"));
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
    if (!texts.emplace(text.txtId, text.value).second) throw BadTable(text.txtId + " occurs twice");
  }
  languageDict.insert_or_assign(language, std::move(texts));
}

void ConfigManager::GCOtherLanguage()
{
  const int language = SettingProxy::Instance()->LanguageIndex();
  std::erase_if(languageDict, [&](const auto& entry) { return entry.first != language; });
}

std::string ConfigManager::GetLanguageTxt(const std::string& id)
{
  const auto texts = languageDict.find(SettingProxy::Instance()->LanguageIndex());
  if (texts == languageDict.end()) return id;
  const auto text = texts->second.find(id);
  return text == texts->second.end() ? id : text->second;
}
