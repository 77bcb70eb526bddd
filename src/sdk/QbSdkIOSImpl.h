#pragma once

#include "sdk/AbsQbSdk.h"

// On iOS there is no kit, so nothing happens. `logout` returns false.
class QbSdkIOSImpl : public AbsQbSdk {};
