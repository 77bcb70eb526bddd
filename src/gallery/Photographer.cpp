/*
 * Saves screen captures as PNG files and remembers whether that worked. Start has to come first: a
 * folder that isn't empty is the sign that pictures are wanted.
 */
#include "gallery/Photographer.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/device/Files.h"
#include "platform/drawing/Screen.h"

namespace {

std::string folder;
int written = 0;
bool isAnyLost = false;

}  // namespace

void Photographer::Start(const std::string& where)
{
  // An empty path becomes the current folder, because an empty folder would mean that Start was
  // never called.
  folder = where.empty() ? "." : where;
  Files::MakeFolder(folder);
}

bool Photographer::isThere()
{
  return !folder.empty();
}

void Photographer::Take(std::string name)
{
  if (!isThere()) return;
  // A slash in the name would otherwise point into a subfolder.
  std::ranges::replace(name, '/', ' ');
  const std::string file = folder + "/" + name + ".png";
  const TexturePtr picture = Screen::Capture();
  if (picture && picture->SavePng(file)) {
    written++;
  } else {
    isAnyLost = true;
    Log::Write(Log::Level::Error, file + " can't be written");
  }
}

bool Photographer::hasFailed()
{
  return isThere() && (written == 0 || isAnyLost);
}
