// Questions to web services, answered on the main thread. A status from 400 on, no answer in time or an unsafe
// certificate count as errors.
//   OrvelWebRequestUtil::GetHttpContent({.url = address, .args = json, .isPost = true}, [](const std::string& body) { …
//   });
#pragma once
#include <functional>
#include <string>

#include "engine/lang/list.h"

namespace OrvelWebRequestUtil {
struct Question {
  std::string url;    // without http:// or https:// in front, it gets the first
  std::string args;   // behind a "?", as they are; of a POST: its body, in JSON
  bool isPost = false;
  List<std::string> headers;   // "Name: value"
  float timeout = 20;          // seconds
};
struct Failure {
  std::string url, error;
  int status = 0;   // 0: no server answered
};

void GetHttpContent(const Question& question, std::function<void(const std::string& body)> answered,
                    std::function<void(const Failure&)> failed = {});
std::string StandardizationHttpUrl(const std::string& url);
}
