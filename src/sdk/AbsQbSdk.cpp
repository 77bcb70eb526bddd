/*
 * Makes the answer functions known by name, so messages can reach them.
 */
#include "sdk/AbsQbSdk.h"

#include "platform/base/Reflection.h"

REFLECT(AbsQbSdk, Component, _initSdkCallBack, _loginCallBack, _payCallBack, _registerPushCallBack,
        _switchLanguageCallBack, _modifyUserInfoCallBack)
