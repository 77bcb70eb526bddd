#pragma once

#include <cstdint>

#include "core/basics/Singleton.h"
#include "platform/base/Value.h"

// The server's time in whole Unix seconds. Each reply sets it, and the heart beat counts on between replies.
// All times in the game are such seconds.
class ServerTime : public SingletonProvider<ServerTime> {
 public:
  static int Now() { return Instance()->ServerSecond(); }
  // The seconds until this moment; negative when it has passed. The result is limited to about 30 years, so
  // that callers can add to it without overflow, whatever the server has sent.
  static int Until(int moment);
  int ServerSecond() const { return mServerSecond; }  // 0 until the first reply
  void SetServerSecond(int second);
  int timezoneOffset() const { return m_TimezoneOffset; }
  void SettimezoneOffset(int seconds) { m_TimezoneOffset = seconds; }
  std::int64_t timezoneOffsetTicks() const { return std::int64_t(m_TimezoneOffset) * 10'000'000; }
  void Update(int fireCount, const Args& param);

 private:
  int mServerSecond = 0;
  int m_TimezoneOffset = 0;
};
