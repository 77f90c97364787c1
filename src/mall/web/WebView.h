// A page of the web over a screen. The client draws none itself: whoever brings a browser sets gMakeWebView, and
// without one there are no such pages.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/lang/list.h"
#include "engine/widgets/widget.h"

class WebView {
 public:
  static constexpr int kNoServer = -2;   // an error: there is nothing to show

  virtual ~WebView() = default;
  virtual void Load(const std::string& url) = 0;     // its server is the only one that the page reaches
  virtual void Run(const std::string& script) = 0;   // in the page
  virtual void Update(const Bounds& place) = 0;      // in each frame: where it lies on the screen; empty: out of sight
  // What the page says: a word, and values by name.
  std::function<void(const std::string& path, const Dict<std::string, std::string>& arguments)> onMessage;
  std::function<void(int code, const std::string& text)> onError;
};
inline std::function<std::unique_ptr<WebView>()> gMakeWebView;
