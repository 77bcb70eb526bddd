#pragma once

#include <string>

// The values of the login, which every request needs.
struct AppData {
  static inline std::string qbId;
  static inline std::string WEB_HOST, CDN_HOST;
  static inline int USER_ID = 0;
  static inline std::string TOKEN;  // empty before the login
  static inline std::string LANG;
  static inline int TIME_OFFSET = 0;
  static inline bool IS_COMPRESS = false, IS_INSTALL = false;

  static std::string requestURL();  // with "{0}" where the query goes
};
