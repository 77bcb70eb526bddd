/*
 * Runs web transfers with libcurl on the thread that polls them. `Get`, `Post` and `Upload`
 * prepare a `Transfer`, and its `Begin` adds it to the shared `Transfers`. Polling, once in each
 * frame's Begin phase and again while `PollUntil` waits, moves the data and calls `Finish` for
 * what has ended. `Finish` frees the `Transfer`, so a request has one only until it is done.
 * libcurl holds plain pointers to the request, which is why the destructor stops a running
 * transfer.
 */
#include "platform/device/WebRequest.h"

#include <curl/curl.h>

#include <stdexcept>
#include <thread>

#include "platform/base/Uri.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/scene/Scene.h"

// All running transfers.
class WebRequest::Transfers {
 public:
  static Transfers& Get()
  {
    // Never deleted, so that requests destroyed while the program exits can still remove
    // themselves.
    static auto* transfers = new Transfers();
    return *transfers;
  }
  void Add(CURL* easy)
  {
    curl_multi_add_handle(multi_, easy);
    // Counted at once, so that `PollUntil` and `CountRunning` know the new transfer before the
    // next `Poll` sets the exact number.
    running_++;
  }
  // Leaves `running_` as it is; the next `Poll` corrects it.
  void Remove(CURL* easy) { curl_multi_remove_handle(multi_, easy); }
  void Poll();
  int running() const { return running_; }
  // Returns early when data arrives. Unlike curl_multi_wait it also waits when there is no socket
  // to watch yet.
  void Wait(int milliseconds) { curl_multi_poll(multi_, nullptr, 0, milliseconds, nullptr); }

 private:
  Transfers()
  {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    if (!multi_) throw std::runtime_error("no web transfers are possible");
    Scene::AddStep(Scene::Phase::Begin, &WebRequest::Poll);
  }

  CURLM* multi_;
  int running_ = 0;
};

// The data of libcurl for one transfer.
struct WebRequest::Transfer {
  CURL* easy = curl_easy_init();
  // libcurl keeps only pointers to the lists and the form, so they have to live as long as the
  // transfer.
  curl_slist* headers = nullptr;
  curl_slist* redirects = nullptr;
  curl_mime* parts = nullptr;

  Transfer(WebRequest* request, const std::string& url);
  ~Transfer();
  // A copy would free the same handles twice.
  Transfer(const Transfer&) = delete;

  void SetBody(const std::string& body);
  void AddHeader(const std::string& line) { headers = curl_slist_append(headers, line.c_str()); }
  void SendToOwnServer(const std::string& host);
  void Begin();
};

namespace {

size_t TakeBytes(char* bytes, size_t size, size_t count, void* text)
{
  static_cast<std::string*>(text)->append(bytes, size * count);
  // Any other number would make libcurl abort the transfer.
  return size * count;
}

int NoteProgress(void* request, curl_off_t toReceive, curl_off_t received, curl_off_t toSend, curl_off_t sent)
{
  // Both directions count together: 300 of 400 bytes sent and no known answer yet give 0.75. While
  // no size is known the progress stays unchanged.
  const curl_off_t all = toReceive + toSend;
  if (all > 0)
    static_cast<WebRequest*>(request)->SetProgress(static_cast<float>(received + sent) /
                                                   static_cast<float>(all));
  // Anything but 0 would abort the transfer.
  return 0;
}

// Escapes blanks and other characters that an address must not contain. Parts that are escaped already aren't
// changed.
std::string WithoutBlanks(const std::string& url)
{
  std::string result;
  for (const char c : url) {
    // Bytes of UTF-8 characters are escaped whether char is signed or not: they are either
    // negative or above 0x7f. "%" is plain, so "%20" stays as it is.
    const bool isPlain = c > ' ' && c < 0x7f;
    result += isPlain ? std::string(1, c) : Uri::EscapePart({&c, 1});
  }
  return result;
}

}  // namespace

WebRequest::Transfer::Transfer(WebRequest* request, const std::string& url)
{
  // libcurl copies the address, so the temporary string may go away.
  curl_easy_setopt(easy, CURLOPT_URL, WithoutBlanks(url).c_str());
  curl_easy_setopt(easy, CURLOPT_PRIVATE, request);
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, TakeBytes);
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, &request->text_);
  curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, NoteProgress);
  curl_easy_setopt(easy, CURLOPT_XFERINFODATA, request);
  // Without this libcurl doesn't call `NoteProgress`.
  curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
  // Keeps libcurl from using signals for its timeouts, which would disturb other threads.
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
  curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
  // This option limits the address itself, the next one the addresses that a server redirects to.
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  const std::string host = Uri(url).host;
  if (host == "127.0.0.1" || host == "localhost") SendToOwnServer(host);
}

WebRequest::Transfer::~Transfer()
{
  // The handle has to leave the shared transfers before it is cleaned up, and what it points to is
  // freed after it. A transfer that never began is no problem, as libcurl ignores its removal.
  Transfers::Get().Remove(easy);
  curl_easy_cleanup(easy);
  curl_mime_free(parts);
  curl_slist_free_all(headers);
  curl_slist_free_all(redirects);
}

// Requests to this machine don't use a proxy. With the option --port they use that port instead of the
// address's own.
void WebRequest::Transfer::SendToOwnServer(const std::string& host)
{
  curl_easy_setopt(easy, CURLOPT_PROXY, "");
  const auto port = Application::Option("port");
  if (!port) return;
  // The parts are host, port, new host and new port; the empty port fits every port. Only the
  // connection goes elsewhere, while the request still names the address's own host and port.
  redirects = curl_slist_append(nullptr, (host + "::127.0.0.1:" + *port).c_str());
  curl_easy_setopt(easy, CURLOPT_CONNECT_TO, redirects);
}

void WebRequest::Transfer::SetBody(const std::string& body)
{
  // The size has to be set before the body is copied. Otherwise libcurl would measure the text
  // itself and stop at the first zero byte.
  curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
  curl_easy_setopt(easy, CURLOPT_COPYPOSTFIELDS, body.c_str());
}

void WebRequest::Transfer::Begin()
{
  AddHeader("Expect:");  // don't wait for the server's permission before a long body is sent
  // The list begins with the first added line, so it is handed over only when the lines are in it.
  curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
  Transfers::Get().Add(easy);
}

void WebRequest::Transfers::Poll()
{
  // Sets `running_` to the exact number, without finished and stopped transfers.
  curl_multi_perform(multi_, &running_);
  int left = 0;
  while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
    if (message->msg != CURLMSG_DONE) continue;
    // Copied now, because `Finish` frees the handle and the message is no longer valid after that.
    const CURLcode code = message->data.result;
    WebRequest* request = nullptr;
    long status = 0;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &request);
    curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
    // Stays 0 when no answer came, for example without a connection.
    request->status_ = static_cast<int>(status);
    if (code != CURLE_OK) {
      request->Finish(curl_easy_strerror(code));
    } else {
      // For libcurl an answer such as 404 is a success. Here it becomes the error "HTTP status
      // 404", while the received text is kept.
      request->Finish(status >= 400 ? "HTTP status " + std::to_string(status) : "");
    }
  }
}

WebRequest::WebRequest() = default;

WebRequest::~WebRequest()
{
  Stop();
}

std::shared_ptr<WebRequest> WebRequest::Get(const std::string& url)
{
  std::shared_ptr<WebRequest> request(new WebRequest());
  constexpr std::string_view local = "file://";
  if (url.starts_with(local)) {
    auto bytes = Files::Read(url.substr(local.size()));
    request->text_ = std::move(bytes).value_or("");
    // Moving out the text leaves the optional filled, so it still tells whether the file was read.
    // Such a request is done before the caller gets it.
    request->Finish(bytes ? "" : "there is no such file");
    return request;
  }
  request->transfer_ = std::make_unique<Transfer>(request.get(), url);
  request->transfer_->Begin();
  return request;
}

std::shared_ptr<WebRequest> WebRequest::Post(const std::string& url, const WebForm& form)
{
  std::string body;
  for (const auto& [name, value] : form) {
    if (!body.empty()) body += '&';
    // Names and values are escaped, so a "&" or "=" inside them doesn't split the form.
    body += Uri::EscapePart(name) + '=' + Uri::EscapePart(value);
  }
  // Without a header for the type libcurl declares the body as a URL-encoded form, which fits
  // here.
  return Post(url, body, {});
}

std::shared_ptr<WebRequest> WebRequest::Post(const std::string& url, const std::string& body,
                                             const OrderedMap<std::string, std::string>& headers)
{
  std::shared_ptr<WebRequest> request(new WebRequest());
  request->transfer_ = std::make_unique<Transfer>(request.get(), url);
  request->transfer_->SetBody(body);
  for (const auto& [name, value] : headers) request->transfer_->AddHeader(name + ": " + value);
  request->transfer_->Begin();
  return request;
}

std::shared_ptr<WebRequest> WebRequest::Upload(const std::string& url, const std::string& file)
{
  std::shared_ptr<WebRequest> request(new WebRequest());
  request->transfer_ = std::make_unique<Transfer>(request.get(), url);
  Transfer& transfer = *request->transfer_;
  transfer.parts = curl_mime_init(transfer.easy);
  curl_mimepart* const part = curl_mime_addpart(transfer.parts);
  curl_mime_name(part, "file");
  curl_mime_type(part, "text/plain");
  if (curl_mime_filedata(part, file.c_str()) != CURLE_OK) {
    // Destroys the transfer, so the reference to it must not be used after this. The caller gets a
    // request that is done and was never sent.
    request->Finish("there is no such file");
    return request;
  }
  // libcurl reads the file while it sends, so the file has to stay until the request is done.
  curl_easy_setopt(transfer.easy, CURLOPT_MIMEPOST, transfer.parts);
  transfer.Begin();
  return request;
}

void WebRequest::Stop()
{
  // A request that is done keeps its result.
  if (!done()) Finish("stopped");
}

void WebRequest::Poll()
{
  Transfers::Get().Poll();
}

void WebRequest::PollUntil(std::chrono::steady_clock::time_point end, bool isHurried)
{
  using namespace std::chrono;
  Transfers& transfers = Transfers::Get();
  transfers.Poll();  // this also removes transfers that were stopped
  while (transfers.running() > 0) {
    // Rounded down to whole milliseconds: of 16.6 ms it waits up to 16, and the last part is left
    // to the sleep below.
    const auto left = duration_cast<milliseconds>(end - steady_clock::now());
    if (left <= 0ms) break;
    transfers.Wait(static_cast<int>(left.count()));
    transfers.Poll();
  }
  // Fills the rest of the time when no transfer is running.
  if (!isHurried) std::this_thread::sleep_until(end);
}

int WebRequest::CountRunning()
{
  return Transfers::Get().running();
}

void WebRequest::Finish(std::string error)
{
  // The transfer goes first, so libcurl can't write into the request any more. The error is set
  // before `End`, because code that sees the request done may read it at once. Don't call this
  // from a callback of libcurl, as it frees the handle in use.
  transfer_ = nullptr;
  error_ = std::move(error);
  End();
}
