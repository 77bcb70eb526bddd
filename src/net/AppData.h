#pragma once

#include <string>

// Values from the login that every request needs.
struct AppData {
  static inline std::string qbId;
  static inline std::string WEB_HOST, CDN_HOST;
  static inline int USER_ID = 0;
  static inline std::string TOKEN;  // empty before the login
  static inline std::string LANG;
  static inline int TIME_OFFSET = 0;
  static inline bool IS_COMPRESS = false, IS_INSTALL = false;

  static std::string requestURL();  // "{0}" is replaced by the query
};
