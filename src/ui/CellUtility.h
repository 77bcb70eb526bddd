#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Object.h"

class Camera;
class GridLayout;
class Sprite;

// Rows and cells that look alike in all windows. A cell's children are found by name, and those that it lacks
// are skipped.
struct CellUtility {
  // Makes the grid show so many rows and answers them. Surplus ones are hidden, from the front, and used
  // again.
  static std::vector<Ref<Object>> ResizeByTemplate(const Ref<GridLayout>& grid, const Ref<Object>& goTemplate,
                                                   int count, bool resetPosition = true,
                                                   bool resetPositionImmediate = true);
  // The first three have a picture instead of their number, or beside it.
  static void RefreshRankingUI(const Ref<Object>& go, int rank, bool autoHideRank = true,
                               const std::string& showRank = "");
  static void RefreshUserHeadUI(const Ref<Object>& go, int headIconId, int level, const std::string& nickname,
                                const std::string& townName);
  // What every cell is filled with; the second answers the sprite.
  static void SetText(const Ref<Object>& cell, std::string_view label, const std::string& text);
  static Ref<Sprite> SetPicture(const Ref<Object>& cell, std::string_view sprite, const std::string& picture);

  // Puts a widget at a point of the screen, so that its content doesn't leave it to the right or the top.
  // Without a camera the lower edge counts instead of the upper one.
  static void FitOnScreenEx(const Ref<Camera>& cam, Object& transform, Vec3 pos);
  static void FitOnScreenEx(const Ref<Camera>& cam, Object& transform, const Object& content, Vec3 pos);
};
