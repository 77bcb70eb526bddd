#include "guild/hall/COCCreateUI.h"

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/grid/CommonItemID.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "guild/hall/COCUI.h"
#include "guild/members/COCNetHelper.h"
#include "guild/members/GuildPause.h"
#include "items/goods/EntityManager.h"
#include "items/town/FeatureAnswers.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/base/Uri.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/SensitiveExpression.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(COCCreateUI, COCSubUI, m_InputCOCName, m_GOCreateResource, __OnBtnCreateClicked)

namespace {

EntityData Price()
{
  const auto* rules = ConfigManager::Find<Vd_gameConfig>();
  return EntityManager::GenerateEntity(rules ? rules->cocCreateGold : 0, EntityBehaviourType::Consume,
                                       EntityBehaviourModuleType::Token, CommonItemID::Token);
}

}  // namespace

// The id of the text that tells what is wrong with a name; "" for a good name. The length is limited in
// bytes.
std::string COCCreateUI::FaultOf(const std::string& name) const
{
  const auto* rules = ConfigManager::Find<Vd_gameConfig>();
  const int limit = rules ? rules->cocNameBit : -1;
  if (name.empty()) return "coc_hint_cannotEmpty";
  if (!__IsValidForServer(name) || SensitiveExpression::Instance()->IsSensitive(name))
    return "coc_hint_nameSensitive";
  return limit != -1 && static_cast<int>(name.size()) > limit ? "coc_hint_namelong" : "";
}

void COCCreateUI::Awake()
{
  m_InputCOCName->onValidate = {this, &COCCreateUI::__OnInputCOCNameValidate};
}

void COCCreateUI::Show()
{
  object()->SetActive(true);
  GameObjectExtends::RefreshItemIconUI(m_GOCreateResource, CommonItemID::Token, Price().count, -1, "", true);
}

void COCCreateUI::__OnBtnCreateClicked()
{
  if (Ui::IsDoubleTap()) return;  // after the first half the player may already have a guild
  // Say this first. Otherwise the player may buy coins that can't be used yet.
  if (GuildPause::Left() > 0) {
    return COCNetHelper::Instance()->ShowNetStatusInfo(COCNetStatus::CanntEnterCOCWithin, {},
                                                       {GuildPause::QuitTime()});
  }
  // Remove spaces around the name, as nobody can see them.
  const std::string name(Text::Trim(m_InputCOCName->text()));
  if (const std::string fault = FaultOf(name); !fault.empty()) return Tell::Dialog(fault);
  const EntityData price = Price();
  if (!EntityManager::Instance()->Check(price)) return FeatureAnswers::OpenRecharge(price.itemDefId, true);
  const auto answered = [price](COCNetStatus status, int, int lastQuitTime) {
    if (status != COCNetStatus::Success)
      return COCNetHelper::Instance()->ShowNetStatusInfo(status, {}, {lastQuitTime});
    EntityManager::Instance()->Do(price);
    COCUI::Enter();
  };
  COCNetHelper::Instance()->SendCreate(Uri::EscapeText(name), {TownStay::Now(), answered});
}
