#pragma once

#include <string>

#include "tools/pack/Package.h"
#include "tools/pack/Problems.h"

// The folders in which the packer finds everything for the game.
struct Sources {
  std::string content;  // what people write: layouts, scripts, settings
  std::string made;     // what the build makes: tables, texts, atlases, sounds, skeletons
  std::string npm;      // installed packages, for their fonts and licences
};

// Each checks one kind of content and puts it into the package.
void PackLayouts(const Sources& sources, Package& package, Problems& problems);
void PackArt(const Sources& sources, Package& package, Problems& problems);
void PackFonts(const Sources& sources, Package& package, Problems& problems);
void PackLicences(const Sources& sources, Package& package, Problems& problems);  // of icons and fonts
void PackScripts(const Sources& sources, Package& package, Problems& problems);
void PackTables(const Sources& sources, Package& package, Problems& problems);  // texts and settings too
