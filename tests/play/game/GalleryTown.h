#pragma once

#include <filesystem>

#include "platform/device/Files.h"
#include "tests/play/game/Start.h"

// The town in which the gallery shows its windows. Its player has a high level and owns a lot.
inline Start GalleryTown()
{
  const auto build = std::filesystem::read_symlink("/proc/self/exe").parent_path();
  const std::string town = Files::Read(build / "content/towns/gallery.tsv").value();
  return {.level = 20, .rows = town.substr(town.find('\n') + 1)};
}
