#pragma once

#include <memory>
#include <string>

#include "core/news/Proxy.h"
#include "items/town/UserChangedData.h"
#include "net/records/people.h"
#include "net/records/profile.h"
#include "platform/base/Event.h"
#include "platform/base/Reflected.h"

// The ids of currencies.
enum class ItemType {
  None = -1,
  Gem = 10000001,
  Token = 11000001,
  CocExp = 16000001,
  CocMoney = 18000001,
  CollectionCoin = 18000002,
  Coupon = 18000003
};

// How many trees of friends the player has watered on one day, and the time of the last one.
struct AssistantInfo {
  REFLECTED_RECORD
  int count = 0;
  int theLastTime = 0;

  int Today() const;
  void CountOne();
};

// The player's card, which others see.
struct PersonalInfo {
  ::AssistantInfo AssistantInfo;
  int userId = 0;
  int playerIconId = 0;
  std::string nickName;
};

// The player's level, experience, currencies, town name and language. The reply of "game.init" fills it, and
// gains and costs change it. Windows that show them listen here.
class UserDataManager : public Proxy<UserDataManager>, public IProxy {
 public:
  std::shared_ptr<Vo::ModuleProfile> user;
  std::shared_ptr<Vo::ModuleProfileInfo> userInfo, cashInfo, verdaniaInfo;
  std::shared_ptr<Vo::ModulePayment> userPayment;
  PersonalInfo personalInfo;
  int cocMoney = 0;
  int coupon = 0;
  int UserLanguage = 10;  // English

  Event<const UserExpChangedData&> OnUserExpChangedCallback, OnUserExpChangedAnimCallback;
  Event<const UserLevelChangedData&> OnUserLevelChangedCallback;
  Event<const UserCurrencyChangedData&> OnCurrencyChangedCallback;
  Event<const UserItemChangedData&> OnItemChangedCallback, OnItemAnimFunction;

  void NewOrClear() override {}
  void Init(const GameInitAck& ack) override;
  bool IsNeeded() const override { return true; }
  bool IsRobot() const;

  int GetMaxLevel() const;
  // All experience that this level needs; -1 stands for the player's own level.
  int GetMaxExp(int level) const;
  int GetLevelByExp(int exp) const;

  int UserLevel() const { return user ? user->level : 0; }
  bool IsBeginner() const { return UserLevel() < 8; }  // hints tell how everyday things are done
  int UserExp() const { return user ? user->exp : 0; }
  void SetUserExp(int exp);  // finds the level again from the experience
  void AddUserExp(int exp, bool hasAnim, bool refreshMainUI = true, bool checkLevelUpUI = true);
  void AddUserExp(int exp, bool hasAnim, Vec3 startPos, bool refreshMainUI = true,
                  bool checkLevelUpUI = true);
  void ChangeExpAnimation(int oldExp, int newExp, Vec3 scrPos);

  int GetCurrency(int type) const;  // 0 for an unknown id
  void SetCurrency(int type, int count);
  void AddCurrency(int type, int count, bool hasAnim);
  void AddCurrency(int type, int count, bool hasAnim, Vec3 startPos);
  bool CheckEnoughCurrency(int type, int count) const;
  int collectionCoin() const;  // kept by the collection's data holder
  void SetcollectionCoin(int count);
  void AddDebris(int itemid, int count, bool hasAnim, Vec3 pos);

  void SetUserLanguage(int lang);
  void ClearCallback();

 private:
  bool IsCurrency(int type) const;
  void Store(int type, int count);
  void RaiseLevels(const UserExpChangedData& change, bool report);
  void TellExp(UserExpChangedData& data);

  std::shared_ptr<Vo::FriendInfo> robot_;  // the player whose town everybody can visit
};
