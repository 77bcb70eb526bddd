/*
 * Turns one entry into what a cell shows, either a player's row or a heading, and passes taps on
 * to `onVisit`. `UpdateData` switches the parts on or off, fills in the player and then calls
 * `ShowMarks`, which also runs alone when only the marks have changed. An entry may be null, and a
 * heading has no `info`.
 */
#include "social/FriendCell.h"

#include <array>

#include "items/town/FriendProxy.h"
#include "items/town/PlayerUtility.h"
#include "items/town/SentText.h"
#include "platform/base/Reflection.h"
#include "ui/parts/CutText.h"

REFLECT(FriendCell, DataWrapContentItem, FriendState, HelpState, VisitState, FBState, LevelBg, NewImg, RedImg,
        Robot, Ground, HeadIcon, LevelTxt, NameTxt, Touch, Visit)

namespace {

constexpr std::array grounds{"patch_green", "patch_gold", "patch_pink", "patch_blue", "patch_violet"};

std::shared_ptr<FriendEntry> EntryOf(const Value& data)
{
  return data.As<std::shared_ptr<FriendEntry>>();
}

}  // namespace

void FriendCell::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const auto entry = EntryOf(data);
  const std::string key = entry ? entry->key : "";
  object()->name = key;
  // Headings don't react to taps, except the one of the social network, whose tap starts a login
  // or an invitation.
  Touch->SetEnabled(entry && (entry->info || key == FriendProxy::socialNetwork));
  FriendState->SetActive(entry && entry->info);
  HelpState->SetActive(key == FriendProxy::helpersFollow);
  VisitState->SetActive(key == FriendProxy::visitorsFollow);
  FBState->SetActive(key == FriendProxy::socialNetwork);
  if (!entry) return;
  const bool isRobot = entry->info && entry->info->userId == FriendProxy::Instance()->RobotFriendUID();
  Robot->SetActive(isRobot);
  HeadIcon->object()->SetActive(!isRobot);
  LevelBg->SetActive(!isRobot);
  LevelTxt->object()->SetActive(!isRobot);
  if (const auto& info = entry->info) {
    // The id picks the patch, so a player has the same one in each list: id 12 gives 12 % 5 = 2,
    // which is `patch_pink`.
    Ground->spriteName = grounds[static_cast<size_t>(info->userId) % grounds.size()];
    HeadIcon->spriteName = PlayerUtility::ToPlayerIconStr(info->headImgId);
    LevelTxt->SetText(std::to_string(info->userLevel));
    CutText::Set(NameTxt, SentText::Name(info->townName));
  }
  ShowMarks();
  UpdateVisible();  // as other widgets are shown now
}

void FriendCell::ShowMarks()
{
  const auto entry = EntryOf(Data());
  if (!entry) return;
  NewImg->SetActive(entry->isNew);
  RedImg->SetActive(entry->info && FriendProxy::Instance()->IsNeedHelp(entry->info->userId));
}

void FriendCell::Visit()
{
  if (const auto entry = EntryOf(Data())) onVisit(entry->key);
}
