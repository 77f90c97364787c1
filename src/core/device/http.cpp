// Puts requests together.
#include "core/device/http.h"

#include "core/event_points.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"

std::string OrvelWebRequestUtil::StandardizationHttpUrl(const std::string& url) {
  std::string start = url.substr(0, 8);
  for (char& letter : start) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  return url.empty() || start.starts_with("http://") || start == "https://" ? url : "http://" + url;
}

static WebRequest ToRequest(const OrvelWebRequestUtil::Question& question) {
  WebRequest request{.url = OrvelWebRequestUtil::StandardizationHttpUrl(question.url), .timeout = question.timeout};
  if (question.isPost) {
    request.body = question.args;
    request.headers.push_back("Content-Type: application/json;charset=utf-8");
  } else if (!question.args.empty()) {
    // The address must not have a "?" of its own when args are given, as a second one would be
    // added.
    request.url += "?" + question.args;
  }
  request.headers.insert(request.headers.end(), question.headers.begin(), question.headers.end());
  return request;
}

// The log and the event get the address up to its "?", but `failed` gets it whole, as the caller
// wrote it. `failed` may be empty; `answered` must not be.
void OrvelWebRequestUtil::GetHttpContent(const Question& question, std::function<void(const std::string&)> answered,
                                         std::function<void(const Failure&)> failed) {
  Request(ToRequest(question), [url = question.url, answered, failed](const WebReply& reply) {
    if (reply) return answered(reply.body);
    const std::string place = url.substr(0, url.find('?'));   // what follows may be a secret
    const std::string fault = Format("WebRequest Error {0}, url:{1}, ErrorCode:{2}", reply.error, place, reply.status);
    LogError(Net, "{0}", fault);
    PointEvent("WebRequestError", fault);
    if (failed) failed({url, reply.error, reply.status});
  });
}
