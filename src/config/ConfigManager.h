#pragma once

#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/data/Records.h"
#include "config/data/Table.h"
#include "core/SingleInstance.h"

// Holds all game data for the whole run, and the texts of the chosen language. Rows are shared: nobody
// changes them, but the ground that corrects the land of its growth. Each search goes through the whole
// table; who asks every frame keeps a map of its own.
//   const auto* level = ConfigManager::Find<Vd_coc_levelConfig>([&](const auto& row) { return row.level == 3;
//   });
class ConfigManager : public SingleInstance<ConfigManager> {
  REFLECTED
 public:
  // Runs over several frames. `callback` comes when the tables are there, the texts follow after it.
  static Routine StartLoad(Delegate<void()> callback);
  // Keeps texts that are loaded already.
  static Routine LoadLanguage();
  static void GCOtherLanguage();
  static std::string GetLanguageTxt(const std::string& id);  // the id itself for a text that isn't there

  // Empty when the game data has no such table.
  template <class T>
  static std::span<const T> FindTable()
  {
    const Table* table = FindTable(T::StaticType().name);
    return table ? table->As<T>() : std::span<const T>();
  }
  static const Table* FindTable(const std::string& fullName);

  template <class T>
  static const T* Find()
  {
    return Find<T>([](const T&) { return true; });
  }
  template <class T, class F>
  static const T* Find(F fits)
  {
    for (const T& row : FindTable<T>()) {
      if (fits(row)) return &row;
    }
    return nullptr;
  }
  template <class T>
  static std::vector<const T*> FindAll()
  {
    return FindAll<T>([](const T&) { return true; });
  }
  template <class T, class F>
  static std::vector<const T*> FindAll(F fits)
  {
    std::vector<const T*> found;
    for (const T& row : FindTable<T>()) {
      if (fits(row)) found.push_back(&row);
    }
    return found;
  }

  // What `StartLoad` does with the bytes of the file; throws `BadTable`, and then keeps what was there.
  static void Fill(std::string_view file);
  static void FillLanguage(int language, std::string_view file);

 private:
  static std::unordered_map<std::string, Table> configurations;
  static std::unordered_map<int, std::unordered_map<std::string, std::string>> languageDict;
};
