#include "engine/scripts/XLuaHotfixManager.h"

#include "engine/scripts/XLuaFramework.h"
#include "sdk/WayLaidTransmitter.h"

REFLECT(XLuaHotfixManager, Component, hotFixScriptList)

void XLuaHotfixManager::HotFixAll()
{
  const auto scripts = Instance()->hotFixScriptList;  // a copy, as a patch may change the list
  for (const auto& script : scripts) {
    XLuaFramework::instance->DoFile("Hotfix." + script, XLuaFramework::instance->GetNewEnv());
  }
  WayLaidTransmitter::PostStep(8, "activate");
}
