#pragma once

#include "collection/HandbookItemPaper.h"

// A paper of the handbook. Its front is a right page, its back is the next left page.
class HandbookEasyPaper : public EasyFlip::EasyPaper {
  REFLECTED
 public:
  Ref<HandbookItemPaper> frontPaper, backPaper;

 protected:
  void _OnInit() override;
  void _OnRefreshUI() override;
};
