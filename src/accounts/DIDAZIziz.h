#pragma once

#include <functional>
#include <memory>
#include <string>

#include "accounts/SDKAccountType.h"
#include "core/basics/Singleton.h"
#include "platform/base/Delegate.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/Type.h"
#include "sdk/AbsQbSdk.h"
#include "sdk/SdkAnswers.h"

// The player's account, purchases for real money, and friends from the social network. The kits that do this
// answer later, or never.
class DIDAZIziz : public SingletonProvider<DIDAZIziz> {
 public:
  using SDKInitCallBack = Delegate<void(bool isLogin, int errorCode, const std::string& errorMsg)>;
  using FBFriendListCallBack = Delegate<void()>;

  static inline int refreshCnt = 0, refreshSuccessCnt = 0;  // how often the social network has answered

  std::shared_ptr<SDKLoginAck> sdkLoginRet;      // the last login that succeeded; none before that
  OrderedMap<std::string, PayData> PayDataDict;  // the orders since the game was started, by id

  // --- the account

  // Starts the kit and logs in for the login panel. `initCB` is called for each failure, and for the first
  // success. False while the kit is still starting.
  bool Init_SDK(bool isGooglePlay, const SDKInitCallBack& initCB);
  // Starts the kit without a login, so that a player who logged in by name can buy something.
  void StartForPayments();
  void GiveUpStart();  // call this when the kit doesn't answer; `Init_SDK` then starts it again

  bool IsInit() const { return isInited; }
  bool CheckSDK() const { return isInited; }
  bool IsSignedIn() const { return isInited && sdkLoginRet; }  // false for a player who logged in by name
  bool IsAccountBinding() const;  // linked with another account, so that the player can find the town again
  static SDKAccountType AccountType();
  static void SetAccountType(SDKAccountType type);
  bool isFbLogin() const;

  void Account_Binding();
  void Account_Switch();  // asks first if the player could lose the town
  void Account_Logout();
  void Account_FacebookLogin();

  // --- payments, see DIDAZIzizPayment.cpp

  // Starts a purchase. False when nothing can be sold now. The store gets the result by `NotifyGameContent`,
  // but not when the player cancels; then `IsPaying` becomes false.
  bool Pay_Buy(const std::string& productId);
  static inline std::function<void(const std::string& productId, bool isSuccess, int errorCode,
                                   const std::string& errorMsg)>
      NotifyGameContent = [](const std::string&, bool, int, const std::string&) {};
  bool IsPaying() const { return !payProductId.empty(); }
  void CheckOrder();  // asks for orders without a known result, if there can be any
  // Call this when the player's own town was loaded. It contains everything that is paid, so no answer may
  // come any more.
  void StopWaitingForPayment();

  // --- friends, see DIDAZIzizFriends.cpp

  void FB_UpdateFriendList(const FBFriendListCallBack& checkCB);  // calls back in any case
  void ClearFBFriendList();
  void FB_InviteFriends();

  // --- answers of the kits

  void InitSdkHandler(const std::string& text);
  void LoginHandler(const std::string& text);
  void AccountBindHandler(const std::string& text);
  void PayHandler(const std::string& text);
  // Only for scripts: whether an answer tells a success.
  static bool IsNormalSdkAckSucess(const std::string& text) { return GetSdkAck<SDKInitAck>(text).code == 0; }

 private:
  void RegisterAllHandler();
  void InitSDK(bool);
  void Login();
  void BindAccount();
  void SwitchAccount();
  void LoginFacebook();
  void OnSwitchAccount();
  void TellStart(int errorCode, const std::string& errorMsg);
  void RefreshToken(const Delegate<void()>& done = {});  // the token of the social network

  void Pay(const std::string& productId, QbPayType payType);
  void TakePaid(const SDKPayAck& ack);
  void WaitForPayment(float seconds);
  static void ShowLoading();
  static void HideLoading();

  void onFacebookGetSelfInfo(const std::string& error, const std::string& text);
  void onFacebookApiCB(const std::string& error, const std::string& text);
  void TakeFriends(const Value& people);
  void TellFriendList();

  // Runs when it is called, or after a while when nobody does so; once.
  static Delegate<void()> AtLast(const Delegate<void()>& action);

  // Reads an answer of the kit. If it can't be read, it counts as a failure. The kit may leave out what is 0,
  // but without a code nothing was paid: `needsCode`.
  template <class T>
  static T GetSdkAck(const std::string& text, bool needsCode = false)
  {
    T ack;
    if (!ReadAck(text, TypeOf<T>(), &ack, needsCode)) {
      ack = T();
      ack.code = unreadable;
    }
    return ack;
  }
  static bool ReadAck(const std::string& text, const Type& type, void* ack, bool needsCode);

  static constexpr int unreadable = -1;

  SDKInitCallBack initCallBack;
  bool isGooglePlay = false;
  bool isInited = false;
  bool isLogin = false;  // the login panel waits for a success
  bool hasAccessToken = false;

  std::string payProductId;  // the product that is being bought
  int purchase_ = 0;         // the number of this purchase
  bool needCheckOrder = false;
  bool isCovered_ = false;

  std::vector<FBFriendListCallBack> fbFriendListCB;  // those who wait for it
  int friendQuestion_ = 0;                           // how often the network was asked for friends
  OrderedMap<std::string, FBFriendData> fbFriendList;
};
