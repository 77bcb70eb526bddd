/*
 * Creates the analytics object on the first call, and later calls share it.
 */
#include "sdk/QbDataAnalyticsSDK.h"

#include "sdk/HiddenObject.h"
#include "sdk/QbSdkDataAnaticdSdkAndroidImpl.h"

AbsQbDataAnalyticsSdk* QbDataAnalyticsSDK::getInstance()
{
  static Ref<AbsQbDataAnalyticsSdk> instance;
  if (!instance) instance = MakeHidden<QbSdkDataAnaticdSdkAndroidImpl>("quorbel_data_anatics");
  return instance.get();
}
