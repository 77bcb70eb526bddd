#pragma once

#include <string>

#include "config/AppSettings.h"

// Switches a setting on while it exists. The game reloads its settings several times while it starts, so the
// value is set again after each reload.
class WithSetting {
 public:
  explicit WithSetting(std::string name) : name_(std::move(name))
  {
    table_->OnReload += {this, &WithSetting::Set};
    Set();
  }
  ~WithSetting()
  {
    table_->OnReload -= {this, &WithSetting::Set};
    table_->ReloadAll();
  }
  WithSetting(const WithSetting&) = delete;

 private:
  void Set()
  {
    if (!std::exchange(isSetting_, true)) table_->ReloadAllWithString("Id\tValue\n\n" + name_ + "\t1");
    isSetting_ = false;
  }

  const std::string name_;
  AppSettings::GameConfigParameters* const table_ = AppSettings::GameConfigParameters::GetInstance();
  bool isSetting_ = false;
};
