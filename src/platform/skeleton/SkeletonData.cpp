/*
 * Reads a skeleton from JSON into lists that refer to each other by index, and calculates the
 * values of tracks at a time. Names of parents, bones and slots become places in these lists while
 * reading, so bones must be read before slots, and both before skins and animations. A name that
 * can't be found throws, and `Read` catches it at the end, so the caller gets a complete skeleton
 * or none.
 */
#include "platform/skeleton/SkeletonData.h"

#include <algorithm>
#include <stdexcept>

#include "platform/base/Json.h"
#include "platform/base/Log.h"

namespace {

template <class List>
int PlaceOf(const List& list, std::string_view name)
{
  // If a name occurs twice, the first one is found.
  const auto found =
      std::find_if(list.begin(), list.end(), [&](const auto& one) { return one.name == name; });
  return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

template <class List>
int NeededPlaceOf(const List& list, const std::string& name)
{
  const int place = PlaceOf(list, name);
  if (place < 0) throw std::runtime_error("\"" + name + "\" isn't there");
  return place;
}

float Number(const Json& object, const char* name, float otherwise = 0)
{
  const Json& value = object[name];
  return value.isNone() ? otherwise : value.number();
}

std::string Text(const Json& object, const char* name)
{
  const Json& value = object[name];
  return value.isNone() ? "" : value.text();
}

// A scale is one number, or two for x and y.
Vec2 Scale(const Json& object)
{
  const Json& value = object["scale"];
  // [2, 1] stretches only x, a plain 2 gives 2 for both, and a missing scale gives 1.
  if (value.isList()) return {static_cast<float>(value[0].number()), static_cast<float>(value[1].number())};
  const float both = Number(object, "scale", 1);
  return {both, both};
}

void AddTime(SkeletonData::Track& track, const Json& key)
{
  // Times must ascend, because `Track::Read` does a binary search in them. This isn't checked
  // here.
  track.times.push_back(key[0].number());
}

SkeletonData::Track ReadTrack(const Json& keys, int size)
{
  SkeletonData::Track track{size, {}, {}};
  for (const Json& key : keys.list()) {
    AddTime(track, key);
    // The time is at place 0, so values begin at 1: [0.5, 0, 4] with size 2 adds the time 0.5 and
    // the values 0 and 4.
    for (int i = 1; i <= size; i++) track.values.push_back(key[static_cast<size_t>(i)].number());
  }
  return track;
}

// Each key becomes four numbers, so that `Track::Read` can blend colours like any other values.
SkeletonData::Track ReadColors(const Json& keys)
{
  SkeletonData::Track track{4, {}, {}};
  for (const Json& key : keys.list()) {
    AddTime(track, key);
    const Color color = Color::FromHex(key[1].text());
    track.values.insert(track.values.end(), {color.r, color.g, color.b, color.a});
  }
  return track;
}

SkeletonData::Animation ReadAnimation(const SkeletonData& data, const std::string& name, const Json& json)
{
  SkeletonData::Animation animation;
  animation.name = name;
  // The length isn't in the file: it is the latest time of all tracks. Only the last time of a
  // track is looked at, which again needs ascending times.
  const auto reach = [&](const SkeletonData::Track& track) {
    if (!track.times.empty()) animation.length = std::max(animation.length, track.times.back());
  };
  for (const auto& [bone, tracks] : json["bones"].members()) {
    animation.bones.push_back({NeededPlaceOf(data.bones, bone), ReadTrack(tracks["move"], 2),
                               ReadTrack(tracks["turn"], 1), ReadTrack(tracks["scale"], 2)});
    for (const auto* track :
         {&animation.bones.back().move, &animation.bones.back().turn, &animation.bones.back().scale})
      reach(*track);
  }
  for (const auto& [slot, tracks] : json["slots"].members()) {
    SkeletonData::SlotTracks read{NeededPlaceOf(data.slots, slot), ReadColors(tracks["color"]), {}};
    reach(read.color);
    for (const Json& key : tracks["attachment"].list()) {
      read.attachments.emplace_back(key[0].number(), key[1].text());
      animation.length = std::max(animation.length, read.attachments.back().first);
    }
    animation.slots.push_back(std::move(read));
  }
  return animation;
}

SkeletonData::Skin ReadSkin(const SkeletonData& data, const Json& json, const std::string& atlas,
                            const SkeletonData::FindImage& findImage)
{
  // Slots that the skin doesn't mention get an empty map, so that any slot's place is a valid
  // index.
  SkeletonData::Skin skin(data.slots.size());
  for (const auto& [slot, attachments] : json.members()) {
    auto& pictures = skin[static_cast<size_t>(NeededPlaceOf(data.slots, slot))];
    for (const auto& [name, picture] : attachments.members()) {
      const std::string path = atlas + Text(picture, "image");
      ImagePtr image = findImage(path);
      // A missing picture doesn't end the reading. The attachment is kept without an image, and
      // `SkeletonAnimation` leaves it out when it arranges the parts.
      if (!image) Log::Write(Log::Level::Warning, data.name + ": there is no picture " + path);
      pictures[name] = {std::move(image),
                        {Number(picture, "x"), Number(picture, "y")},
                        Scale(picture),
                        Number(picture, "angle")};
    }
  }
  return skin;
}

}  // namespace

void SkeletonData::Track::Read(float time, float* result) const
{
  if (times.empty()) return;
  // `next` is the first key after `time`. With times 0 and 1 and values 0 and 90, time 0.25 gives
  // `next` 1, `way` 0.25 and the result 22.5. Before the first key and from the last one on,
  // `from` and `to` are the same, so the value of that key holds.
  const auto next = static_cast<size_t>(std::upper_bound(times.begin(), times.end(), time) - times.begin());
  const size_t from = next == 0 ? 0 : next - 1, to = std::min(next, times.size() - 1);
  // If the keys differ, `times[to]` is later than `time` and `times[from]` isn't, so the divisor
  // is above 0.
  const float way = from == to ? 0 : (time - times[from]) / (times[to] - times[from]);
  // The values of all keys are in one list, `size` for each key.
  const float* a = &values[from * static_cast<size_t>(size)];
  const float* b = &values[to * static_cast<size_t>(size)];
  for (int i = 0; i < size; i++) result[i] = Lerp(a[i], b[i], way);
}

const SkeletonData::Animation* SkeletonData::FindAnimation(std::string_view name) const
{
  const int place = PlaceOf(animations, name);
  // The pointer leads into `animations`, so it is valid only while the skeleton lives and the list
  // isn't changed.
  return place < 0 ? nullptr : &animations[static_cast<size_t>(place)];
}

int SkeletonData::FindSlot(std::string_view name) const
{
  return PlaceOf(slots, name);
}

std::shared_ptr<SkeletonData> SkeletonData::Read(std::string_view text, const std::string& name,
                                                 const FindImage& findImage)
{
  auto data = std::make_shared<SkeletonData>();
  data->name = name;
  try {
    const auto read = Json::Parse(text);
    if (!read) throw std::runtime_error("it can't be read");
    const Json& json = *read;
    for (const Json& bone : json["bones"].list()) {
      const std::string parent = Text(bone, "parent");
      // Searches only the bones read so far, so a bone before its parent is an error.
      // `SkeletonAnimation::PoseBones` depends on this order.
      data->bones.push_back({Text(bone, "name"),
                             parent.empty() ? -1 : NeededPlaceOf(data->bones, parent),
                             {Number(bone, "x"), Number(bone, "y")},
                             Scale(bone),
                             Number(bone, "angle")});
    }
    for (const Json& slot : json["slots"].list()) {
      data->slots.push_back(
          {Text(slot, "name"), NeededPlaceOf(data->bones, Text(slot, "bone")), Text(slot, "attachment")});
    }
    const std::string atlas = Text(json, "atlas");
    for (const auto& [skin, slots] : json["skins"].members())
      data->skins[skin] = ReadSkin(*data, slots, atlas.empty() ? "" : atlas + "/", findImage);
    for (const auto& [animation, tracks] : json["animations"].members())
      data->animations.push_back(ReadAnimation(*data, animation, tracks));
  } catch (const std::exception& error) {
    Log::Write(Log::Level::Error, name + " isn't a skeleton: " + error.what());
    // Drops what was read before the error.
    return {};
  }
  return data;
}
