#pragma once

#include "sdk/AbsQbDataAnalyticsSdk.h"

// There is no kit on iOS: nothing is told.
class QbDataAnalyticsSdkIOSImpl : public AbsQbDataAnalyticsSdk {};
