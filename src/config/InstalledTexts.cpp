/*
 * Loads the texts of one language straight out of the installed archives. The language table is
 * decoded on its own to find the right row, and the row's `form` then names both the archive and
 * the file of its texts. A `BadTable` on the way ends in a log line, and Load returns normally.
 */
#include "config/InstalledTexts.h"

#include "config/ConfigManager.h"
#include "config/PackedText.h"
#include "config/SettingProxy.h"
#include "config/data/ConfigManagerAdditional.h"
#include "config/data/TableReader.h"
#include "config/data/texts.h"
#include "platform/base/Log.h"
#include "platform/device/Application.h"

namespace {

// None when the file lacks this table or has no bytes for it.
std::optional<Table> LanguagesIn(const std::string& data)
{
  const std::string& wanted = Vd_game_languageConfig::StaticType().name;
  for (const auto& [key, bytes] : TableReader::ReadFile(data)) {
    if (key == wanted && bytes) return ConfigManagerAdditional::BytesToArray(key, *bytes);
  }
  return {};
}

void Read()
{
  const auto languages = LanguagesIn(PackedText::Read("data", "configuration"));
  if (!languages) return;
  const auto wanted = Application::Option("language");
  // The language table of the game data is still empty here, so without a stored choice this is
  // the fallback 1, not the first row of the table just read.
  const int chosen = SettingProxy::Instance()->LanguageIndex();
  for (const auto& language : languages->As<Vd_game_languageConfig>()) {
    // The option is compared with `form` and beats the stored number.
    if (wanted ? language.form != *wanted : language.indexId != chosen) continue;
    if (wanted) SettingProxy::Instance()->SetLanguageIndex(language.indexId);
    ConfigManager::FillLanguage(language.indexId, PackedText::Read(language.form, language.form));
  }
}

}  // namespace

void InstalledTexts::Load()
{
  if (!ConfigManager::FindTable<Vd_game_languageConfig>().empty()) return;
  try {
    Read();
  } catch (const BadTable& fault) {
    Log::Write(Log::Level::Info, std::string("the update has only English messages: ") + fault.what());
  }
}
