#pragma once

#include <optional>
#include <string>
#include <string_view>

// Compresses bytes in the zlib format (RFC 1950).
std::string Compress(std::string_view bytes);
// None when the bytes are damaged or incomplete, or when the result would have more than `most` bytes. A
// small text from an attacker could need a thousand times its size.
std::optional<std::string> Decompress(std::string_view bytes, size_t most = 256 << 20);
