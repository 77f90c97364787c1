// Requests over HTTP. They run beside the frames; answers come on the main thread, from PollWebRequests().
#pragma once
#include <functional>
#include <string>

#include "engine/lang/list.h"

struct WebRequest {
  std::string url;             // http or https; certificates are checked
  std::string body;            // not empty: a POST
  List<std::string> headers;   // "Content-Type: application/json"
  float timeout = 15;          // seconds for all of it; 0: as long as something comes
  std::function<void(std::int64_t done, std::int64_t whole)> onProgress{};   // in bytes; whole is 0 while unknown
  std::size_t mostBytes = 16 << 20;                                          // a longer answer is an error
};

struct WebReply {
  int status = 0;      // 0: no server answered
  std::string body;    // after an error: what had come until then
  std::string error;   // empty when all went well; statuses from 400 on are errors
  explicit operator bool() const { return error.empty(); }
};

void Request(const WebRequest& request, std::function<void(const WebReply&)> answered);
void PollWebRequests();                      // once a frame
void ForgetWebRequests();                    // at the end: nobody hears of those under way
bool IsTrustedUrl(const std::string& url);   // https, or this very machine: nobody on the way can change it

// A value in a form, or behind the "?" of an address: "a b&c" as "a+b%26c".
std::string EncodeForm(const std::string& text);
using FormFields = List<std::pair<std::string, std::string>>;
std::string EncodeForm(const FormFields& fields);   // "name=value&…"
