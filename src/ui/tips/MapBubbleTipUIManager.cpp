/*
 * Lends out groups of bubbles by kind and takes them back. GetUI reuses an idle one or clones the
 * template of that kind, and lists it as busy. RecycleUI hides it and moves it to the idle list,
 * after which it may be lent to someone else. All of them are taken back when the map is cleared.
 */
#include "ui/tips/MapBubbleTipUIManager.h"

#include <algorithm>

#include "core/news/SessionParts.h"
#include "platform/widgets/Ui.h"

REFLECT(MapBubbleTipUIManager, Component, m_ListUI)

REGISTER SessionParts::Step(SessionStep::ClearMap,
                            [](const GameInitAck*) { MapBubbleTipUIManager::Instance()->RecycleAllUI(); });

Ref<MapBubbleTipUI> MapBubbleTipUIManager::GetUI(MapBubbleTipUIType type)
{
  auto& idle = m_DicIdle[type];
  // Idle ones can be destroyed in the meantime and must not be given out.
  std::erase_if(idle, [](const auto& ui) { return !ui; });
  Ref<MapBubbleTipUI> ui;
  if (idle.empty()) {
    ui = __InstanceUI(type);
  } else {
    ui = idle.front();
    idle.erase(idle.begin());
  }
  if (ui) m_ListBusy.push_back(ui);
  return ui;
}

Ref<MapBubbleTipUI> MapBubbleTipUIManager::__InstanceUI(MapBubbleTipUIType type) const
{
  const auto pattern = std::find_if(m_ListUI.begin(), m_ListUI.end(),
                                    [type](const auto& ui) { return ui && ui->uiType() == type; });
  return pattern == m_ListUI.end() ? Ref<MapBubbleTipUI>()
                                   : (*pattern)->object()->Clone(object())->Get<MapBubbleTipUI>();
}

void MapBubbleTipUIManager::RecycleUI(const Ref<MapBubbleTipUI>& ui)
{
  if (!ui) return;
  ui->Hide();
  // Only what was busy becomes idle. A second call for the same one finds nothing to erase, so it
  // can't be listed twice and lent to two users.
  if (std::erase(m_ListBusy, ui) > 0) m_DicIdle[ui->uiType()].push_back(ui);
}

void MapBubbleTipUIManager::RecycleAllUI()
{
  // Works on a copy, as RecycleUI erases from the busy list.
  const auto busy = m_ListBusy;
  for (const auto& ui : busy) RecycleUI(ui);
}

bool MapBubbleTipUIManager::IsIn(const Rect& place) const
{
  // Turns the size of a bubble from widget units into screen pixels: a pixel size of 2 gives 37 x
  // 46.
  const Vec2 size = Vec2{74, 92} / Ui::pixelSize();
  return std::ranges::any_of(m_ListBusy, [&](const auto& ui) {
    return ui && ui->object()->activeInScene() &&
           std::ranges::any_of(ui->listBubble(), [&](const auto& bubble) {
             const Vec2 middle = Ui::camera()->WorldToScreen(bubble->position()).xy();
             // The area lies around the middle. For a size of 74 x 92 and a middle of (100, 100)
             // it starts at (63, 54).
             return place.Overlaps({middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y});
           });
  });
}
