// Web requests through one multi handle, asked once a frame.
#include "engine/device/web_requests.h"

#include <curl/curl.h>

#include <memory>

#include "engine/lang.h"

// Runs any number of transfers without a thread. Request builds a Transfer, which the shared list
// owns, and hands its handle to curl; PollWebRequests moves them all on, and Finish takes out what
// is done and calls back. Between two polls nothing advances, and the callbacks run inside the
// poll, on the caller's thread. There are no locks, so all calls must come from one thread.
constexpr long kMostSilence = 40;       // seconds without a byte that end any transfer
constexpr long kMostConnections = 32;   // the rest wait: servers may name any number of pictures

namespace {
// Keeps what curl only points to: the body, the headers and the Transfer itself, which the
// callbacks get back as a bare pointer. It therefore lives on the heap and must not move or change
// while it runs.
struct Transfer {
  WebRequest request;
  WebReply reply;
  std::function<void(const WebReply&)> answered;
  std::unique_ptr<CURL, void (*)(CURL*)> handle{curl_easy_init(), curl_easy_cleanup};
  std::unique_ptr<curl_slist, void (*)(curl_slist*)> headers{nullptr, curl_slist_free_all};
};

CURLM* Multi() {
  static CURLM* multi = [] {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    CURLM* made = curl_multi_init();
    curl_multi_setopt(made, CURLMOPT_MAX_TOTAL_CONNECTIONS, kMostConnections);
    return made;
  }();
  return multi;
}
List<std::unique_ptr<Transfer>>& Transfers() {
  static List<std::unique_ptr<Transfer>> transfers;
  return transfers;
}

std::size_t Take(const char* bytes, std::size_t, std::size_t count, void* given) {
  Transfer& transfer = *static_cast<Transfer*>(given);
  // Any number other than count makes curl give up with an error. With mostBytes 1000 and 900
  // received, a piece of 200 ends it, and the 900 stay in the reply.
  if (transfer.reply.body.size() + count > transfer.request.mostBytes) return 0;   // ends the transfer
  transfer.reply.body.append(bytes, count);
  return count;
}

// curl calls this from C code, through which no exception may pass, hence the Guard. `whole` is 0
// as long as the server hasn't named a length; returning anything but 0 would end the transfer.
int Tell(void* given, curl_off_t whole, curl_off_t done, curl_off_t, curl_off_t) {
  const WebRequest& request = static_cast<Transfer*>(given)->request;
  Guard("a download's progress", [&] { request.onProgress(done, whole); });
  return 0;
}

void SetUp(Transfer& transfer) {
  const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(transfer.handle.get(), option, value); };
  const WebRequest& request = transfer.request;
  set(CURLOPT_URL, request.url.c_str());
  set(CURLOPT_PROTOCOLS_STR, "http,https");
  set(CURLOPT_NOPROXY, "127.0.0.1,localhost");
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_FOLLOWLOCATION, 1L);
  set(CURLOPT_REDIR_PROTOCOLS_STR, "https");
  set(CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
  set(CURLOPT_CONNECTTIMEOUT, 15L);
  set(CURLOPT_LOW_SPEED_LIMIT, 1L);
  set(CURLOPT_LOW_SPEED_TIME, kMostSilence);
  set(CURLOPT_WRITEFUNCTION, Take);
  set(CURLOPT_WRITEDATA, &transfer);
  set(CURLOPT_PRIVATE, &transfer);
  if (request.onProgress) {
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFOFUNCTION, Tell);
    set(CURLOPT_XFERINFODATA, &transfer);
  }
  for (const std::string& header : request.headers)
    transfer.headers.reset(curl_slist_append(transfer.headers.release(), header.c_str()));
  set(CURLOPT_HTTPHEADER, transfer.headers.get());
  // Without a body it stays a GET; setting the fields makes it a POST. The size is given on its
  // own, so the body may contain zero bytes.
  if (request.body.empty()) return;
  set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
  set(CURLOPT_POSTFIELDS, request.body.c_str());
}

void Finish(Transfer& done, CURLcode result) {
  auto own = std::find_if(Transfers().begin(), Transfers().end(), [&](auto& one) { return one.get() == &done; });
  // Taken out of the list before the callback runs, so that this may start new requests or forget
  // the others. The local pointer keeps the reply alive until then.
  const std::unique_ptr<Transfer> transfer = std::move(*own);
  Transfers().erase(own);
  curl_multi_remove_handle(Multi(), transfer->handle.get());
  long status = 0;
  curl_easy_getinfo(transfer->handle.get(), CURLINFO_RESPONSE_CODE, &status);
  transfer->reply.status = int(status);
  // A transfer that failed keeps curl's own words, whatever the status. From 400 on the body is
  // still there, next to the error.
  if (result != CURLE_OK)
    transfer->reply.error = curl_easy_strerror(result);
  else if (status >= 400)
    transfer->reply.error = Format("status {0}", status);
  Guard("a web request's answer", [&] { transfer->answered(transfer->reply); });
}
}

void Request(const WebRequest& request, std::function<void(const WebReply&)> answered) {
  Transfer& transfer = *Transfers().emplace_back(std::make_unique<Transfer>());
  transfer.request = request;
  transfer.answered = std::move(answered);
  SetUp(transfer);
  curl_multi_add_handle(Multi(), transfer.handle.get());
}

void PollWebRequests() {
  if (Transfers().empty()) return;
  int running = 0, waiting = 0;
  curl_multi_perform(Multi(), &running);
  // curl's message is gone once its handle is removed, so Finish gets the result as a copy and the
  // message isn't touched afterwards.
  while (const CURLMsg* message = curl_multi_info_read(Multi(), &waiting)) {
    if (message->msg != CURLMSG_DONE) continue;
    Transfer* transfer = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
    Finish(*transfer, message->data.result);
  }
}

// Drops all transfers without calling back. The handles leave curl before the list frees them.
void ForgetWebRequests() {
  for (auto& transfer : Transfers()) curl_multi_remove_handle(Multi(), transfer->handle.get());
  Transfers().clear();
}

bool IsTrustedUrl(const std::string& url) {
  if (url.find('@') != url.npos) return false;   // what stands before it is no host
  // The two local starts end in a colon: a port is needed, and a longer host name that merely
  // begins the same way doesn't match.
  for (const char* start : {"https://", "http://127.0.0.1:", "http://localhost:"})
    if (url.starts_with(start)) return true;
  return false;
}

// Works byte by byte: "a b&c" becomes "a+b%26c", and a letter of several UTF-8 bytes becomes as
// many escapes.
std::string EncodeForm(const std::string& text) {
  static constexpr std::string_view kPlain = "!()*-._";
  std::string encoded;
  for (const char letter : text) {
    const auto byte = static_cast<unsigned char>(letter);
    if (byte < 0x80 && (std::isalnum(byte) || kPlain.find(letter) != kPlain.npos))
      encoded += letter;
    else
      encoded += letter == ' ' ? "+" : "%" + NumberText(std::uint64_t(byte), "x2");
  }
  return encoded;
}
std::string EncodeForm(const FormFields& fields) {
  std::string form;
  for (const auto& [name, value] : fields)
    form += (form.empty() ? "" : "&") + EncodeForm(name) + "=" + EncodeForm(value);
  return form;
}
