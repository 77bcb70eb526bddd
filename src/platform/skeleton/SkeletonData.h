#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Asset.h"
#include "platform/drawing/Image.h"
#include "platform/scene/Placement.h"

// What a slot shows: a picture whose middle lies at the offset from its bone.
struct Attachment {
  ImagePtr image;
  Vec2 offset, scale{1, 1};
  float rotation = 0;
};

// A character or machine made of jointed pictures, and how it moves. Read only: all that show it share it.
// Files are JSON; lengths are pixels at scale 1, y up, angles degrees counter-clockwise, times seconds:
//   { "atlas": "Atlas/people.atlas",
//     "bones": [{"name": "arm", "parent": "body", "x": 0, "y": 20, "angle": 0, "scale": 1}, ...],
//     "slots": [{"name": "arm", "bone": "arm", "attachment": "bare"}, ...],
//     "skins": {"default": {"arm": {"bare": {"image": "june_arm", "x": 0, "y": 0, "angle": 0, "scale": 1}}}},
//     "animations": {"wave": {"bones": {"arm": {"move": [[0, 0, 0], [0.5, 0, 4]], "turn": [[0, 0], [1, 90]],
//                                               "scale": [[0, 1, 1]]}},
//                             "slots": {"arm": {"attachment": [[0, "bare"]], "color": [[0, "ffffff80"]]}}}}}
// Parents come before their bones, slots from back to front. Moves and turns add to the pose of rest, scales
// multiply it; between two keys values go straight from one to the other. A skin lacks what the "default" one
// has.
struct SkeletonData : Asset {
  struct Bone {
    std::string name;
    int parent = -1;
    Vec2 position, scale{1, 1};
    float angle = 0;
  };
  struct Slot {
    std::string name;
    int bone = 0;
    std::string attachment;  // in the pose of rest; "" for none
  };
  using Skin = std::vector<std::map<std::string, Attachment, std::less<>>>;  // by slot, then by name

  // Values that change over time: `size` of them a key.
  struct Track {
    int size = 1;
    std::vector<float> times, values;
    void Read(float time, float* result) const;  // leaves it as it is without keys
  };
  struct BoneTracks {
    int bone = 0;
    Track move, turn, scale;
  };
  struct SlotTracks {
    int slot = 0;
    Track color;
    std::vector<std::pair<float, std::string>> attachments;  // by time
  };
  struct Animation {
    std::string name;
    float length = 0;
    std::vector<BoneTracks> bones;
    std::vector<SlotTracks> slots;
  };

  std::vector<Bone> bones;
  std::vector<Slot> slots;
  std::map<std::string, Skin, std::less<>> skins;
  std::vector<Animation> animations;

  const Animation* FindAnimation(std::string_view name) const;
  int FindSlot(std::string_view name) const;  // -1: there is none

  // Pictures are asked for by path, "Atlas/people.atlas/june_arm". None, with a line in the log, when the
  // text isn't such a file.
  using FindImage = std::function<ImagePtr(const std::string& path)>;
  static std::shared_ptr<SkeletonData> Read(std::string_view json, const std::string& name,
                                            const FindImage& findImage);
};
using SkeletonPtr = std::shared_ptr<const SkeletonData>;
