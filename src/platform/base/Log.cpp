/*
 * Prints log lines to the standard error stream and keeps the newest 500, dropping the oldest one
 * when a 501st comes.
 */
#include "platform/base/Log.h"

#include <cstdio>

bool Log::enabled = false;

namespace {

std::deque<Log::Line>& Kept()
{
  // Never deleted, so destructors that run at program end can still log.
  static auto* lines = new std::deque<Log::Line>();
  return *lines;
}

}  // namespace

void Log::Write(Level level, std::string text)
{
  if (!enabled && level < Level::Warning) return;
  static const char* const names[] = {"debug", "info", "warning", "error"};
  std::fprintf(stderr, "%s: %s\n", names[static_cast<int>(level)], text.c_str());
  constexpr size_t mostLines = 500;
  auto& lines = Kept();
  lines.push_back({level, std::move(text)});
  if (lines.size() > mostLines) lines.pop_front();
}

const std::deque<Log::Line>& Log::lines()
{
  return Kept();
}
