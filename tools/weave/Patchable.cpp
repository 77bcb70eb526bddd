#include "Patchable.h"

#include <set>

namespace {

// Classes in other namespaces can't be patched, such as the server's records, settings and data tables.
const std::set<std::string> coveredNamespaces = {"",
                                                 "Kel",
                                                 "Kel::tool",
                                                 "KelFramework",
                                                 "KelEngine",
                                                 "KelEngine::Modules",
                                                 "KelEngine::Table",
                                                 "KelEngine::UI"};
// Classes in these can't be patched either, but scripts use them.
const std::set<std::string> reachedNamespaces = {"Heartbeat", "UI::Util", "EasyFlip", "Http", "AppSettings"};
// The connection to the library for accounts and payments can't be patched either, nor what replaces the
// library: these classes know the secrets of the player's account.
const std::set<std::string> uncoveredClasses = {"QbSDK",          "AbsQbSdk",    "QbSdkAndroidImpl",
                                                "QbSdkIOSImpl",   "PracticeKit", "PracticeNetwork",
                                                "PracticeServer", "KitScreen"};

bool Has(std::string_view text, std::string_view part)
{
  return text.find(part) != std::string_view::npos;
}

}  // namespace

bool IsPatchable(const Class& type)
{
  return coveredNamespaces.contains(type.nameSpace) &&
         !uncoveredClasses.contains(type.name.substr(0, type.name.find("::")));
}

bool IsReachable(const Class& type)
{
  return IsPatchable(type) || reachedNamespaces.contains(type.nameSpace);
}

std::string Obstacle(const Function& method)
{
  if (method.isTemplate) return "is a template";
  if (method.qualifiers.ends_with("default")) return "is left to the compiler";
  if (method.isConstant) return "is worked out while compiling";
  if (method.name.starts_with("operator")) return "is an operator";
  if (Has(method.result, "unique_ptr")) return "answers what can't be copied";
  if (Has(method.result, "auto")) return "doesn't name the type it answers";
  const bool isConstructor = method.result.empty();
  for (const auto& parameter : method.parameters) {
    const bool isTaken = Has(parameter.type, "unique_ptr") || Has(parameter.type, "&&");
    if (isTaken && !isConstructor) return "takes an argument over, which works only once";
    if (Has(parameter.type, "(*") || Has(parameter.type, "(&")) return "takes a function pointer or an array";
    if (parameter.type.ends_with("...")) return "takes any number of arguments";
  }
  return "";
}

std::string WithDots(std::string name)
{
  for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
  return name;
}

std::string LastPart(const std::string& name)
{
  return name.substr(name.rfind(':') + 1);
}
