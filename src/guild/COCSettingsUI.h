#pragma once

#include <memory>

#include "engine/UIBasePanel.h"
#include "guild/UISelectWithArrowCOCJoinType.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/UISelectWithArrowInt.h"

class COCInfo;

// Where those who lead a guild choose its sign and colours, and who may join.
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
    Delegate<void(const COCSettingsInfo&)> okCallback;  // once the server has taken them
  };

  Ref<UISelectWithArrowInt> m_LogoSelectUI, m_JoinLevelLimitSelectUI, m_CountrySelectUI;
  Ref<UISelectWithArrowCOCJoinType> m_JoinTypSelectUI;
  Ref<Sprite> m_SpriteLogo, m_SpriteCountry;
  Ref<Sprite> m_SignLogo, m_SignCountry;  // both as they will look
  Ref<Label> m_LBJoinType, m_LBLevelLimit;

  void OnOpen(const Args& args) override;

 private:
  void ShowSign(const Ref<Sprite>& choice, const Ref<Sprite>& sign, const std::string& picture);
  void __OnBtnOKClicked();

  std::shared_ptr<COCInfo> m_COCInfo;
  Delegate<void(const COCSettingsInfo&)> m_OkCallback;
};
