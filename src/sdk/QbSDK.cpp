#include "sdk/QbSDK.h"

#include "sdk/HiddenObject.h"
#include "sdk/QbSdkAndroidImpl.h"

AbsQbSdk* QbSDK::getInstance()
{
  static Ref<AbsQbSdk> instance;
  // The kit sends its answers to an object of this name.
  if (!instance) instance = MakeHidden<QbSdkAndroidImpl>("quorbelsdk");
  return instance.get();
}
