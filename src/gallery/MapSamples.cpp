#include "engine/WindowName.h"
#include "gallery/Samples.h"

namespace {

const Samples map{
    {WindowName::LevelUnlockUI, [] { return Args{14}; }},
    {WindowName::ThingFactoryUI, [] { return Args(); }},
};

}  // namespace
