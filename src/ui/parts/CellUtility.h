#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Object.h"

class Camera;
class GridLayout;
class Sprite;

// Fills rows and cells that look the same in all windows. The parts of a cell are found by their names;
// missing parts are skipped.
struct CellUtility {
  // Changes the grid to `count` rows and returns them. Rows that aren't needed are hidden and used again
  // later; the first rows are hidden first.
  static std::vector<Ref<Object>> ResizeByTemplate(const Ref<GridLayout>& grid, const Ref<Object>& goTemplate,
                                                   int count, bool resetPosition = true,
                                                   bool resetPositionImmediate = true);
  // The first three places have a picture, with or without the number.
  static void RefreshRankingUI(const Ref<Object>& go, int rank, bool autoHideRank = true,
                               const std::string& showRank = "");
  static void RefreshUserHeadUI(const Ref<Object>& go, int headIconId, int level, const std::string& nickname,
                                const std::string& townName);
  // The common parts of a cell. The second function returns the sprite.
  static void SetText(const Ref<Object>& cell, std::string_view label, const std::string& text);
  static Ref<Sprite> SetPicture(const Ref<Object>& cell, std::string_view sprite, const std::string& picture);

  // Puts a widget at a point of the screen and keeps its content inside the right and upper edges. Without a
  // camera it uses the lower edge instead of the upper one.
  static void FitOnScreenEx(const Ref<Camera>& cam, Object& transform, Vec3 pos);
  static void FitOnScreenEx(const Ref<Camera>& cam, Object& transform, const Object& content, Vec3 pos);
};
