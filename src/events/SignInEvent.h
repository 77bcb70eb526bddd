#pragma once

#include "platform/base/EventNames.h"

// What happens around the window of activities, and with what it is told.
EVENT_NAMES(SignInEvent,      //
            OpenSignInPanel,  //
            SignIn,           // the `SignInData` of the day
            SwitchTab,        // the `ActivityData` of the tab
            UpdateState,      // whether the button has a red dot
            UpdateActivie,    // whether the feature is open
            HintChanged);     //
