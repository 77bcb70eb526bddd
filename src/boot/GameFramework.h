#pragma once

#include "boot/KelGame.h"

namespace Kel {

// The game as the application that the host runs. At its start it opens the login. The first time it plays a
// short film before that.
class GameFramework : public KelFramework::KelGame {
  REFLECTED
 public:
  Routine OnBeforeInit() override;
  Routine OnGameStart() override;
};

}  // namespace Kel
