#pragma once

#include "boot/GameManager.h"

namespace Kel {

// A step of the start-up.
class IFlow {
 public:
  virtual ~IFlow() = default;
  virtual void SetFlowState(GameManager* gm) = 0;
  virtual Routine OnFlow() = 0;
};

// Base of the steps. `DoFlow` does the work and may take several frames.
class AFlower : public IFlow {
 public:
  void SetFlowState(GameManager* gm) override { this->gm = gm; }
  Routine OnFlow() override;
  virtual Routine DoFlow() = 0;

  Delegate<void()> OnComplete;

 protected:
  Routine StartCoroutine(const Routine& routine);  // runs the routine on `gm`

  GameManager* gm = nullptr;
};

}  // namespace Kel
