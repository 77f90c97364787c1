/*
 * Ties the game's window to the player's desktop. UseDesktop fills the global hooks gShowWindow,
 * gCloseWindow and gShowNotice with functions that capture the SDL window, so it must stay valid
 * until LeaveDesktop has cleared them. Notices and timers are left to outside programs, started
 * through Run. The timers outlive the game: LeaveDesktop plans them from gLaterNotices, and the
 * next UseDesktop stops them before anything else can be shown twice.
 */
#include "app/desktop.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <sys/wait.h>

#include "app/browser/browser.h"
#include "core/device/later_notices.h"
#include "core/device/services.h"
#include "core/device/window.h"
#include "engine/device/programs.h"
#include "engine/lang/format.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/view/icons.h"

static void ShowWindow(SDL_Window* window, bool isShown) {
  if (!isShown) return SDL_HideWindow(window);
  SDL_ShowWindow(window);
  SDL_RaiseWindow(window);
}

// The window manager asks it to close, so that a number that is nobody's does no harm. Only X11 lets programs do that.
static void CloseWindow(SDL_Window* own, std::int32_t window) {
  SDL_SysWMinfo about;
  SDL_VERSION(&about.version);
  // SDL reads the version set above to know which layout to fill, so it has to come first. Under
  // another window system, such as Wayland, the request is dropped.
  if (!SDL_GetWindowWMInfo(own, &about) || about.subsystem != SDL_SYSWM_X11) return;
  Display* display = about.info.x11.display;
  constexpr long kFromProgram = 1;
  XEvent event{.xclient = {.type = ClientMessage,
                           .window = Window(window),
                           .message_type = XInternAtom(display, "_NET_CLOSE_WINDOW", False),
                           .format = 32,
                           .data = {.l = {CurrentTime, kFromProgram}}}};
  // Window managers listen on the root window, with these two masks. The flush sends the request
  // now, not with some later one.
  XSendEvent(display, DefaultRootWindow(display), False, SubstructureRedirectMask | SubstructureNotifyMask, &event);
  XFlush(display);
}

static void Run(List<std::string> words) {
  static int last = 0;   // its end is looked for when the next one comes
  if (last) waitpid(last, nullptr, WNOHANG);
  last = StartProgram(std::move(words));
}

static std::string Escaped(const std::string& text) {   // desktops read marks, and show links
  // Ampersands go first: "a<b" becomes "a&lt;b", while the other order would spoil it to
  // "a&amp;lt;b".
  return Replace(Replace(text, "&", "&amp;"), "<", "&lt;");
}
static void ShowNotice(SDL_Window* window, const std::string& text) {
  if (SDL_GetWindowFlags(window) & SDL_WINDOW_INPUT_FOCUS) return;
  // The "--" ends the switches, so a title or text that begins with a dash is still shown as text.
  Run({"notify-send", "--", SDL_GetWindowTitle(window), Escaped(text)});
}

// The player's own system keeps a timer for each notice that is due after the game's end.
constexpr const char* kTimer = "brackmoor-notice-";
static void PlanNotice(const LaterNotice& notice, const std::string& title) {
  const auto plain = [](const std::string& text) { return Replace(text, "$", "$$"); };   // it puts in variables
  // The timer counts from now: due at 5000 with the clock at 4400 gives --on-active=600. Without
  // AccuracySec systemd may be up to a minute late.
  Run({"systemd-run", "--user", "--quiet", "--collect", Format("--unit={0}{1}", kTimer, notice.id),
       Format("--on-active={0}", std::int64_t(notice.due - gClock.seconds)), "--timer-property=AccuracySec=1s",
       "notify-send", "--", plain(title), plain(Escaped(notice.text))});
}
static void CancelPlannedNotices() { Run({"systemctl", "--user", "--quiet", "stop", Format("{0}*.timer", kTimer)}); }
static bool HasPlatformNotices() { return !Services::Address("platform").empty(); }

static void ShowIcon(SDL_Window* window) {
  constexpr int kEdge = 64;
  view::Image icon = view::DrawIcon("compass", kEdge);
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), kEdge, kEdge, 32, kEdge * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(window, surface);
  SDL_FreeSurface(surface);
}

void UseDesktop(SDL_Window* window) {
  ShowIcon(window);
  CancelPlannedNotices();
  gShowWindow = [=](bool isShown) { ShowWindow(window, isShown); };
  gCloseWindow = [=](std::int32_t other) { CloseWindow(window, other); };
  gShowNotice = [=](const std::string& text) { ShowNotice(window, text); };
  UseBrowser(BrowserProgram(), window);
}
void LeaveDesktop(SDL_Window* window) {
  // A second call ends here too, so nothing is planned twice.
  if (!gShowNotice) return;   // it was never used
  gShowWindow = nullptr;
  gCloseWindow = nullptr;
  gShowNotice = nullptr;
  UseBrowser("", nullptr);
  if (HasProgram("notify-send") && !HasPlatformNotices())
    for (const LaterNotice& notice : gLaterNotices) PlanNotice(notice, SDL_GetWindowTitle(window));
}
