// The game's end of the talk with that program; main.cpp tells what they say.
#include "app/browser/browser.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/device/programs.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "engine/lang/thread.h"
#include "engine/view/window_size.h"
#include "mall/web/WebView.h"
using nlohmann::json;

// Starts the page program on one end of a socket pair and talks to it over the other, one line of
// JSON for each message. UseBrowser puts a maker of Browser objects into gMakeWebView, and each
// object holds one such process. Load, Run and Update send wishes through Tell; answers are read
// in Update alone, where Listen cuts them into lines and Hear passes them to onMessage or onError.
static std::uint64_t NumberOf(SDL_Window* window) {   // by which the desktop knows it; 0: only X11 has such numbers
  SDL_SysWMinfo about;
  SDL_VERSION(&about.version);
  return SDL_GetWindowWMInfo(window, &about) && about.subsystem == SDL_SYSWM_X11 ? about.info.x11.window : 0;
}
// Left, top, width and height on the desktop, and how large things are drawn.
static json OnDesktop(SDL_Window* window, const Bounds& place) {
  if (place.isEmpty) return json::array();
  int x = 0, y = 0, width = 1, height = 1;
  SDL_GetWindowPosition(window, &x, &y);
  SDL_GetWindowSize(window, &width, &height);
  // Bounds count from the window's middle with y upwards, the desktop from its upper left with y
  // downwards. With a 1280x720 window at (100, 50) and a unit of 1, left -200 and top 100 give
  // 100+640-200 = 540 and 50+360-100 = 310.
  const float unit = float(view::PictureSize({width, height}).y) / 720;
  return {x + int(float(width) / 2 + place.left * unit), y + int(float(height) / 2 - place.top * unit),
          int(place.Size().x * unit), int(place.Size().y * unit), unit};
}

namespace {
class Browser : public WebView {
 public:
  Browser(const std::string& program, SDL_Window* window) : mWindow(window) {
    int ends[2];
    // On failure mProgram stays -1, so the first Tell fails and reports it through onError, which
    // nobody can have set yet here.
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0) return;
    mProgram = ends[0];
    mProcess = StartProgram({program}, ends[1]);
    // While this copy of the other end was open, recv would never return 0, and the program's end
    // would go unnoticed.
    close(ends[1]);
  }
  ~Browser() override {   // without the game it ends by itself
    if (mProgram >= 0) close(mProgram);
    // waitpid may block until the program has gone, so a thread of its own does it, with a copy of
    // the number because this object is going away.
    if (mProcess) Thread([process = mProcess] { waitpid(process, nullptr, 0); }).detach();
  }

  void Load(const std::string& url) override { Tell({{"load", url}}); }
  void Run(const std::string& script) override { Tell({{"run", script}}); }
  void Update(const Bounds& place) override {
    // mPlace starts as null, which differs even from [], so the first call tells the place in any
    // case.
    if (const json now = OnDesktop(mWindow, place); now != mPlace) {
      mPlace = now;
      Tell({{"window", NumberOf(mWindow)}, {"place", mPlace}});
    }
    Listen();
  }

 private:
  void Tell(const json& line) {
    const std::string text = JsonText(line) + "\n";
    if (send(mProgram, text.data(), text.size(), MSG_NOSIGNAL | MSG_DONTWAIT) != ssize_t(text.size())) Fail();
  }
  void Listen() {
    constexpr std::size_t kLongest = 1 << 20;
    char bytes[4096];
    ssize_t length = 0;
    while (mHeard.size() < kLongest && (length = recv(mProgram, bytes, sizeof bytes, MSG_DONTWAIT)) > 0)
      mHeard.append(bytes, std::size_t(length));
    for (std::size_t end; (end = mHeard.find('\n')) != mHeard.npos;) {
      const json line = ParseJson(std::string_view(mHeard).substr(0, end));
      // The line goes before it is heard, so a handler that calls Update again doesn't meet it
      // twice.
      mHeard.erase(0, end + 1);
      Hear(line);
    }
    if (length == 0 || mHeard.size() >= kLongest) Fail();
  }
  void Hear(const json& line) {
    if (line.contains("error")) return onError(line["error"], PlainText(line["text"]));
    if (!line.contains("path") || !line.contains("arguments")) return;
    Dict<std::string, std::string> arguments;
    for (const auto& [name, value] : line["arguments"].items()) arguments[name] = PlainText(value);
    onMessage(PlainText(line["path"]), arguments);
  }
  void Fail() {
    if (!std::exchange(mHasFailed, true)) onError(kNoServer, "the browser has ended");
  }

  SDL_Window* const mWindow;
  int mProgram = -1, mProcess = 0;
  bool mHasFailed = false;
  json mPlace;
  std::string mHeard;   // the last line, as far as it has come
};
}

std::string BrowserProgram() {
  std::error_code none;
  const auto program = std::filesystem::read_symlink("/proc/self/exe", none).replace_filename("brackmoor_browser");
  return std::filesystem::exists(program, none) ? program.string() : "";
}
void UseBrowser(const std::string& program, SDL_Window* window) {
  if (program.empty())
    gMakeWebView = nullptr;
  else
    gMakeWebView = [=] { return std::make_unique<Browser>(program, window); };
}
