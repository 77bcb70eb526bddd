#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <type_traits>
#include <utility>
#include <vector>

namespace KelEngine {

// Reads records of one plain type from a block of memory, one at a time. Given an array it keeps the array
// alive; given an address, the caller must do that.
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
