/*
 * Decides which methods scripts read like fields, and finds the setter that belongs to such a
 * getter. The rule goes by the form of the name, and two fixed lists hold the exceptions: names
 * that are getters against the rule, and names that are not although they fit it. CheckGetters
 * compares both lists with the known classes and throws when a listed name belongs to no method
 * without parameters.
 */
#include "Getters.h"

#include <algorithm>
#include <cctype>
#include <set>
#include <stdexcept>

namespace {

using Names = std::set<std::string_view>;

// The names are views of the text, so it must live as long as the set. Both lists below are string
// literals, which last for the whole run.
Names Split(std::string_view text)
{
  Names names;
  for (const Token& word : ReadTokens(text)) names.insert(word.text);
  return names;
}

// These don't fit the rule, as they begin with a capital letter, an underscore or "get".
const Names moreGetters = Split(
    "__keyForCurrentSale __maxPageNumber __maxValidPageNumber __minPageNumber __minValidPageNumber "
    "_IsResizeCollider _talkingDeltaTime _talkingTxt AccelerateCost AccountType AchievementInfoList Activies "
    "AdvancedUIList AirTicketConfig AirTicketCount AppVersion Asset AssetDir Available AvailableRewordCount "
    "BonusProgress BuildingRankList Bundle BundlesPathWithoutFileProtocol BundlesPathWithProtocol Bytes "
    "CanAddProduct CanGetRewards CanHarvestReward CanShowSlots Center Channel CheckUI COCId COCName "
    "CollectorBtnPos Comp CurrentCameraZoom CurrentGuide CurrentPanelName CurrentPanelPriority CurrentSprite "
    "CurrentSpriteId Data Datas Depth Desc DisableOrderUseTips DocumentResourcesPath "
    "DocumentResourcesPathWithoutFileProtocol DoorGrids EnableTkCamera FirstTime FlipScalar FlipX FloorGrids "
    "FlowerStatus FrameworkRoot GetCanProductSlot GetCurDownloadSize getCurJoinCount GetDownloadSize "
    "getEndTime getEventConfig getMaxJoinCount getOpenTime GetPackageUpdateUrl getPartyConfig getResources "
    "GetResourceState GetResourceVersion getRewardTime GetServerUrl getUnlockLv GridId GridNum GuideGroup "
    "HarvestTime HasFailCallBack HasStarted IconPath ID Imp InitSuccess InstanceAsset InviterId InviterName "
    "IsAccountBinding IsActive IsBeenReleaseNow IsClickable IsComplete IsCompleted IsDisposed IsDone "
    "IsDoorOpen IsDraging IsEnable IsEnabled IsEnabledMapControl IsError IsFinished IsFunctionOpen IsHelp "
    "IsInFriends IsInit IsInteractable IsIsAdBtnAvailable IsMarkAsRequestSent IsMostPopular IsMusic IsOk "
    "IsPaying IsPlaying IsReadyDisposed IsRecommend IsRepeat IsRobot IsSound IsSuccess IsTreeReviveUserValid "
    "IsUnlcok IsUnlock IsValid IsVisTrainRedPoint IsWifi Item LanguageIndex Layer LeftWallGrids "
    "LevelGiftHasBubble LikeTotalNumConfig LoadSpeed Mat MaxFriendCount MaxProgressTime MineCfg "
    "MissionCocList Mode NetAvailable OnClick Position Progress ProgressTime Rate ReadList RealIndex "
    "RefCount RemainingProgressTime RequestData ResourceUrl ResultAudioClip RewardId RightWallGrids "
    "RobotFriendUID ScreenMousePosition ScreenPosition SDKConfigDebugMode SearchResultCode SelfFriendCode "
    "SelfID ServerConfig ServerSecond ShaderAsset ShouldBeWithinFlowerShop SignHasBubble SinglePosition "
    "SingleX SingleY Size SLoginPanel Sprite State Status StepId StoryConfigList Target Text TheAsset "
    "Timeout TimeScale TrackIdle TrackInitGrid Type UIRoot UpdateState Url UserExp VersionInfo WallGrids "
    "WaylaidLogEnable WebUrl WebUrlVersion WorldMousePosition Www X Y Zero");
// These begin with a small letter and not with "get", and still don't count as getters.
const Names noGetters = Split(
    "bHint calculateNewPos check_Android check_DeviceProfiles checkTimeout formatOS internetReachability "
    "isGuildFinished isVisitGuidaFinished logout playAnim seedOrSeeding");

}  // namespace

bool IsGetter(const Classes::Entry& owner, const Function& method)
{
  const std::string& name = method.name;
  if (!method.parameters.empty() || method.result.empty() || method.result == "void") return false;
  // This compares addresses, so `method` must be one of the objects in `owner.methods`. A copy
  // would meet its original there and count as overloaded.
  const auto isOverload = [&](const Function* other) { return other != &method && other->name == name; };
  if (std::any_of(owner.methods.begin(), owner.methods.end(), isOverload)) return false;
  // A name like "itemCount" fits the rule and needs no entry, while "GridId" is a getter only
  // because it is listed.
  const bool isNamedSo = std::islower(name[0]) && !name.starts_with("get");
  return isNamedSo ? !noGetters.contains(name) : moreGetters.contains(name);
}

const Function* FindSetter(const Classes::Entry& owner, const std::string& getter)
{
  std::string name = "Set" + getter;
  // "Set" fills the places 0 to 2, so place 3 is the first letter of the getter, and "depth" gives
  // "SetDepth".
  name[3] = static_cast<char>(std::toupper(name[3]));
  const auto found = std::find_if(owner.methods.begin(), owner.methods.end(), [&](const Function* method) {
    // The spelling "Setdepth" is accepted as well. The first match in the order of the methods
    // wins.
    return (method->name == name || method->name == "Set" + getter) && method->parameters.size() == 1;
  });
  return found == owner.methods.end() ? nullptr : *found;
}

void CheckGetters(const Classes& classes)
{
  Names unknown = moreGetters;
  unknown.insert(noGetters.begin(), noGetters.end());
  for (const auto& [name, type] : classes.all()) {
    for (const Function* method : type.methods) {
      // Neither the result nor overloads matter here, since the names that are no getters must be
      // found too.
      if (method->parameters.empty()) unknown.erase(method->name);
    }
  }
  // The message gives only the first name that is left, in the order of the set.
  if (!unknown.empty())
    throw std::runtime_error("Getters.cpp lists " + std::string(*unknown.begin()) +
                             ", but no getter has this name");
}
