/*
 * Gathers lists of classes from the known ones in three ways: by asking IsPatchable, by a fixed
 * list of names, and by their base classes. It also lists the namespaces in which the classes
 * stand. The lists of classes hold pointers to data that `classes_` keeps, so they are valid only
 * as long as its entries are.
 */
#include "HotfixCfg.h"

#include <algorithm>
#include <sstream>

#include "Patchable.h"
#include "config/data/texts.h"

namespace {

constexpr const char* picked =
    "InstructorGuidance AnimationGuidance DialogGuidance GuidanceTip BeginnerGuidance Guidance "
    "GuideTrigger Focus TouchCamera Messenger MessengerHelper CSEventHandlersRegister "
    "RankJournalTemplateUI AchievementCtrller AchievementEvent AchievementHandler AchievementInfo "
    "AchievementItem AchievementPanel AchievementProxy AchievementTipUI AchievementView "
    "ThingFactoryUI FactoryThingItem GameObjectExtends tk2dMixedSprite GameDragDecorateItem "
    "GameDragDropItem GameDragDropThing ZEVediziZizare DIDAZIziz SkeletonAnimResourceDataInternal "
    "SkeletonAnimSlotRegionChangerData SkeletonAnimSlotRegionChanger SkeletonAnimSpriteManager FXS "
    "EFXData HintManager OpenPanelManager PanelDepth PanelParam EntityBehaviour GainEntityBehaviour "
    "ReachLevelEntityBehaviour EntityParam EntityAnimParam EntityConditionParam ReduceEntityBehaviour "
    "EntityManager EntityBehaviourUtil EntityData ExtDropData ExtDropInitAckData SensitiveExpression "
    "UIItemAnimData UserExpChangedData UserLevelChangedData UserCurrencyChangedData "
    "UserItemChangedData Http::HttpRequest Request RequestPacker RequestPackerData "
    "RequestQueueManager RequestQueue ServiceManager Utility ConfigManagerAdditional LanguageConfig "
    "DataManager ServerTime Heartbeat::HeartBeat Heartbeat::HeartBeatData LoadingPanel TextID "
    "WindowName APINameConst StringFormat TimerWrap TimeStringFormat UntilLastCall";
constexpr std::string_view bases[] = {
    "UIBasePanel",    "Proxy",           "ThingCtrller", "BaseCSEventHandler",
    "SingleInstance", "DataWrapContent", "Request",      "DataWrapContentItem"};

}  // namespace

HotfixCfg::Types HotfixCfg::by_namespace_KelFramework() const
{
  Types types;
  for (const auto& [name, entry] : classes_.all()) {
    if (IsPatchable(entry.info)) types.push_back(&entry.info);
  }
  return types;
}

HotfixCfg::Types HotfixCfg::by_field() const
{
  Types types;
  std::istringstream names(picked);
  for (std::string name; names >> name;) {
    // A name that finds no class is passed over.
    if (const auto* entry = classes_.Find(name)) types.push_back(&entry->info);
  }
  return types;
}

HotfixCfg::Types HotfixCfg::subTypes() const
{
  Types types;
  // A class that derives from two of these bases is in the list twice.
  for (const std::string_view base : bases) {
    const Types derived = GetTypesByBaseType(base);
    types.insert(types.end(), derived.begin(), derived.end());
  }
  return types;
}

HotfixCfg::Types HotfixCfg::GetTypesByBaseType(std::string_view baseType) const
{
  Types types;
  for (const auto& [name, entry] : classes_.all()) {
    // Classes in a namespace without a name are known only in their own file.
    const bool isNamed = name.find('?') == std::string::npos;
    if (isNamed && IsSubClassOf(entry.info, baseType)) types.push_back(&entry.info);
  }
  return types;
}

bool HotfixCfg::IsSubClassOf(const Class& type, std::string_view baseType) const
{
  return std::any_of(type.bases.begin(), type.bases.end(), [&](std::string_view base) {
    // "Kel::Proxy" is compared as "Proxy", so the namespace of the base doesn't matter. Without a
    // colon, rfind gives npos, and adding 1 wraps around to 0, which keeps the whole name.
    if (base.substr(base.rfind(':') + 1) == baseType) return true;
    const auto* entry = classes_.Find(base, type.name);
    // Goes on to the bases of the base. One that isn't found ends its branch. The check against
    // `type` is for a base name that leads back to the class itself, which would otherwise repeat
    // this call without end.
    return entry && &entry->info != &type && IsSubClassOf(entry->info, baseType);
  });
}

std::vector<std::string> HotfixCfg::CollectNameSpace() const
{
  std::vector<std::string> names;
  for (const auto& [name, entry] : classes_.all()) {
    // Each namespace is taken once, at the first class in the order of names that stands in it.
    if (std::find(names.begin(), names.end(), entry.info.nameSpace) == names.end())
      names.push_back(entry.info.nameSpace);
  }
  return names;
}
