/*
 * Implements the core's Session interface by passing each call on to the DataManager, so that code
 * in the core can use the session without including the session's own headers.
 */
#include "core/news/Session.h"

#include "session/DataManager.h"

GameMode Session::Mode()
{
  return DataManager::Instance()->Mode();
}

bool Session::Available()
{
  return DataManager::Instance()->Available();
}

void Session::ReturnBackToLogin(const std::string& errorCode, const std::string& overrideMsg,
                                bool forcePopDialog)
{
  DataManager::Instance()->ReturnBackToLogin(errorCode, overrideMsg, forcePopDialog);
}

void Session::AccountOnOtherDevicesAndShowNewGameDialog()
{
  DataManager::Instance()->AccountOnOtherDevicesAndShowNewGameDialog();
}
