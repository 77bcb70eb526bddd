#pragma once

#include <httplib.h>

#include <string>

// A connection to the practice server without a real time limit, as a busy machine can be slow. When the
// server ends, the connection ends too.
inline httplib::Client Connect(const std::string& address)
{
  constexpr time_t anHour = 3600;
  httplib::Client client(address);
  client.set_read_timeout(anHour);
  return client;
}
