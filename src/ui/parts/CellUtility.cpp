/*
 * Finds the parts of a cell by name and writes texts, pictures and visibility into them, fits the
 * rows of a grid to a wanted count, and places widgets on the screen. Nothing is stored here
 * between calls: rows for later use stay in the grid as its hidden children, and
 * `ResizeByTemplate` picks them up from there.
 */
#include "ui/parts/CellUtility.h"

#include <algorithm>

#include "core/basics/ObjectUtility.h"
#include "items/goods/ID.h"
#include "platform/base/Rounding.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"

void CellUtility::SetText(const Ref<Object>& cell, std::string_view label, const std::string& text)
{
  if (const auto found = ObjectUtility::FindComponent<Label>(cell, label)) found->SetText(text);
}

// The result is empty if the cell has no such sprite, so callers check it before they go on with
// it.
Ref<Sprite> CellUtility::SetPicture(const Ref<Object>& cell, std::string_view sprite,
                                    const std::string& picture)
{
  const auto found = ObjectUtility::FindComponent<Sprite>(cell, sprite);
  if (found) found->spriteName = picture;
  return found;
}

std::vector<Ref<Object>> CellUtility::ResizeByTemplate(const Ref<GridLayout>& grid,
                                                       const Ref<Object>& goTemplate, int count,
                                                       bool resetPosition, bool resetPositionImmediate)
{
  if (!grid || !goTemplate) return {};
  // Hidden rows have to be in the list too, or new ones would be cloned instead of using them
  // again. The grid's own setting is put back right after.
  const bool hidesInactive = std::exchange(grid->hideInactive, false);
  std::vector<Ref<Object>> rows = grid->GetChildList();
  grid->hideInactive = hidesInactive;

  const auto wanted = static_cast<size_t>(std::max(count, 0));
  // With 5 rows and a `count` of 3, rows 0 and 1 are hidden and rows 2 to 4 returned. With 2 rows,
  // one clone is added. A negative `count` hides all rows.
  const size_t surplus = rows.size() > wanted ? rows.size() - wanted : 0;
  for (size_t i = 0; i < surplus; i++) rows[i]->SetActive(false);
  rows.erase(rows.begin(), rows.begin() + static_cast<std::ptrdiff_t>(surplus));
  for (const auto& row : rows) row->SetActive(true);
  while (rows.size() < wanted) {
    rows.push_back(goTemplate->Clone(grid->object()));
    rows.back()->SetActive(true);
  }
  if (resetPosition && resetPositionImmediate) {
    grid->Reposition();
  } else if (resetPosition) {
    grid->repositionNow = true;
  }
  return rows;
}

void CellUtility::RefreshRankingUI(const Ref<Object>& go, int rank, bool autoHideRank,
                                   const std::string& showRank)
{
  static const char* const places[] = {"first", "second", "third"};
  // `places` may only be read while this is true. Rank 2 gives "rank_list_icon_second"; with
  // `autoHideRank`, a rank of 0 or less gets neither icon nor number.
  const bool isTop = rank >= 1 && rank <= 3;
  if (const auto icon = ObjectUtility::FindComponent<Sprite>(go, "rank_icon")) {
    icon->object()->SetActive(isTop);
    if (isTop) icon->spriteName = std::string("rank_list_icon_") + places[rank - 1];
  }
  if (const auto number = ObjectUtility::FindComponent<Label>(go, "ranking")) {
    const bool isShown = rank > 3 || !autoHideRank;
    number->object()->SetActive(isShown);
    if (isShown) number->SetText(showRank.empty() ? std::to_string(rank) : showRank);
  }
  SetPicture(go, "rank_background",
             isTop ? std::string("rank_list_bg_") + places[rank - 1] : "rank_news_panel_playerInfo");
}

void CellUtility::RefreshUserHeadUI(const Ref<Object>& go, int headIconId, int level,
                                    const std::string& nickname, const std::string& townName)
{
  // Ids below 1 use icon 1. The size is set after the picture, because it depends on it.
  const auto head = SetPicture(go, "user_head_icon", ID::ToHeadIcon(std::max(headIconId, 1)));
  if (head) head->MakePixelPerfect();
  SetText(go, "user_level", std::to_string(level));
  SetText(go, "user_nickname", nickname);
  SetText(go, "user_town_name", townName);
}

void CellUtility::FitOnScreenEx(const Ref<Camera>& cam, Object& transform, Vec3 pos)
{
  FitOnScreenEx(cam, transform, transform, pos);
}

void CellUtility::FitOnScreenEx(const Ref<Camera>& cam, Object& transform, const Object& content, Vec3 pos)
{
  // The distance from the object to the right and upper edges of its content.
  const Bounds widgets = Ui::WidgetBounds(content, transform);
  const Vec2 reach = widgets.empty() ? Vec2() : widgets.max.xy();
  const Vec2 screen(static_cast<float>(Screen::width), static_cast<float>(Screen::height));
  if (!cam) {
    // On a screen 1000 wide with a reach of 200, a point at x = 900 moves to 800. Local positions
    // count from the middle of the screen, so it becomes 300.
    const float x = std::min(pos.x, screen.x - reach.x);
    const float y = pos.y < reach.y ? reach.y : pos.y;
    transform.localPosition = {x - screen.x / 2, y - screen.y / 2, pos.z};
    return;
  }
  const float scale = transform.parent() ? transform.parent()->scale().y : 1;
  // The pixels that one unit of the parent covers: a view 2 high at a scale of 0.0025 holds 800
  // units, so a screen of 1600 pixels gives 2.
  const float pixelsPerUnit = screen.y / (cam->view().height / scale);
  // Returns a share of the screen. At 900 of 1000 with a length of 200 and 1 pixel per unit, 0.9
  // is cut to 0.8. The edge limit comes last, so content longer than the screen gets a share below
  // 0.
  const auto fit = [&](float at, float length, float size) {
    return std::min(std::clamp(at / size, 0.0f, 1.0f), 1 - length * pixelsPerUnit / size);
  };
  transform.SetPosition(
      cam->ViewportToWorld({fit(pos.x, reach.x, screen.x), fit(pos.y, reach.y, screen.y), pos.z}));
  // Rounding has to follow `SetPosition`, as that call sets the local position anew.
  Vec3& place = transform.localPosition;
  place.x = static_cast<float>(RoundToInt(place.x));
  place.y = static_cast<float>(RoundToInt(place.y));
}
