// brackmoor_browser: shows one page of the web in a window over the game's, and ends with it. On its standard input it
// reads a line of JSON for each wish:
//   {"window":77,"place":[x,y,width,height,zoom]}   the game's window, and where on the desktop the page belongs, in
//                                                   pixels; []: out of sight
//   {"load":"https://shop.example/mall?…"}     reaches this server and no other, whatever the page asks for
//   {"run":"GetCoinNumCallBack({});"}
// It answers in the same way:
//   {"path":"OnClickClose","arguments":{}}      said by a page of that server
//   {"error":-2,"text":"…"}                    nothing can be shown
// A page speaks by webkit.messageHandlers.game.postMessage({path: "OnClickClose", arguments: {}}). Nothing stays on
// disk.
#include <fcntl.h>
#include <gdk/gdkx.h>
#include <gio/gunixinputstream.h>
#include <unistd.h>
#include <webkit2/webkit2.h>

#include <cstdlib>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/lang/format.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
using nlohmann::json;

// Runs a GTK main loop in which one bare window holds one WebKit view, steered by lines from the
// game. Listen reads a line, Do carries it out, and only then is the next one asked for. Load sets
// gServer, against which both the content filter and Decide measure addresses. What the page and
// the window report goes back through Say or Fail to Tell. The callbacks share these variables, so
// MakeWindow has to fill them before Listen starts.
static int gGame;   // the descriptor that leads to it
static GtkWidget* gWindow;
static WebKitWebView* gView;
static WebKitUserContentManager* gContent;
static std::string gServer;   // "https://shop.example:8443"
static bool gHasAnswered;

static void Tell(const json& line) { dprintf(gGame, "%s\n", JsonText(line).c_str()); }
static void Fail(const std::string& why) {
  constexpr int kNoServer = -2;
  Tell({{"error", kNoServer}, {"text", why}});
}
static void Say(const std::string& path, const json& arguments = json::object()) {
  Tell({{"path", path}, {"arguments", arguments}});
}

// What the page says and wants

static void OnMessage(WebKitUserContentManager*, WebKitJavascriptResult* result) {
  char* text = jsc_value_to_json(webkit_javascript_result_get_js_value(result), 0);
  const json message = ParseJson(text ? text : "");
  g_free(text);
  if (!message.is_object() || !message.contains("path")) return;
  const std::string path = PlainText(message["path"]);
  json arguments = json::object();
  if (message.contains("arguments") && message["arguments"].is_object())
    for (const auto& [name, value] : message["arguments"].items()) arguments[name] = PlainText(value);
  // Only these four names reach the game; a message with another path is dropped without an
  // answer.
  for (const char* known : {"OnClickClose", "GetCoinNumByType", "OnClickBuyGood", "RecordAction"})
    if (path == known) Say(path, arguments);
}

static bool IsOurs(std::string_view address) {
  return address == "about:blank" || (address.starts_with(gServer) && address.substr(gServer.size()).starts_with('/'));
}
static gboolean Decide(WebKitWebView*, WebKitPolicyDecision* decision, WebKitPolicyDecisionType type) {
  // True tells WebKit that the decision has been made here; where Decide returns false, WebKit
  // goes on as it does by default.
  const auto refuse = [&] {
    webkit_policy_decision_ignore(decision);
    return true;
  };
  if (type == WEBKIT_POLICY_DECISION_TYPE_RESPONSE)   // else it would be downloaded
    return !webkit_response_policy_decision_is_mime_type_supported(WEBKIT_RESPONSE_POLICY_DECISION(decision)) &&
           refuse();
  if (type == WEBKIT_POLICY_DECISION_TYPE_NEW_WINDOW_ACTION) return refuse();
  const auto action =
      webkit_navigation_policy_decision_get_navigation_action(WEBKIT_NAVIGATION_POLICY_DECISION(decision));
  return !IsOurs(webkit_uri_request_get_uri(webkit_navigation_action_get_request(action))) && refuse();
}
static gboolean OnLoadFailed(WebKitWebView*, WebKitLoadEvent, char*, GError* error) {
  // What Decide refuses, or a newer load cuts short, arrives here as a failure as well. The page
  // on show is still good then, so the game hears nothing.
  const bool isRefused =
      g_error_matches(error, WEBKIT_POLICY_ERROR, WEBKIT_POLICY_ERROR_FRAME_LOAD_INTERRUPTED_BY_POLICY_CHANGE) ||
      g_error_matches(error, WEBKIT_NETWORK_ERROR, WEBKIT_NETWORK_ERROR_CANCELLED);
  if (!isRefused) Fail(error->message);
  return true;   // no page that tells it
}
static void OnLoadChanged(WebKitWebView*, WebKitLoadEvent event) { gHasAnswered |= event == WEBKIT_LOAD_COMMITTED; }
static gboolean OnPatienceOver(void*) {
  if (!gHasAnswered) Fail("nobody answers");
  // False removes the timer, so it strikes once for each load that started it.
  return false;
}
static void OnCrashed() { Fail("the page has crashed"); }
static gboolean OnClosed() {
  Say("OnClickClose");
  // True keeps GTK from destroying the window, which later wishes still need. The game is told,
  // and hides the page if it wants to.
  return true;
}
static gboolean OnKey(GtkWidget*, GdkEventKey* key) { return key->keyval == GDK_KEY_Escape && OnClosed(); }

// What the game wants

static std::string Folder() {
  static std::string folder = (std::filesystem::temp_directory_path() / "brackmoor-XXXXXX").string();
  // mkdtemp writes the real name over the X's in place, so folder must be initialised first. Both
  // are static: later calls return the same name.
  static const bool isMade = mkdtemp(folder.data());
  return isMade ? folder : "";
}
// Pictures, scripts and frames of other servers are blocked as well, before anything is asked of them.
static std::string Rules() {
  std::string server;
  // Marks are escaped so that they stand for themselves in the pattern: "shop.example" becomes
  // "shop\.example", whose dot matches no other letter.
  for (const char letter : gServer) server += (std::isalnum(letter) ? "" : "\\") + std::string(1, letter);
  const auto rule = [](const std::string& address, const char* what) {
    return json{{"trigger", {{"url-filter", address}}}, {"action", {{"type", what}}}};
  };
  // Order counts: the first rule blocks everything, and the later ones lift that for this server
  // and for data: addresses, whose content is in the address itself.
  return JsonText(json{rule(".*", "block"), rule("^" + server + "/", "ignore-previous-rules"),
                       rule("^data:", "ignore-previous-rules")});
}
static std::string ServerOf(const std::string& address) {   // as pages call it: without a port that goes without saying
  GUri* uri =
      g_uri_parse(address.c_str(), GUriFlags(G_URI_FLAGS_PARSE_RELAXED | G_URI_FLAGS_SCHEME_NORMALIZE), nullptr);
  if (!uri || !g_uri_get_host(uri)) return "";
  char* server = g_uri_join(G_URI_FLAGS_NONE, g_uri_get_scheme(uri), nullptr, g_uri_get_host(uri), g_uri_get_port(uri),
                            "", nullptr, nullptr);
  const std::string text = server;
  g_free(server);
  g_uri_unref(uri);
  return text;
}
static void Load(const std::string& address) {
  gServer = ServerOf(address);
  if (gServer.empty()) return Fail("this is no address");
  // Runs when the filter has been compiled; the page is loaded only here, so that its first
  // request already meets the rules. A C callback can't capture, so the address comes through the
  // last argument.
  const auto start = [](GObject* store, GAsyncResult* result, void* wanted) {
    GError* error = nullptr;
    WebKitUserContentFilter* filter =
        webkit_user_content_filter_store_save_finish(WEBKIT_USER_CONTENT_FILTER_STORE(store), result, &error);
    std::filesystem::remove_all(Folder());
    // Taken over before the first return, so the string made in Load is freed on failure, too.
    const std::unique_ptr<std::string> address(static_cast<std::string*>(wanted));
    if (!filter) return Fail(error->message);
    webkit_user_content_manager_add_filter(gContent, filter);
    webkit_web_view_load_uri(gView, address->c_str());
    constexpr int kPatience = 30;   // seconds
    g_timeout_add_seconds(kPatience, OnPatienceOver, nullptr);
  };
  const std::string rules = Rules();
  // g_bytes_new copies the text, because saving goes on after rules has left its scope.
  GBytes* bytes = g_bytes_new(rules.data(), rules.size());
  webkit_user_content_filter_store_save(webkit_user_content_filter_store_new(Folder().c_str()), "server", bytes,
                                        nullptr, start, new std::string(address));
  g_bytes_unref(bytes);
}
static void Place(const json& line) {
  const json& place = line["place"];
  if (place.empty()) return gtk_widget_hide(gWindow);
  // GTK counts in units of this scale, the game in pixels. With scale 2, [200,100,801,600,1.5]
  // puts a window of 400x300 at (100, 50) with zoom 0.75.
  const int scale = gtk_widget_get_scale_factor(gWindow);
  const auto at = [&](int i) { return place.at(i).get<int>() / scale; };
  gtk_window_move(GTK_WINDOW(gWindow), at(0), at(1));
  gtk_window_resize(GTK_WINDOW(gWindow), std::max(at(2), 1), std::max(at(3), 1));
  webkit_web_view_set_zoom_level(gView, place.at(4).get<double>() / scale);
  gtk_widget_show_all(gWindow);
  GdkDisplay* display = gtk_widget_get_display(gWindow);
  // Only after gtk_widget_show_all does gWindow have a GdkWindow to tie to the game's. The tie
  // asks the window manager to keep the page above the game.
  GdkWindow* game = GDK_IS_X11_DISPLAY(display)
                        ? gdk_x11_window_foreign_new_for_display(display, line["window"].get<Window>())
                        : nullptr;
  if (game) gdk_window_set_transient_for(gtk_widget_get_window(gWindow), game);
}
// One line may hold several wishes. They are done in this order, however they were written, and a
// script doesn't wait for the load to finish.
static void Do(const json& line) {
  if (line.contains("place")) Place(line);
  if (line.contains("load")) Load(line["load"]);
  if (line.contains("run"))
    webkit_web_view_evaluate_javascript(gView, line["run"].get<std::string>().c_str(), -1, nullptr, nullptr, nullptr,
                                        nullptr, nullptr);
}
static void Listen(GDataInputStream* game) {
  const auto heard = [](GObject* stream, GAsyncResult* result, void*) {
    GDataInputStream* game = G_DATA_INPUT_STREAM(stream);
    char* line = g_data_input_stream_read_line_finish(game, result, nullptr, nullptr);
    // No line means the stream has ended, as it does when the game closes its socket; then
    // gtk_main returns and the program ends.
    if (!line) return gtk_main_quit();   // it has ended
    Do(ParseJson(line));
    g_free(line);
    // A stream takes one read at a time, so the next is asked for when this one is done. It only
    // starts the read and returns, so calls don't pile up.
    Listen(game);
  };
  g_data_input_stream_read_line_async(game, G_PRIORITY_DEFAULT, nullptr, heard, nullptr);
}

static void MakeWindow() {
  WebKitWebContext* context = webkit_web_context_new_ephemeral();
  // Has to come before the view is made, as the sandbox can't be switched on once a web process
  // runs.
  webkit_web_context_set_sandbox_enabled(context, true);
  WebKitSettings* settings = webkit_settings_new_with_settings("hardware-acceleration-policy",
                                                               WEBKIT_HARDWARE_ACCELERATION_POLICY_NEVER, nullptr);
  gContent = webkit_user_content_manager_new();
  gView = WEBKIT_WEB_VIEW(g_object_new(WEBKIT_TYPE_WEB_VIEW, "web-context", context, "user-content-manager", gContent,
                                       "settings", settings, nullptr));
  gWindow = gtk_window_new(GTK_WINDOW_TOPLEVEL);
  gtk_window_set_decorated(GTK_WINDOW(gWindow), false);
  gtk_window_set_skip_taskbar_hint(GTK_WINDOW(gWindow), true);
  gtk_container_add(GTK_CONTAINER(gWindow), GTK_WIDGET(gView));
  const auto on = [](auto* object, const char* signal, auto* call) {
    g_signal_connect(object, signal, G_CALLBACK(call), nullptr);
  };
  // Connected before the handler is registered, so no message can slip through in between. The
  // part after :: must equal the registered name.
  on(gContent, "script-message-received::game", OnMessage);
  webkit_user_content_manager_register_script_message_handler(gContent, "game");
  on(gView, "decide-policy", Decide);
  on(gView, "load-changed", OnLoadChanged);
  on(gView, "load-failed", OnLoadFailed);
  on(gView, "web-process-terminated", OnCrashed);
  on(gView, "context-menu", +[] { return gboolean(true); });
  on(gWindow, "delete-event", OnClosed);
  on(gWindow, "key-press-event", OnKey);
}

// The processes that show the page get nothing of the game's, and can't speak to it in this one's place.
static void KeepTheGameToItself() {
  // Must come before the copy below, or it would close that as well. The copy is closed on exec,
  // and standard input and output then lead to /dev/null, so child processes inherit no way to the
  // game.
  closefrom(STDERR_FILENO + 1);
  gGame = fcntl(STDIN_FILENO, F_DUPFD_CLOEXEC, STDERR_FILENO + 1);
  const int nothing = open("/dev/null", O_RDWR);
  dup2(nothing, STDIN_FILENO);
  dup2(nothing, STDOUT_FILENO);
  close(nothing);
}

int main(int count, char** words) {
  // Goes first: closefrom would otherwise cut the connection to the display that gtk_init opens.
  KeepTheGameToItself();
  gdk_set_allowed_backends("x11,*");   // as the game's window
  gtk_init(&count, &words);
  MakeWindow();
  // False: the stream doesn't own the descriptor, to which Tell writes as well.
  Listen(g_data_input_stream_new(g_unix_input_stream_new(gGame, false)));
  gtk_main();
}
