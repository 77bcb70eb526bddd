/*
 * Fills the widgets of a window with a guild's data and builds the texts for it.
 * `RefreshCOCInfoUI` finds the widgets by name below the given object, and takes the shown id from
 * `ShownId` so that both give it the same form.
 */
#include "guild/members/COCUtility.h"

#include "config/TextOf.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCIdExtension.h"
#include "guild/members/COCInfo.h"
#include "items/goods/ID.h"
#include "ui/parts/Utility.h"

void Utility::RefreshCOCInfoUI(const Ref<Object>& go, const COCInfo* cocInfo)
{
  // Without a guild the widgets keep what they showed before; they aren't cleared.
  if (!go || !cocInfo) return;
  SetPicture(go, "sprite_coc_logo", ID::ToCOCLogoResource(cocInfo->cocLogo()));
  SetPicture(go, "sprite_coc_country", ID::ToCOCCountryResource(cocInfo->cocCountryId()));
  SetText(go, "lb_coc_level", std::to_string(cocInfo->cocLevel()));
  SetText(go, "lb_coc_name", cocInfo->cocName());
  SetText(go, "lb_coc_join_type", ID::ToCOCJoinTypeString(static_cast<int>(cocInfo->cocJoinType())));
  SetText(go, "lb_coc_join_level_limit", ID::ToCOCJoinLevelLimitString(cocInfo->cocJoinLevelLimit()));
  SetText(go, "lb_coc_tag", COCUtility::ShownId(*cocInfo));
}

std::string COCUtility::MemberCount(const COCInfo& cocInfo)
{
  return std::to_string(cocInfo.cocMemberCount()) + "/" + std::to_string(cocInfo.cocMemberUpperLimit());
}

std::string COCUtility::ShownId(const COCInfo& cocInfo)
{
  // The mode is looked up on each call. If it changes, a text that is already set keeps the old
  // form until it is set again.
  const bool isTag = COCHelper::idMode == COCHelper::COCIDMode::Tag;
  return isTag ? COCIdExtension::ToCOCTag(cocInfo.cocId()) : std::to_string(cocInfo.cocId());
}

void COCUtility::ShowHelp(const std::string& textId)
{
  Tell::Dialog(DialogParam{
      .msg = TextOf(textId), .alignment = Label::Align::Left, .fontSize = 32, .pivot = Pivot::Top});
}
