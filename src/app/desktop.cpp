#include "app/desktop.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <sys/wait.h>

#include "app/browser/browser.h"
#include "core/device/later_notices.h"
#include "core/device/window.h"
#include "engine/device/programs.h"
#include "engine/lang/parse.h"

static void ShowWindow(SDL_Window* window, bool isShown) {
  isShown ? SDL_ShowWindow(window), SDL_RaiseWindow(window) : SDL_HideWindow(window);
}

// The window manager asks it to close, so that a number that is nobody's does no harm. Only X11 lets programs do that.
static void CloseWindow(SDL_Window* own, std::int32_t window) {
  SDL_SysWMinfo about;
  SDL_VERSION(&about.version);
  if (!SDL_GetWindowWMInfo(own, &about) || about.subsystem != SDL_SYSWM_X11) return;
  Display* display = about.info.x11.display;
  constexpr long kFromProgram = 1;
  XEvent event{.xclient = {.type = ClientMessage,
                           .window = Window(window),
                           .message_type = XInternAtom(display, "_NET_CLOSE_WINDOW", False),
                           .format = 32,
                           .data = {.l = {CurrentTime, kFromProgram}}}};
  XSendEvent(display, DefaultRootWindow(display), False, SubstructureRedirectMask | SubstructureNotifyMask, &event);
  XFlush(display);
}

static std::string Escaped(const std::string& text) {   // desktops read marks, and show links
  return Replace(Replace(text, "&", "&amp;"), "<", "&lt;");
}
static void ShowNotice(SDL_Window* window, const std::string& text) {
  if (SDL_GetWindowFlags(window) & SDL_WINDOW_INPUT_FOCUS) return;
  static int last = 0;   // its end is looked for when the next one comes
  if (last) waitpid(last, nullptr, WNOHANG);
  last = StartProgram({"notify-send", "--", SDL_GetWindowTitle(window), Escaped(text)});
}

void UseDesktop(SDL_Window* window) {
  gShowWindow = [=](bool isShown) { ShowWindow(window, isShown); };
  gCloseWindow = [=](std::int32_t other) { CloseWindow(window, other); };
  gShowNotice = [=](const std::string& text) { ShowNotice(window, text); };
  UseBrowser(BrowserProgram(), window);
}
void LeaveDesktop() {
  gShowWindow = nullptr, gCloseWindow = nullptr, gShowNotice = nullptr;
  UseBrowser("", nullptr);
}
