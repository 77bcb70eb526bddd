/*
 * Builds a package folder for tests out of the built one, by linking what stays the same and
 * copying what is changed.
 */
#pragma once

#include <filesystem>
#include <regex>
#include <string>

#include "platform/device/Application.h"
#include "platform/device/Files.h"

// Replaces every match of the regular expression `what`. A file that can't be read counts as
// empty.
inline void ChangeFile(const std::string& file, const std::string& what, const std::string& with)
{
  Files::Write(file, std::regex_replace(Files::Read(file).value_or(""), std::regex(what), with));
}

// Makes a package that isn't signed and asks for no key, whatever the build's own one does.
inline void MakeOpenPackage(const std::string& package)
{
  const std::string built = Application::packageFolder + "/";
  std::filesystem::create_directory(package);
  for (const char* part : {"BundleResources", "BundleLua"}) {
    std::filesystem::create_symlink(built + part, package + "/" + part);
  }
  // These must be copies: writing through a link would change the build's own files.
  std::filesystem::copy(built + "Resources", package + "/Resources");
  std::filesystem::copy(built + "version.txt", package);
  // The dot doesn't match a line break, so only the line with this entry goes.
  ChangeFile(package + "/version.txt", "signing\\|.*\n", "");
  ChangeFile(package + "/Resources/AppConfigs.txt", "VersionKey =.*", "VersionKey =");
}
