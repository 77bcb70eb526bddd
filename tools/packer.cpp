// Checks all content and makes the folder that the game reads:
//   packer CONTENT MADE NPM PACKAGE
// If there is any mistake in the content, the package stays as it was. A package that players shall download
// must be signed:
//   packer sign KEY PACKAGE

#include <cstdio>
#include <exception>

#include "tools/pack/Content.h"
#include "tools/pack/Signer.h"

namespace {

void Pack(const Sources& sources, const std::string& folder, Problems& problems)
{
  Package package;
  PackLayouts(sources, package, problems);
  PackArt(sources, package, problems);
  PackFonts(sources, package, problems);
  PackLicences(sources, package, problems);
  PackScripts(sources, package, problems);
  PackTables(sources, package, problems);
  if (problems.empty() && !package.Write(folder)) problems.Add(folder, 0, "can't be written");
}

}  // namespace

int main(int count, char** arguments)
{
  const std::vector<std::string> words(arguments + 1, arguments + count);
  Problems problems;
  try {
    if (words.size() == 3 && words[0] == "sign") {
      std::printf("VersionKey = %s\n", Signer(words[1]).Sign(words[2]).c_str());
    } else if (words.size() == 4) {
      Pack({words[0], words[1], words[2]}, words[3], problems);
    } else {
      std::fputs("usage: packer CONTENT MADE NPM PACKAGE\n       packer sign KEY PACKAGE\n", stderr);
      return 2;
    }
  } catch (const std::exception& error) {
    problems.Add("packer", 0, error.what());
  }
  for (const auto& problem : problems.list()) std::fprintf(stderr, "%s\n", problem.c_str());
  return problems.empty() ? 0 : 1;
}
