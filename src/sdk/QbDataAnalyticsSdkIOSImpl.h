#pragma once

#include "sdk/AbsQbDataAnalyticsSdk.h"

// On iOS there is no kit, so nothing is sent. Only for scripts.
class QbDataAnalyticsSdkIOSImpl : public AbsQbDataAnalyticsSdk {};
