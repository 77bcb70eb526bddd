#include "net/AppData.h"

#include "config/AppConst.h"

std::string AppData::requestURL()
{
  return Kel::AppConst::requestURL();
}
