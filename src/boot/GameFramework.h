#pragma once

#include "boot/KelGame.h"

namespace Kel {

// The game as the host's application. Its start leads to the login, the first time past a little film.
class GameFramework : public KelFramework::KelGame {
  REFLECTED
 public:
  Routine OnBeforeInit() override;
  Routine OnGameStart() override;
};

}  // namespace Kel
