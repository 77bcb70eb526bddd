#pragma once

// Whether the server does what developers ask for in their console. This can only be allowed when the server
// is started.
struct Grants {
  static inline bool areAllowed = false;
};
