#pragma once

#include <map>
#include <string>

// Writes out what macros declare in headers, so that scripts reach and patch it like all else: what stands
// between the `#define` and the `#undef` of a macro, and the lines that begin with `REQUEST(`,
// `IMMEDIATE_REQUEST(`, `EVENT_NAMES(` or `EVENT_NAMES_IN(`. All other lines keep their numbers.
//
// The compiler's preprocessor does it. `files` are texts by their paths in the folder `sources`. `headers` is
// the folder that all includes start from. The files for the preprocessor go to `folder`.
void WriteOutMacros(std::map<std::string, std::string>& files, const std::string& sources,
                    const std::string& compiler, const std::string& headers, const std::string& folder);
