/*
 * Puts fruit trees on the map and keeps their pictures in step with the records in TreeProxy. An
 * item comes either from a building that has a tree record or from a drop, which creates both
 * records and asks the server to plant the tree. From then on a controller finds its record by
 * cell, again and again, and derives the picture, the touch outline, the water mark and the letter
 * from it. A tap refreshes this state first and then opens the window that suits it.
 */
#include "farm/TreeCtrller.h"

#include "core/news/Session.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "farm/ThanksLetter.h"
#include "farm/TreeRequests.h"
#include "items/town/BuildingProxy.h"
#include "items/town/DataUtility.h"
#include "items/town/MissionReports.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ThingDrop.h"
#include "map/things/ThingKinds.h"
#include "net/records/town.h"
#include "platform/base/Json.h"
#include "platform/base/Reflection.h"
#include "platform/sprites/MapSprite.h"
#include "ui/drag/tk2dUIItemWrapper.h"

REFLECT(TreeCtrller, ThingCtrller, m_spriteRenderer, AssistantMark, letter)

namespace {

// A building without a tree record gives an empty list.
std::vector<PutItemPtr> TreeOf(const BuildingInfoPtr& building)
{
  const auto tree = TreeProxy::Automatic()->GetTree(building->startGrid);
  if (!tree) return {};
  const auto item = std::make_shared<TreePutItem>();
  item->itemInfo = building->itemInfo;
  item->treeInfo = tree;
  return {item};
}

PutItemPtr PlantTree(const ThingDrop& drop)
{
  const auto tree = TreeProxy::Automatic()->AddTree(drop.start, drop.defId);
  const auto building = BuildingProxy::Automatic()->AddBuidingInfo(drop.start, drop.defId);
  // Both records must exist before the request is sent. If one is missing, the result is null and
  // the server hears nothing.
  if (!tree || !building) return {};
  // The server gives the tree its number.
  const auto onPlanted = [tree, building](const Value& answer) {
    const auto record = DataUtility::CopyDataStructure<Vo::Tree>(answer.As<Json>()["Tree"]);
    // Tree and building must carry the same decorId, because TreeProxy finds the cell of a loaded
    // tree through the building with that number.
    if (record) tree->tree->decorId = building->building->decorId = record->decorId;
  };
  std::make_shared<TreePlantReq>(drop.userId, drop.start, drop.end, drop.blockIds, drop.orient, drop.time,
                                 drop.defId)
      ->Do(onPlanted, drop.fail);
  MissionReports::Send(MissionConditionType::PlantTree, 2);
  for (const auto type : {MissionConditionType::PlaceBuilding, MissionConditionType::ObtainBuildingCount,
                          MissionConditionType::ObtainSpectialBuildingCount})
    MissionReports::Send(type, 5);
  const auto item = std::make_shared<TreePutItem>();
  item->itemInfo = tree->itemInfo;
  item->treeInfo = tree;
  return item;
}

// The top edge is measured from the sprite's own origin, so it equals the height of the tree when
// the origin is at its foot.
float HeightOf(const Object& art)
{
  return art.Get<MapSprite>()->localBounds().max.y;
}

// The outline of a trunk with its crown.
std::vector<Vec2> OutlineOf(float height)
{
  // Shares of the height, from the foot of the trunk up to the top of the crown. At a height of 2
  // the corner {0.35, 0.6} becomes (0.7, 1.2).
  constexpr Vec2 rightSide[] = {{0.08f, 0.1f}, {0.08f, 0.36f}, {0.3f, 0.42f},
                                {0.35f, 0.6f}, {0.3f, 0.8f},   {0.12f, 1}};
  std::vector<Vec2> outline;
  for (const Vec2 corner : rightSide) outline.push_back(corner * height);
  // The left side mirrors the right one and runs from the top down, so the 12 points go round the
  // tree without crossing. The test comes before the decrement, which includes index 0 and never
  // uses a wrapped index.
  for (size_t i = std::size(rightSide); i-- > 0;)
    outline.emplace_back(-rightSide[i].x * height, rightSide[i].y * height);
  return outline;
}

REGISTER ThingKinds::Kind(ThingType::Trees, {.items = TreeOf, .drop = PlantTree});

}  // namespace

// The copy shares the TreeInfo with its source, so MoveTo on one of them moves the cell of both.
std::shared_ptr<UtilityItem> TreePutItem::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  const auto clone = CloneAs<TreePutItem>(dst);
  clone->treeInfo = treeInfo;
  return clone;
}

// This changes the cell in the record but not its key in TreeProxy. MoveTree does that.
void TreePutItem::MoveTo(const Grid& cell)
{
  if (treeInfo) treeInfo->startGrid = cell;
}

// Gives null when there is no map, no tree that starts exactly on this cell, or no object for it
// yet. Refresh then does nothing.
Ref<TreeCtrller> TreeCtrller::At(const Grid& cell)
{
  const auto record = MapCtrller::I ? MapCtrller::I->GetThingOnMap([&](const ThingOnMap& thing) {
    return thing.Type == ThingType::Trees && thing.Start == cell;
  })
                                    : nullptr;
  return record && record->Trans ? record->Trans->Get<TreeCtrller>() : Ref<TreeCtrller>();
}

void TreeCtrller::Refresh(const Grid& cell)
{
  if (const auto tree = At(cell)) tree->onTime();
}

void TreeCtrller::SetItem(const PutItemPtr& item)
{
  ThingCtrller::SetItem(item);
  if (AssistantMark) tk2dUIItemWrapper::AddClick(AssistantMark, {this, &TreeCtrller::OnClicked});
  if (std::dynamic_pointer_cast<TreePutItem>(item)) StartRoutine(Poll());
}

// Updates the tree often, as others change it too: friends and the robot water it.
Routine TreeCtrller::Poll()
{
  for (;;) {
    onTime();
    co_await Seconds(2);
  }
}

void TreeCtrller::onTime()
{
  // The record is looked up anew instead of being kept, as the tree on this cell may have been
  // moved, removed or replaced. Without a record updateArt leaves the last picture as it is.
  ti = Item() ? TreeProxy::Automatic()->GetTree(Item()->startGrid()) : nullptr;
  updateArt();
}

// Item 12 with a status of value 3 gives "a12_3". There must be an item; onTime leaves `ti` null
// without one, and updateArt then stops before this call.
std::string TreeCtrller::getArt(Status status) const
{
  return "a" + std::to_string(Item()->itemDefId()) + "_" + std::to_string(static_cast<int>(status));
}

void TreeCtrller::updateArt()
{
  if (!ti) return;
  const std::string picture = getArt(ti->GetStatus());
  // Poll comes here every two seconds, so the effect, the sprite and the outline are touched only
  // when the picture's name differs.
  if (m_spriteRenderer && m_spriteRenderer->CurrentSprite() != picture) {
    // The first picture appears without the effect, because no sprite was set before it.
    if (!m_spriteRenderer->CurrentSprite().empty()) PlayScale();
    m_spriteRenderer->SetSprite(picture);
    // This must follow SetSprite, as the outline is computed from the height of the new picture.
    updateCollider(m_spriteRenderer->object());
  }
  if (AssistantMark)
    AssistantMark->SetActive(ti->GetStatus() == Status::DieAway && ti->IsMarkAsRequestSent());
  ThankLetter();
}

// The whole crown can be touched, also between the branches of a withered tree.
void TreeCtrller::updateCollider(const Ref<Object>& art)
{
  if (m_Collider) m_Collider->points = OutlineOf(HeightOf(*art));
}

// The letter hangs over the crown, also over that of a small tree.
void TreeCtrller::ThankLetter()
{
  if (!letter) return;
  if (m_spriteRenderer) letter->object()->localPosition.y = HeightOf(*m_spriteRenderer->object());
  letter->SetInfo(ti);
}

void TreeCtrller::OnClicked()
{
  // The state on show can be two seconds old. Reading it again makes the choice of the window
  // below fit the present one.
  onTime();
  ThingCtrller::OnClicked();
  if (ti) OpenTreeUI(ti, this);
}

// The tree is stored by its cell, so move it there too.
void TreeCtrller::OnPositionChanged(const Grid& origin, const Grid& targetStart, const Grid& targetEnd)
{
  TreeProxy::Automatic()->MoveTree(origin, targetStart);
  ThingCtrller::OnPositionChanged(origin, targetStart, targetEnd);
}

bool TreeCtrller::_PlayDefaultClickSound() const
{
  if (Session::Available()) SoundFX::Instance()->PlayFx(Sound::UI_ClickTree);
  return false;
}

void TreeCtrller::OpenTreeUI(const TreeInfoPtr& tree, const Ref<TreeCtrller>& ctrller)
{
  const Delegate<void()> refresh(ctrller.get(), &TreeCtrller::onTime);
  auto* const windows = KelEngine::UI::UIModule::Instance();
  // Here None means withered, not that the tree is missing.
  const bool isWithered = tree->Status() == BuildableObject::ObjectStatus::None;
  if (isWithered || !Session::Available()) {
    windows->GetWindow(WindowName::TreeUI)->Open({tree, refresh, Ref<ThingCtrller>(ctrller)});
  } else {
    // The order of the arguments is the one that PlantUI expects, with the zoom left out.
    // Status::Mature is passed for a growing tree as well, so the real state has to be asked from
    // the tree itself.
    windows->GetWindow(WindowName::PlantUI)
        ->Open({tree->Type(), BuildablePtr(tree), Status::Mature, refresh, Ref<ThingCtrller>(ctrller), true});
  }
}
