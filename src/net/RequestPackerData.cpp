/*
 * Turns a batch into what is sent: either one query text or a form. Both let the requests refresh
 * their parameters first, then add a random `halt` and, only when there is a token, the token and
 * `pkgIndex`. The query holds the whole batch as one array, while the form has a field for each
 * request.
 */
#include "net/RequestPackerData.h"

#include <algorithm>

#include "config/VadiriZuz.h"
#include "core/grid/StringX.h"
#include "core/time/ServerTime.h"
#include "net/AppData.h"
#include "net/HttpRequestURLCreaterHelper.h"
#include "platform/base/Compression.h"
#include "platform/base/Encoding.h"
#include "platform/base/Random.h"
#include "platform/base/Uri.h"

namespace {

std::string Halt()
{
  return std::to_string(Random::Int(1, 1000));
}

}  // namespace

RequestPackerData::RequestPackerData(std::vector<std::shared_ptr<Request>> trequestData)
    : serverSecond(ServerTime::Now()), requestData(std::move(trequestData))
{
  // Numbers 4, 5 and 6 give 6; an empty batch keeps 0.
  for (const auto& request : requestData) pkgIndex = std::max(pkgIndex, request->PkgIndex);
}

// Parameters can contain texts of players. Escape them, so that they can't change the query.
std::string RequestPackerData::GetUrlParam() const
{
  for (const auto& request : requestData) request->OnLazyPack();
  const std::string batch = "[" + HttpRequestURLCreaterHelper::Create(*this) + "]";
  std::string query = "*=" + Uri::EscapePart(batch) + "&halt=" + Halt() + "&sign=&qbId=" + AppData::qbId;
  if (!AppData::TOKEN.empty()) query += "&token=" + AppData::TOKEN + "&pkgIndex=" + std::to_string(pkgIndex);
  return query;
}

WebForm RequestPackerData::GetWWWFrom(const std::string& uri) const
{
  // Has to come before the loop below, which reads the parameters that this call may replace.
  for (const auto& request : requestData) request->OnLazyPack();
  WebForm form{{"dev", StringX::GetParam(uri, "dev")}};
  if (!AppData::TOKEN.empty()) form.emplace_back("token", AppData::TOKEN);
  form.emplace_back("halt", Halt());
  form.emplace_back("sign", "");
  form.emplace_back("qbId", AppData::qbId);
  if (!AppData::TOKEN.empty()) form.emplace_back("pkgIndex", std::to_string(pkgIndex));
  const bool isZipped = VadiriZuz::ConstValue("IsZip") == 1;
  for (const auto& request : requestData) {
    const std::string text =
        "[" + HttpRequestURLCreaterHelper::ParamtersPack(request->APIName, request->APIParams) + "]";
    // Compressed bytes aren't text, so they are sent as Base64.
    form.emplace_back("*", isZipped ? ToBase64(Compress(text)) : text);
  }
  return form;
}
