/*
 * Declares a view that shows the number of signed days and a grid with a cell for each day.
 */
#pragma once

#include "events/presents/ActivityBase.h"
#include "platform/widgets/Label.h"
#include "ui/lists/GridList.h"

// The view with the daily presents.
class SignIn : public ActivityBase {
  REFLECTED
 public:
  Ref<Label> Describe;
  Ref<GridList> DayGridList;

  void UpdateData(const ActivityDataPtr& data) override;

 private:
  std::shared_ptr<ActivitySignInData> aData;
};
