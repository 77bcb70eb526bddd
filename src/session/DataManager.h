#pragma once

#include <memory>
#include <string>

#include "core/basics/SingleInstance.h"
#include "core/news/DataStatusEvent.h"
#include "core/news/GameMode.h"
#include "core/news/Proxy.h"

struct GameInitAck;

// The session: whether a player is logged in, and whose town is shown. It builds a town from the server's
// reply, takes the player to other towns and home again, and removes everything on the way back to the login.
class DataManager : public SingleInstance<DataManager> {
  REFLECTED
 public:
  static inline const std::string Event_User_Initial = "User.Initial";
  static constexpr const char* UserIDKey = "user.id";  // of the last player on this device
  static inline bool IsGameLoggedIn = false;

  std::shared_ptr<GameInitAck> _;  // the town that is shown; features read it later too

  bool Available() const { return !visitInit && _; }  // the player's own town is loaded and shown
  GameMode Mode() const { return visitInit ? GameMode::Other : GameMode::Self; }

  void Init(std::shared_ptr<GameInitAck> ack);
  void EnterVisit(int otherUserId, int trigger);
  void ExitVisit();
  // With a dialog if wanted. With an empty message, the code decides the text.
  void ReturnBackToLogin(const std::string& errorCode, const std::string& overrideMsg, bool forcePopDialog);
  void AccountOnOtherDevicesAndShowNewGameDialog();
  void CheckIfUnderMaintainanceOrDo(int code, const std::string& msg,
                                    const Delegate<void()>& otherdivergency);
  void ClearAllThingsForLogin();
  void OnSwitchUser();

 private:
  void fillHolders();
  void afterEntranceThenBeginGuide();
  void watchEntrance();
  void enterVisitedTown(std::shared_ptr<GameInitAck> town);
  void handlerVisitFail(int code);
  void disposeForVisit();

  std::shared_ptr<GameInitAck> visitInit;
};
