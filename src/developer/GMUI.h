#pragma once

#include <optional>

#include "engine/windows/UIBasePanel.h"
#include "platform/widgets/InputField.h"

// The developers' console. It gives money and things, visits any town, and changes how the game runs. The
// main screen has a button for it when the setting `GmEnable` is on.
class GMUI : public UIBasePanel {
  REFLECTED
 public:
  Ref<InputField> CoinInput, DiamondInput, ExpInput, ActionIDInput, ItemCountInput, TargetUserId,
      TargetFramerate, MoveDelta;
  Ref<Label> GuidanceStatus, DeviceDPI, m_lblSDK;

  void InitPanel() override;
  void OnOpen(const Args& args) override;

 private:
  void GiveCoins(Object* button);
  void GiveGems(Object* button);
  void GiveExp(Object* button);
  void GiveItem();
  void Visit();
  void SwitchGuidance();
  void PostBehaviours();
  void PostFrameRates();
  void SetFrameRate();
  void SetMoveDelta();
  void OnClickSDK(bool isSdk);

  void ShowGuidance();
  void Give(const char* entity, const Ref<InputField>& field, const Delegate<void(int count)>& given);
  static std::optional<int> Number(const Ref<InputField>& field);
};
