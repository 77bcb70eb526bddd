// Checks all content and makes the folder that the game reads of it:
//   packer CONTENT MADE NPM PACKAGE
// With a mistake in it the package stays as it was.

#include <cstdio>
#include <exception>

#include "tools/pack/Content.h"

int main(int count, char** arguments)
{
  if (count != 5) {
    std::fputs("usage: packer CONTENT MADE NPM PACKAGE\n", stderr);
    return 2;
  }
  const Sources sources{arguments[1], arguments[2], arguments[3]};
  Package package;
  Problems problems;
  try {
    PackLayouts(sources, package, problems);
    PackArt(sources, package, problems);
    PackFonts(sources, package, problems);
    PackScripts(sources, package, problems);
    PackTables(sources, package, problems);
    if (problems.empty() && !package.Write(arguments[4])) problems.Add(arguments[4], 0, "can't be written");
  } catch (const std::exception& error) {
    problems.Add("packer", 0, error.what());
  }
  for (const auto& problem : problems.list()) std::fprintf(stderr, "%s\n", problem.c_str());
  return problems.empty() ? 0 : 1;
}
