/*
 * Turns bytes into a zlib stream and back in one call, and lets a decompressed result grow only as
 * far as `most`.
 */
#include "platform/base/Compression.h"

#include <zlib.h>

#include <algorithm>
#include <stdexcept>

std::string Compress(std::string_view bytes)
{
  // The worst case, so `compress` has enough room; afterwards `size` holds the number of bytes it
  // wrote.
  uLongf size = compressBound(bytes.size());
  std::string result(size, '\0');
  const int code = compress(reinterpret_cast<Bytef*>(result.data()), &size,
                            reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
  if (code != Z_OK) throw std::runtime_error("there is no memory to compress this");
  result.resize(size);
  return result;
}

std::optional<std::string> Decompress(std::string_view bytes, size_t most)
{
  z_stream stream = {};
  if (inflateInit(&stream) != Z_OK) return std::nullopt;
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
  stream.avail_in = static_cast<uInt>(bytes.size());

  std::string result;
  int code = Z_OK;
  while (code == Z_OK && result.size() < most) {
    const size_t before = result.size();
    // Grows from 4096 to 8192, 16384 and so on, but not over `most`.
    result.resize(std::min(most, std::max<size_t>(before * 2, 4096)));
    stream.next_out = reinterpret_cast<Bytef*>(result.data() + before);
    stream.avail_out = static_cast<uInt>(result.size() - before);
    code = inflate(&stream, Z_NO_FLUSH);
    result.resize(result.size() - stream.avail_out);
  }
  inflateEnd(&stream);
  // Input that ends too early makes `inflate` return an error, and a result that is too long
  // leaves `Z_OK`.
  if (code != Z_STREAM_END) return std::nullopt;
  return result;
}
