#pragma once

#include <functional>
#include <memory>
#include <string>

#include "accounts/SDKAccountType.h"
#include "core/Singleton.h"
#include "platform/base/Delegate.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/Type.h"
#include "sdk/AbsQbSdk.h"
#include "sdk/SdkAnswers.h"

// The player's account, purchases for real money, and friends from the social network. The kits behind it
// answer when they like, and perhaps never.
class DIDAZIziz : public SingletonProvider<DIDAZIziz> {
 public:
  using SDKInitCallBack = Delegate<void(bool isLogin, int errorCode, const std::string& errorMsg)>;
  using FBFriendListCallBack = Delegate<void()>;

  static inline int refreshCnt = 0, refreshSuccessCnt = 0;  // how often the social network has answered

  std::shared_ptr<SDKLoginAck> sdkLoginRet;      // the last login that succeeded; none before the first
  OrderedMap<std::string, PayData> PayDataDict;  // the orders of this run, by their ids

  // --- the account

  // Logs in for the login panel, whose callback hears of the first success and of failures before it. False
  // while the kit is still starting.
  bool Init_SDK(bool isGooglePlay, const SDKInitCallBack& initCB);
  // Starts the kit without a login, for a player who came by a name: it sells to everybody.
  void StartForPayments();
  void GiveUpStart();  // the kit is silent: the next `Init_SDK` starts it again

  bool IsInit() const { return isInited; }
  bool CheckSDK() const { return isInited; }
  bool IsSignedIn() const { return isInited && sdkLoginRet; }  // else the player came by a name
  bool IsAccountBinding() const;  // linked with some other account, by which the town can be found again
  static SDKAccountType AccountType();
  static void SetAccountType(SDKAccountType type);
  bool isFbLogin() const;

  void Account_Binding();
  void Account_Switch();  // asks first when the town could get lost
  void Account_Logout();
  void Account_FacebookLogin();

  // --- payments, see DIDAZIzizPayment.cpp

  // False when nothing can be sold now. The store hears what comes of it by `NotifyGameContent`, but nothing
  // when the player changes his mind: ask `IsPaying`.
  bool Pay_Buy(const std::string& productId);
  static inline std::function<void(const std::string& productId, bool isSuccess, int errorCode,
                                   const std::string& errorMsg)>
      NotifyGameContent = [](const std::string&, bool, int, const std::string&) {};
  bool IsPaying() const { return !payProductId.empty(); }
  void CheckOrder();  // asks for orders whose outcome is unknown, if there may be any

  // --- friends, see DIDAZIzizFriends.cpp

  void FB_UpdateFriendList(const FBFriendListCallBack& checkCB);  // which hears in any case
  void ClearFBFriendList();
  void FB_InviteFriends();

  // --- answers of the kits

  void InitSdkHandler(const std::string& text);
  void LoginHandler(const std::string& text);
  void AccountBindHandler(const std::string& text);
  void PayHandler(const std::string& text);

 private:
  void RegisterAllHandler();
  void InitSDK();
  void Login();
  void BindAccount();
  void SwitchAccount();
  void LoginFacebook();
  void OnSwitchAccount();
  void TellStart(int errorCode, const std::string& errorMsg);
  void RefreshToken(const Delegate<void()>& done = {});  // of the social network

  void Pay(const std::string& productId, QbPayType payType);
  void TakePaid(const SDKPayAck& ack);
  void WaitForPayment();
  void ShowLoading();
  void HideLoading();

  void onFacebookGetSelfInfo(const std::string& error, const std::string& text);
  void onFacebookApiCB(const std::string& error, const std::string& text);
  void TakeFriends(const Value& people);
  void TellFriendList();

  // Runs when it is called, or after a while when nobody does so; once.
  static Delegate<void()> AtLast(const Delegate<void()>& action);

  // What the kit says; one that can't be read counts as a failure.
  template <class T>
  static T GetSdkAck(const std::string& text)
  {
    T ack;
    if (!ReadAck(text, TypeOf<T>(), &ack)) {
      ack = T();
      ack.code = unreadable;
    }
    return ack;
  }
  static bool ReadAck(const std::string& text, const Type& type, void* ack);

  static constexpr int unreadable = -1;

  SDKInitCallBack initCallBack;
  bool isGooglePlay = false;
  bool isInited = false;
  bool isLogin = false;  // the login panel waits for a success
  bool hasAccessToken = false;

  std::string payProductId;  // of the purchase under way
  int purchase = 0;          // its number
  bool needCheckOrder = false;
  bool isCovered = false;
  int originLoadingMumDepth = 0;

  std::vector<FBFriendListCallBack> fbFriendListCB;  // those who wait for it
  OrderedMap<std::string, FBFriendData> fbFriendList;
};
