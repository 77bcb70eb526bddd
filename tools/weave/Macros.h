#pragma once

#include <filesystem>
#include <map>
#include <string>

// Writes out what macros declare in these files, so that scripts reach and patch it like all else: the lines
// `REQUEST(…)`, `IMMEDIATE_REQUEST(…)` and `EVENT_NAMES(…)`, and what stands between the `#define` and the
// `#undef` of a file's own macro. All other lines keep their numbers.
//
// The compiler's preprocessor does it: `compiler` is its command. It reads and writes files in `folder`.
void WriteOutMacros(std::map<std::filesystem::path, std::string>& files, const std::string& compiler,
                    const std::filesystem::path& folder);
