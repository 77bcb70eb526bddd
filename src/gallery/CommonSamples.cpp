#include "engine/WindowName.h"
#include "gallery/Samples.h"

namespace {

const Samples common{
    {WindowName::ConfirmPanel, [] { return Args{"Your letter is on its way to the town hall."}; }},
};

}  // namespace
