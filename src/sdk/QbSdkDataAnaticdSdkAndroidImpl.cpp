/*
 * Passes analytics calls to the static Java methods of the same names; a `Counts` argument goes
 * over as one JSON text.
 */
#include "sdk/QbSdkDataAnaticdSdkAndroidImpl.h"

#include "platform/base/Reflection.h"
#include "platform/outside/Outside.h"

REFLECT(QbSdkDataAnaticdSdkAndroidImpl, AbsQbDataAnalyticsSdk)

QbSdkDataAnaticdSdkAndroidImpl::Argument::Argument(const Counts& counts)
    : Value(AbsQbDataAnalyticsSdk().fromDictionaryToJson(counts))
{
}

void QbSdkDataAnaticdSdkAndroidImpl::Call(const char* method, const std::vector<Argument>& arguments)
{
  Outside::Call(className, method, Args(arguments.begin(), arguments.end()));
}
