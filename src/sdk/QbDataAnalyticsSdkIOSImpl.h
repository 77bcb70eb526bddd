#pragma once

#include "sdk/AbsQbDataAnalyticsSdk.h"

// On iOS there is no kit, so nothing is sent.
class QbDataAnalyticsSdkIOSImpl : public AbsQbDataAnalyticsSdk {};
