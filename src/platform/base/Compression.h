#pragma once

#include <optional>
#include <string>
#include <string_view>

// The zlib form (RFC 1950) of bytes.
std::string Compress(std::string_view bytes);
// None when the bytes are broken or cut off, or would take more than `most` bytes: a small hostile text can
// swell up a thousandfold.
std::optional<std::string> Decompress(std::string_view bytes, size_t most = 256 << 20);
