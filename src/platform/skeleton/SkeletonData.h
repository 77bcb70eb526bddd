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

// The picture in a slot. The offset goes from the bone to the middle of the picture.
struct Attachment {
  ImagePtr image;
  Vec2 offset, scale{1, 1};
  float rotation = 0;
};

// A character or machine that consists of several pictures, with its animations. It isn't changed after
// loading, so all objects that show it share it. The file is JSON. Lengths are pixels at scale 1 with y
// upwards, angles are degrees counter-clockwise, and times are seconds:
//   { "atlas": "Atlas/people.atlas",
//     "bones": [{"name": "arm", "parent": "body", "x": 0, "y": 20, "angle": 0, "scale": 1}, ...],
//     "slots": [{"name": "arm", "bone": "arm", "attachment": "bare"}, ...],
//     "skins": {"default": {"arm": {"bare":
//       {"image": "june_arm", "x": 0, "y": 0, "angle": 0, "scale": 1}}}},
//     "animations": {"wave": {
//       "bones": {"arm": {"move": [[0, 0, 0], [0.5, 0, 4]], "turn": [[0, 0], [1, 90]],
//         "scale": [[0, 1, 1]]}},
//       "slots": {"arm": {"attachment": [[0, "bare"]], "color": [[0, "ffffff80"]]}}}}}
// Parents must come before their bones, and slots are listed from back to front. "move" and "turn" are added
// to the basic pose, "scale" is multiplied with it. Between two times the values change evenly. If a skin
// doesn't have a part, the "default" skin is used.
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
    std::string attachment;  // in the basic pose; may be ""
  };
  using Skin = std::vector<std::map<std::string, Attachment, std::less<>>>;  // by slot and then by name

  // Values that change with time. Each entry has `size` of them.
  struct Track {
    int size = 1;
    std::vector<float> times, values;
    void Read(float time, float* result) const;  // doesn't change `result` when there are no entries
  };
  struct BoneTracks {
    int bone = 0;
    Track move, turn, scale;
  };
  struct SlotTracks {
    int slot = 0;
    Track color;
    std::vector<std::pair<float, std::string>> attachments;  // time and name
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
  int FindSlot(std::string_view name) const;  // -1 when there is none

  // `FindImage` gets paths such as "Atlas/people.atlas/june_arm". If the text isn't a skeleton, this logs an
  // error and returns none.
  using FindImage = std::function<ImagePtr(const std::string& path)>;
  static std::shared_ptr<SkeletonData> Read(std::string_view json, const std::string& name,
                                            const FindImage& findImage);
};
using SkeletonPtr = std::shared_ptr<const SkeletonData>;
