/*
 * Reads a file as text and gives an empty string when there is nothing to read.
 */
#include "samples/Diary.h"

#include "platform/device/Files.h"

std::string Diary::Read(const std::string& file)
{
  return Files::Read(file).value_or("");
}
