#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "config/data/Table.h"
#include "config/data/constants.h"

// The tables and settings of the game data, the same that the game reads.
class GameData {
 public:
  explicit GameData(const std::string& package);  // throws when the package can't be read

  template <class T>
  std::span<const T> Rows() const
  {
    const auto table = tables_.find(T::StaticType().name);
    return table == tables_.end() ? std::span<const T>() : table->second.template As<T>();
  }
  // The first row with this value in the column, or none:
  //   data.Find(&Vd_orderConfig::orderId, 80010001)
  template <class T, class V>
  const T* Find(V T::*column, const V& value) const
  {
    for (const T& row : Rows<T>()) {
      if (row.*column == value) return &row;
    }
    return nullptr;
  }
  const Vd_gameConfig& constants() const { return Rows<Vd_gameConfig>().front(); }

  // A value of the settings table "TypeDefine", or "".
  const std::string& Setting(const std::string& name) const;

  // A text for players. `language` is a value of `Vd_game_languageConfig`, for example "en". A missing text
  // returns the id.
  const std::string& Words(const std::string& language, const std::string& textId) const;

 private:
  std::map<std::string, Table> tables_;
  std::map<std::string, std::string> settings_;
  std::map<std::string, std::map<std::string, std::string>> texts_;  // by language and text id
};
