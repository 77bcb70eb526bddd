/*
 * Lets the player choose a guild's logo, country, join type and level limit, and sends the choice
 * to the server. OnOpen connects the selectors with the pictures and labels, then offers them
 * their values with the guild's current one selected. The choice stays in the selectors until
 * __OnBtnOKClicked reads it. The shared COCInfo changes after the server has accepted, so a
 * refusal leaves it as it was.
 */
#include "guild/hall/COCSettingsUI.h"

#include <numeric>

#include "guild/members/COCInfo.h"
#include "guild/members/COCInfoHelper.h"
#include "guild/members/COCNetHelper.h"
#include "items/goods/ID.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"

REFLECT(COCSettingsUI, UIBasePanel, m_LogoSelectUI, m_JoinLevelLimitSelectUI, m_CountrySelectUI,
        m_JoinTypSelectUI, m_SpriteLogo, m_SpriteCountry, m_SignLogo, m_SignCountry, m_LBJoinType,
        m_LBLevelLimit, __OnBtnOKClicked)

namespace {

// If the guild has a value that isn't in the tables, the first one of the list is selected.
template <class Selector, class T>
void Offer(const Ref<Selector>& selector, const std::vector<T>& values, T chosen)
{
  const bool isThere = std::ranges::count(values, chosen) > 0;
  // An empty list has no front, so the guild's own value is passed on then. With levels from 1 to
  // 60, a limit of 0 isn't in the list and 1 is selected.
  selector->Show({.items = values, .defaultValue = isThere || values.empty() ? chosen : values.front()});
}

}  // namespace

void COCSettingsUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  const auto param = Arg<std::shared_ptr<ShowParam>>(args, 0);
  // Without a guild, a blank COCInfo supplies the starting values, so the code below can read
  // m_COCInfo without a null check.
  m_COCInfo = param && param->cocInfo ? param->cocInfo : std::make_shared<COCInfo>();
  m_OkCallback = param ? param->okCallback : Delegate<void(const COCSettingsInfo&)>();
  // The callbacks are set before Offer shows the selectors, so a selection reported during that
  // call already reaches its picture or label.
  m_LogoSelectUI->selectCallback = {
      this, [this](int, int logo) { ShowSign(m_SpriteLogo, m_SignLogo, ID::ToCOCLogoResource(logo)); }};
  m_CountrySelectUI->selectCallback = {this, [this](int, int country) {
                                         ShowSign(m_SpriteCountry, m_SignCountry,
                                                  ID::ToCOCCountryResource(country));
                                       }};
  m_JoinTypSelectUI->selectCallback = {
      this, [this](int, COCJoinType type) {
        m_LBJoinType->SetText(ID::ToCOCJoinTypeString(static_cast<int>(type)));
      }};
  m_JoinLevelLimitSelectUI->selectCallback = {
      this, [this](int, int level) { m_LBLevelLimit->SetText(ID::ToCOCJoinLevelLimitString(level)); }};

  const COCInfoHelper& rules = *COCInfoHelper::Instance();
  // A highest level of 3 gives 1, 2, 3. Even for 0 there is one entry, so the selector has
  // something to offer.
  std::vector<int> playerLevels(std::max(UserDataManager::Instance()->GetMaxLevel(), 1));
  std::iota(playerLevels.begin(), playerLevels.end(), 1);
  const std::vector joinTypes{COCJoinType::Everyone, COCJoinType::Request, COCJoinType::Invite};
  Offer(m_LogoSelectUI, rules.GetAllLogo(), m_COCInfo->cocLogo());
  Offer(m_JoinTypSelectUI, joinTypes, m_COCInfo->cocJoinType());
  Offer(m_JoinLevelLimitSelectUI, playerLevels, m_COCInfo->cocJoinLevelLimit());
  Offer(m_CountrySelectUI, rules.GetAllCountry(), m_COCInfo->cocCountryId());
}

void COCSettingsUI::ShowSign(const Ref<Sprite>& choice, const Ref<Sprite>& sign, const std::string& picture)
{
  choice->spriteName = sign->spriteName = picture;
}

void COCSettingsUI::__OnBtnOKClicked()
{
  const COCSettingsInfo chosen{m_LogoSelectUI->currentSelect(), m_JoinTypSelectUI->currentSelect(),
                               m_JoinLevelLimitSelectUI->currentSelect(), m_CountrySelectUI->currentSelect()};
  // The answer works with its own copies of the choice, the guild and the callback, because OnOpen
  // may have replaced the members by then.
  const auto saved = [=, this, guild = m_COCInfo, told = m_OkCallback](COCNetStatus status) {
    if (status != COCNetStatus::Success) return COCNetHelper::Instance()->ShowNetStatusInfo(status);
    guild->ChangeLogo(chosen.logo);
    guild->ChangeJoinType(chosen.joinType);
    guild->ChangeJoinLevelLimit(chosen.joinLevelLimit);
    guild->ChangeCountry(chosen.countryId);
    // If the window now belongs to another guild, it stays open. The accepted values are still
    // stored in the old guild and reported.
    if (m_COCInfo == guild) Close();
    told(chosen);
  };
  COCNetHelper::Instance()->SendSaveOperate(chosen.logo, static_cast<int>(chosen.joinType),
                                            chosen.joinLevelLimit, chosen.countryId, {this, saved});
}
