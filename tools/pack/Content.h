#pragma once

#include <string>

#include "tools/pack/Package.h"
#include "tools/pack/Problems.h"

// Where the packer finds what the game is made of.
struct Sources {
  std::string content;  // layouts, scripts, settings: what people write
  std::string tables;   // tables and texts as the build has made them
  std::string art;      // atlases, sounds and skeletons as the build has made them
  std::string npm;      // installed packages, for their fonts
};

// Each checks one kind of content and puts it into the package.
void PackLayouts(const Sources& sources, Package& package, Problems& problems);
void PackArt(const Sources& sources, Package& package, Problems& problems);
void PackFonts(const Sources& sources, Package& package, Problems& problems);
void PackScripts(const Sources& sources, Package& package, Problems& problems);
