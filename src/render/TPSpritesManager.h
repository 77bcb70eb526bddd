#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "net/SingleInstance.h"
#include "platform/drawing/Atlas.h"

// All sheets of pictures that the map is drawn with. A picture is asked for by its name alone.
class TPSpritesManager : public SingleInstance<TPSpritesManager> {
  REFLECTED
 public:
  std::vector<AtlasPtr> sheets;
  static inline bool IsLoaded = false;

  ImagePtr GetSprite(const std::string& name) const;

 protected:
  void Awake() override;
  void OnDestroy() override { IsLoaded = false; }

 private:
  std::unordered_map<std::string, ImagePtr> pictures;
};
