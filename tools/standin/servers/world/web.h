// What the servers answer over HTTP, a table in each file: `const WebAnswers kMall{{"/api/…/tree", TellShops}, …};`
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
struct WebAsk {
  std::string body;
  std::function<std::string(const std::string& name)> header, word;   // word: of the address, or of a form
  float delay = 0;                                                    // seconds until the answer leaves
  float patience = 0;                                                 // so long it is asked again while it has none
};
// JSON, unless it begins as a picture or a page does. Empty: the connection breaks off.
using WebAnswerCall = std::string (*)(Room& anyone, WebAsk& ask);
struct WebAnswers {
  WebAnswers(std::initializer_list<std::pair<const char*, WebAnswerCall>> answers);
};
const std::map<std::string, WebAnswerCall>& AllWebAnswers();   // by path
}
