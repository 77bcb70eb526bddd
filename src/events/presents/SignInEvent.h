#pragma once

#include "platform/base/EventNames.h"

// Events of the window of presents, with their arguments.
EVENT_NAMES(SignInEvent,      //
            OpenSignInPanel,  //
            SignIn,           // the `SignInData` of the day
            SwitchTab,        // the `ActivityData` of the tab
            UpdateState,      // whether the button has a red dot
            UpdateActivie,    // whether the feature is open
            HintChanged);     //
