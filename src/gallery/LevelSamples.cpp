/*
 * Registers samples of two windows for the gallery, each opened with fixed numbers as its
 * arguments.
 */
#include "engine/windows/WindowName.h"
#include "gallery/Samples.h"

namespace {

REGISTER Samples{{WindowName::UserLevelUpTipUI, [] { return Args{8}; }},
                 {WindowName::UserLevelUpRewardUI,
                  [] {
                    return Args{8, 7};
                  },
                  "", 5}};

}  // namespace
