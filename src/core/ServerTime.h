#pragma once

#include <cstdint>

#include "core/Singleton.h"
#include "platform/base/Value.h"

// The server's time in whole Unix seconds: set by each of its replies, moved on by the heart beat between
// them. All times of the game are such seconds.
class ServerTime : public SingletonProvider<ServerTime> {
 public:
  static int Now() { return Instance()->ServerSecond(); }
  // The seconds until this moment, below 0 once it has passed. At most some 30 years: so callers can add to
  // them, whatever the server has sent.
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
