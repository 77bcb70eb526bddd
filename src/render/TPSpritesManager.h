#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "core/basics/SingleInstance.h"
#include "platform/drawing/Atlas.h"

// All pictures of the map. They lie on large sheets; a picture is found by its name alone.
class TPSpritesManager : public SingleInstance<TPSpritesManager> {
  REFLECTED
 public:
  std::vector<AtlasPtr> sheets;
  static inline bool IsLoaded = false;

  bool isEmpty() const { return pictures_.empty(); }
  ImagePtr GetSprite(const std::string& name) const;
  int GetIndex(const std::string& name) const;  // -1 when there is none
  // Some things have several shapes: "oak", "oak-2", "oak-3". The number chooses one of them. Returns its
  // name.
  std::string ShapeOf(const std::string& name, int number) const;

 protected:
  void Awake() override;
  void OnDestroy() override { IsLoaded = false; }

 private:
  struct Picture {
    ImagePtr image;
    int index;
  };
  std::unordered_map<std::string, Picture> pictures_;
};
