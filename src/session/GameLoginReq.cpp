/*
 * Sends the login and holds its answer back until the version has been checked once more. Only an
 * unchanged version hands the answer to the caller. The other results show a dialog whose button
 * opens the package page, quits the game or returns to the login, and the caller's callbacks
 * aren't called on those paths.
 */
#include "session/GameLoginReq.h"

#include "config/AppConst.h"
#include "config/ServerVersionInfo.h"
#include "config/TextOf.h"
#include "core/basics/NotiConst.h"
#include "core/time/Defer.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIManager.h"
#include "items/town/DataUtility.h"
#include "net/NetworkConst.h"
#include "platform/base/Format.h"
#include "platform/base/Guard.h"
#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "session/DataManager.h"

REFLECT_RECORD(GameLoginAck, WEB_HOST, CDN_HOST, USER_ID, TOKEN, LANG, TIME_OFFSET, IS_COMPRESS, IS_INSTALL)

namespace {

// Tells in a dialog why the player can't log in. Only its button goes on.
void ShowObstacle(const std::string& message, const Delegate<void()>& onConfirm)
{
  Kel::UIManager::Instance()->CloseMum();
  Tell::Confirm(message, onConfirm);
}

void OpenPackagePage()
{
  // Without held version information no page opens, but the game still quits one frame later.
  const auto* held = Kel::ServerVersionInfo::Held();
  if (held) Application::OpenUrl(held->GetPackageUpdateUrl());
  Defer::Frames(1, &Application::Quit);
}

}  // namespace

void GameLoginReq::Do(ServiceSuccess onSuccess, ServiceFail onFail)
{
  // While somebody is logged in, both callbacks are dropped without a call.
  if (!DataManager::IsGameLoggedIn) Request::Do(std::move(onSuccess), std::move(onFail));
}

void GameLoginReq::Abandon()
{
  Request::Fail(NetworkConst::EMPTY_ERROR_CODE, "");
}

void GameLoginReq::Sucess(const Value& value)
{
  // The check answers later, so the lambda holds the request itself and a copy of the value. A
  // reference to either could dangle by then.
  const auto self = shared_from_this();
  Kel::ServerVersionInfo::CheckAgain([self, value](Kel::ResourceVersionState state) {
    const auto enter = [&] { self->OnSuccessCallback(DataUtility::CopyDataStructure<GameLoginAck>(value)); };
    using enum Kel::ResourceVersionState;
    switch (state) {
      case SameVersion:
        // When the caller's success callback fails under the guard, the request ends as a failure,
        // so the caller still learns that it is over.
        if (!Guard(self->APIName, enter)) self->Abandon();
        break;
      case BigVersion:
        ShowObstacle(NotiConst::APK_FORCE_UPDATE_TIP, &OpenPackagePage);
        break;
      case SmallVersion:
        ShowObstacle(NotiConst::FORCE_RESTART_UPDATE_RES_TIP, &Application::Quit);
        break;
      case ChannelError:
        ShowObstacle(TextOf("channel error:{0}", {Kel::AppConst::Channel()}), &Application::Quit);
        break;
      case PlatformError:
        ShowObstacle("The version could not be checked. Please try again.",
                     [] { DataManager::Instance()->ReturnBackToLogin("", "", false); });
        break;
    }
  });
}
