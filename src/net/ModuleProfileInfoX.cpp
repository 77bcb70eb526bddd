#include "net/ModuleProfileInfoX.h"

#include "config/VadiriZuz.h"

std::shared_ptr<Vo::ModuleProfileInfo> ModuleProfileInfoX::GetByKey(
    const Vo::MapOf<Vo::ModuleProfileInfo>& infos, const std::string& key)
{
  const auto* entry = key.empty() ? nullptr : infos.Get(VadiriZuz::ConstString(key));
  return entry ? *entry : nullptr;
}
