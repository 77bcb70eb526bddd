#pragma once

#include "ui/drag/EasyFlipPaper.h"

// A book that turns its pages by itself, for the gallery. Its pages have a "Number".
class SampleBook : public EasyFlip::EasyFlipPaper {
  REFLECTED
 public:
  int papers = 5;

 protected:
  void OnEnable() override { StartRoutine(Leaf()); }
  void __OnCreatePaper(const Ref<EasyFlip::EasyPaper>& paper) override;

 private:
  Routine Leaf();
};
