/*
 * Reports the script module as ready one frame after Init begins, and answers whether scripts
 * exist.
 */
#include "engine/LuaModule.h"

#include "boot/AppConst.h"
#include "platform/device/Files.h"

namespace KelFramework {

LuaModule* LuaModule::Instance()
{
  static LuaModule module;
  return &module;
}

Routine LuaModule::Init()
{
  co_await Frame();
  IsInited = true;
}

bool LuaModule::HasScript(const std::string& scriptRelativePath)
{
  // With IsReaderPackager set, every path counts as present.
  return Kel::AppConst::IsReaderPackager || Files::Exists(GetScriptPath(scriptRelativePath));
}

}  // namespace KelFramework
