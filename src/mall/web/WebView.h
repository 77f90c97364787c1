// A page of the web inside a screen. The client draws none itself: whoever brings a browser sets gMakeWebView, and without
// one there are no such pages.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/lang/list.h"

class WebView {
 public:
  virtual ~WebView() = default;
  virtual void Load(const std::string& url) = 0;
  virtual void Run(const std::string& script) = 0;   // in the page
  // What a page says: its own address, a word, and values by name. Set before it is loaded.
  std::function<void(const std::string& page, const std::string& path, const Dict<std::string, std::string>& arguments)>
      onMessage;
  std::function<void(int code, const std::string& text)> onError;
};
inline std::function<std::unique_ptr<WebView>()> gMakeWebView;
