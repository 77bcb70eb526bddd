/*
 * Judges a file list by its signature and by a signing number that may not fall. Fits looks only
 * at the signature and IsOutdated only at the number, so a caller needs both, and Remember belongs
 * after them.
 */
#include "boot/ListSignature.h"

#include <sodium.h>

#include "config/EngineConfigs.h"
#include "platform/base/Encoding.h"
#include "platform/base/Text.h"
#include "platform/device/Preferences.h"

namespace Kel {

namespace {

std::string Key()
{
  return KelEngine::EngineConfigs::Preload().GetConfig("Update", "VersionKey", false);
}

// The number of the signing, or 0 if the list isn't signed.
int NumberOf(const std::string& list)
{
  constexpr std::string_view name = "signing|";
  for (const std::string& line : Text::Split(list, "\n")) {
    // For example, "signing|12" gives 12, and an unreadable number counts as 0.
    if (line.starts_with(name)) return Text::ToNumber<int>(line.substr(name.size())).value_or(0);
  }
  return 0;
}

// Where the highest number is kept. Another key begins with other numbers.
std::string Memory()
{
  return "signing." + Key();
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
  // The verification gets no lengths for key and signature and reads fixed sizes, so others must
  // be turned away before it.
  if (!signed_ || signed_->size() != crypto_sign_BYTES) return false;
  const auto bytes = [](const std::string& text) {
    return reinterpret_cast<const unsigned char*>(text.data());
  };
  return crypto_sign_verify_detached(bytes(*signed_), bytes(list), list.size(), bytes(*key)) == 0;
}

bool ListSignature::IsOutdated(const std::string& list)
{
  // An equal number passes, so the same list can be used again.
  return NumberOf(list) < Preferences::GetInt(Memory());
}

void ListSignature::Remember(const std::string& list)
{
  // The stored number can rise but never fall.
  if (IsAsked() && !IsOutdated(list)) Preferences::SetInt(Memory(), NumberOf(list));
}

}  // namespace Kel
