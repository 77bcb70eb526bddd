/*
 * The object counts as one holder, so `Life` outlasts both it and each `Ref`.
 */
#include "platform/base/Ref.h"

Tracked::Tracked() : life_(new Life{1})
{
}

Tracked::~Tracked()
{
  life_->alive = false;
  if (--life_->holders == 0) delete life_;
}
