#pragma once

// Whether the server does what the developers' console asks. Only its own start can allow it.
struct Grants {
  static inline bool areAllowed = false;
};
