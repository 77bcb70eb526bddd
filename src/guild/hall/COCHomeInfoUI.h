#pragma once

#include <memory>

#include "guild/members/COCNetStatus.h"
#include "platform/scene/Object.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Sprite.h"

class COCInfo;

// Shows sign, name, level and rules of the player's guild, with buttons to change its settings and to leave
// it.
class COCHomeInfoUI : public Component {
  REFLECTED
 public:
  Ref<Sprite> m_SpriteCOCLogo, m_SpriteCOCCountry;
  Ref<Label> m_LBCOCName, m_LBMember, m_LBJoinType, m_LBJoinLimit, m_LBCOCTag, m_LBCOCLevel, m_LBPBExp,
      m_LBQuit;
  Ref<ProgressBar> m_PBExp;
  Ref<EventListener> m_BtnQuit, m_BtnSettings;

  void Show(const std::shared_ptr<COCInfo>& cocInfo);
  void Hide() { object()->SetActive(false); }  // only for scripts

 private:
  void __RefreshUI();
  void ShowExperience();
  void AskToQuit(bool isHead);
  void OpenSettings();

  std::shared_ptr<COCInfo> m_COCInfo;
};
