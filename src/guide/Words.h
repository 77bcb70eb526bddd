#pragma once

#include <functional>

// How June's words are laid out.
struct Words {
  // Makes lines as short as they get without another one, so no word stands alone. `height` tells that of the
  // words at the width that is set now.
  static void Balance(int& width, int widest, const std::function<float()>& height);
};
