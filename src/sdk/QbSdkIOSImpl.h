#pragma once

#include "sdk/AbsQbSdk.h"

// There is no kit on iOS: nothing happens, and `logout` answers false.
class QbSdkIOSImpl : public AbsQbSdk {};
