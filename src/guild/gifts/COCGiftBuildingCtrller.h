#pragma once

#include <memory>

#include "building/ConstructionCtrller2.h"
#include "guild/gifts/COCGiftInfo.h"
#include "guild/members/COCNetStatus.h"
#include "ui/tips/MapBubbleTipUI.h"

// The gift house of the player's guild. Bubbles show the gifts that wait for the player. A tap takes them, or
// opens the gift board. As long as the guild's houses are locked, it shows their whole yard.
class COCGiftBuildingCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  // These states begin when the player's entry on the board is known.
  struct COCGiftState {
    static constexpr int Idle = 10, GetGift = 11;
  };

  Ref<Object> m_GOBubblePos;  // the bubbles are shown above it

  bool UseNewDepth() const override { return false; }
  std::optional<Grid> eGrid() const override;
  void ReDepth(const Grid& grid) override;
  void SetItem(const PutItemPtr& item) override;
  std::string Introduction() const override;
  void _OnRegisterState() override;
  int _OnGetCurrentState(int state) override;
  void _OnFinish(bool alreadyInMap) override;
  void _OnClicked(int state) override;
  void UpdateGetGiftState();

 protected:
  void Awake() override;
  void OnDisable() override;
  void Update() override;

 private:
  void __RequestGiftInfo(const Delegate<void()>& callback = {});
  void OnBoard(COCNetStatus status, std::shared_ptr<COCGiftInfo> board);
  void Derive();
  void OnGuildChanged(const std::string& name, const Args& args);
  void OnYardPressed(const std::string& name, const Args& args);
  void OpenOnTap();
  void TakeGifts();
  void __GetGift();
  void ThankDonors() const;
  Vec3 Middle() const;

  const std::shared_ptr<COCGiftInfo> m_GiftInfo = std::make_shared<COCGiftInfo>();
  Ref<MapBubbleTipUI> m_BubbleUI;  // only in the player's own town, when the house is ready
  int m_NextUpdateGiftInfoTime = -1;
  Event<> m_RequestSuccess;  // called when the board has come
  int fetches_ = 0;          // requests for the board that aren't answered yet
  Grid m_LockSpecialSize;    // the end of the yard
};
