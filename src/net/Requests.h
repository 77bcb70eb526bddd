#pragma once

#include "core/grid/Grid.h"
#include "core/time/ServerTime.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/RecordRequest.h"
#include "net/RequestMacros.h"
#include "net/StatusRequest.h"

// What the macro `REQUEST` needs: the values that are filled in automatically, and the form in which values
// are sent.
struct RequestValue {
  static int userId() { return AppData::USER_ID; }
  static int reqTime() { return ServerTime::Now(); }

  template <class T>
  static Value Of(const T& value)
  {
    return value;
  }
  static Value Of(const Grid& cell) { return cell.ToServerGridId(); }
};
