#include "net/AppData.h"

#include "boot/AppConst.h"

std::string AppData::requestURL()
{
  return Kel::AppConst::requestURL();
}
