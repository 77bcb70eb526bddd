#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <type_traits>
#include <utility>
#include <vector>

namespace KelEngine {

// Reads records of one plain type that lie side by side in memory, each when it is asked for. Made of an
// array it keeps that; made of an address it relies on the caller to do so.
template <class T>
class XMemoryParser {
  static_assert(std::is_trivially_copyable_v<T>);

 public:
  XMemoryParser(std::vector<std::byte> bytes, std::int32_t maxCount)
      : MaxCount(maxCount), SourceBytes(std::move(bytes)), SourceBytesPtr(SourceBytes.data())
  {
    if (MaxCount < 0 || SourceBytes.size() / sizeof(T) < static_cast<size_t>(MaxCount)) {
      throw std::length_error("there are fewer than " + std::to_string(MaxCount) + " records");
    }
  }
  XMemoryParser(const std::byte* bytesPtr, std::int32_t maxCount)
      : MaxCount(maxCount), SourceBytesPtr(bytesPtr)
  {
  }
  XMemoryParser(const XMemoryParser&) = delete;

  const std::int32_t MaxCount;

  T operator[](std::int32_t index) const
  {
    if (index < 0 || index >= MaxCount)
      throw std::out_of_range("there is no record " + std::to_string(index));
    T record;
    std::memcpy(&record, SourceBytesPtr + static_cast<size_t>(index) * sizeof(T), sizeof(T));
    return record;
  }

 private:
  const std::vector<std::byte> SourceBytes;
  const std::byte* const SourceBytesPtr;
};

}  // namespace KelEngine
