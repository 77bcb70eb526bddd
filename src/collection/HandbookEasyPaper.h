#pragma once

#include "collection/HandbookItemPaper.h"

// A sheet of the handbook: its front is a right page, its back the left page after it.
class HandbookEasyPaper : public EasyFlip::EasyPaper {
  REFLECTED
 public:
  Ref<HandbookItemPaper> frontPaper, backPaper;

 protected:
  void _OnInit() override;
  void _OnRefreshUI() override;
};
