#include "boot/ListSignature.h"

#include <sodium.h>

#include "config/EngineConfigs.h"
#include "platform/base/Encoding.h"

namespace Kel {

namespace {

std::string Key()
{
  return KelEngine::EngineConfigs::Preload().GetConfig("Update", "VersionKey", false);
}

}  // namespace

bool ListSignature::IsAsked()
{
  return !Key().empty();
}

bool ListSignature::Fits(const std::string& list, const std::string& signature)
{
  const auto key = FromBase64(Key()), signed_ = FromBase64(signature);
  if (!key || key->size() != crypto_sign_PUBLICKEYBYTES) return false;
  if (!signed_ || signed_->size() != crypto_sign_BYTES) return false;
  const auto bytes = [](const std::string& text) {
    return reinterpret_cast<const unsigned char*>(text.data());
  };
  return crypto_sign_verify_detached(bytes(*signed_), bytes(list), list.size(), bytes(*key)) == 0;
}

}  // namespace Kel
