#include "farm/ScissorUIItem.h"

#include "core/news/Messenger.h"
#include "engine/sounds/SoundFX.h"
#include "farm/PlantProxy.h"
#include "farm/TreeCare.h"
#include "items/goods/EntityManager.h"
#include "items/town/BuildingProxy.h"
#include "items/town/GuideAnswers.h"
#include "map/ground/MapStatus.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"

REFLECT(ScissorUIItem, UIDragDropItem, m_Anim, OnDragStart, OnDrag)

void ScissorUIItem::OnDragStart()
{
  UIDragDropItem::OnDragStart();
  startDragCallback();
  MapStatus::Instance()->EnterDrag();
}

void ScissorUIItem::OnClone(UIDragDropItem* me, UIDragDropItem*)
{
  const auto* source = dynamic_cast<ScissorUIItem*>(me);
  if (!source) return;
  itemType = source->itemType;
  OnHoverFlower = source->OnHoverFlower;
  stopDragCallback = source->stopDragCallback;
  finger_.Begin(touchPosition());
  cut_ = 0;
  refused_.reset();
  object()->localScale = {1.2f, 1.2f, 1};
  object()->localPosition = Ui::ScreenToParent(touchPosition(), *object());
  On(ScissorUIItemEvent::StopDrag, &ScissorUIItem::StopDrag);
}

void ScissorUIItem::StopDrag()
{
  SetEnabled(false);  // this ends the drag
}

void ScissorUIItem::OnDrag(Vec2 delta)
{
  UIDragDropItem::OnDrag(delta);
  if (!isClone()) return;
  object()->localPosition = Ui::ScreenToParent(touchPosition(), *object());
  for (const Vec2 point : finger_.Way(touchPosition())) Cut(point);
}

void ScissorUIItem::OnDragDropEnd()
{
  MapStatus::Instance()->LeaveDrag();
  stopDragCallback();
  // After a long sweep the note about the full depot has disappeared again. The check shows it once more.
  if (refused_) EntityManager::Instance()->Check(*refused_);
}

void ScissorUIItem::OnDisable()
{
  UIDragDropItem::OnDisable();
  GuideAnswers::HelpToDoBackTrack<ScissorUIItem>(object());
}

void ScissorUIItem::Cut(Vec2 point)
{
  if (refused_) return;
  const BuildablePtr found = FarmTouch::At(point);
  if (!found || found->Status() != BuildableObject::ObjectStatus::Completed) return;
  if (const auto crop = std::dynamic_pointer_cast<PlantInfo>(found)) {
    const auto bed = BuildingProxy::Automatic()->GetBuildingInfoByGrid2(crop->startGrid);
    if (crop->Type() != itemType || !OnHoverFlower(this, crop, bed)) return;
    if (PlantProxy::Automatic()->GetPlant(crop->startGrid) == crop)
      refused_ = EntityData(EntityBehaviourType::Gain, crop->cropConfig->seedId, crop->cropConfig->cropCount);
  } else if (const auto tree = std::dynamic_pointer_cast<TreeInfo>(found)) {
    if (tree->ID() != itemType) return;
    if (!TreeCare::Pick(tree)) refused_ = EntityData(tree->config->fruitId, tree->config->harvestCount);
  }
  if (!refused_) Snip();
}

// Each cut in a row has a higher note. The sounds are the notes C D E G A C; after them come the same notes
// an octave higher. A third octave would be shrill, so the second one begins again.
void ScissorUIItem::Snip()
{
  constexpr int sounds = 6, octave = 5;
  const bool isHigh = cut_ >= sounds;
  const int note = isHigh ? 1 + (cut_ - sounds) % octave : cut_;
  const int first = static_cast<int>(Sound::Sound_Button_Success_1);
  SoundFX::Instance()->PlayFx(static_cast<Sound>(first + note), {}, 0.6f, isHigh ? 2 : 1);
  cut_++;
  m_Anim->Play("animation", 1);
}
