#pragma once

#include <memory>

#include "engine/windows/UIBasePanel.h"
#include "guild/hall/UISelectWithArrowCOCJoinType.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/dialogs/UISelectWithArrowInt.h"

class COCInfo;

// The window in which the head and the deputies choose the guild's sign and colours, and who can join.
class COCSettingsUI : public UIBasePanel {
  REFLECTED
 public:
  struct COCSettingsInfo {
    int logo = -1;
    COCJoinType joinType = COCJoinType::Everyone;
    int joinLevelLimit = 0, countryId = 0;
  };
  struct ShowParam {
    std::shared_ptr<COCInfo> cocInfo;
    Delegate<void(const COCSettingsInfo&)> okCallback;  // called when the server has saved them
  };

  Ref<UISelectWithArrowInt> m_LogoSelectUI, m_JoinLevelLimitSelectUI, m_CountrySelectUI;
  Ref<UISelectWithArrowCOCJoinType> m_JoinTypSelectUI;
  Ref<Sprite> m_SpriteLogo, m_SpriteCountry;
  Ref<Sprite> m_SignLogo, m_SignCountry;  // show how both will look
  Ref<Label> m_LBJoinType, m_LBLevelLimit;

  void OnOpen(const Args& args) override;

 private:
  void ShowSign(const Ref<Sprite>& choice, const Ref<Sprite>& sign, const std::string& picture);
  void __OnBtnOKClicked();

  std::shared_ptr<COCInfo> m_COCInfo;
  Delegate<void(const COCSettingsInfo&)> m_OkCallback;
};
