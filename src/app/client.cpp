// Window, input and frames.
#include "app/client.h"

#include <SDL.h>

#include <cmath>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "app/desktop.h"
#include "app/gamepads.h"
#include "app/keys.h"
#include "core/assets/resources.h"
#include "core/device/capture.h"
#include "core/device/device_quality.h"
#include "core/device/game_quality.h"
#include "core/device/window.h"
#include "core/frame_rate.h"
#include "core/game_manager.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/scenes/scene_manager.h"
#include "engine/device/files.h"
#include "engine/device/keyboard.h"
#include "engine/device/sound.h"
#include "engine/device/web_requests.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/window_size.h"
#include "engine/widgets/backdrop.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/presence.h"
#include "engine/world/model.h"
#include "stages/boot.h"
#include "ui/gallery/gallery.h"
#include "ui/gamepad/light.h"
#include "ui/gamepad/menu_keys.h"

constexpr int kMouse = 1000, kAimingMouse = 1001;   // fingers count from 0
constexpr double kLongestFrame = 0.33;              // seconds
constexpr glm::ivec2 kBigWindow{1920, 1080};

static double Now() {
  timespec now;
  clock_gettime(CLOCK_BOOTTIME, &now);   // goes on while the machine sleeps
  return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

static std::string ShaderFolder(
    const std::string& data) {   // made by whoever uses it, but only in a folder that is there
  if (!ClaimFolder(data)) throw GameError(Format("--data {0}: choose a folder that nobody else can write to", data));
  return data + "/shaders";
}

static volatile std::sig_atomic_t gIsStopped = 0;   // from outside: ends as if the player had left
static void EndInOrder() {
  const auto stop = [](int) { gIsStopped = 1; };
  std::signal(SIGINT, stop);
  std::signal(SIGTERM, stop);
  if (std::signal(SIGHUP, stop) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);   // the terminal was closed; nohup plays on
}

static std::string SystemLocale() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
    if (const char* locale = std::getenv(name); locale && *locale) return locale;
  return "";
}

// By the player's levels, from low to ultra. Where the processor draws, all of it costs more.
static view::Quality LevelFor(EQuality quality, bool isSoftware) {
  using enum view::Quality;
  constexpr view::Quality drawnByProcessor[] = {Lowest, Low, Low, Medium}, drawnByCard[] = {Low, Medium, High, Picture};
  const int level = std::clamp<int>(quality, Quality_Low, Quality_Ultra);
  return isSoftware ? drawnByProcessor[level] : drawnByCard[level];
}
void Client::FollowQuality() {
  if (mOptions.quality || !mScreen.CanDraw()) return;
  mScreen.SetLevel(LevelFor(GameQuality::Quality(), mScreen.IsSoftware()), {.shadows = GameQuality::EnableShadow(),
                                                                            .reflections = GameQuality::WaterReflect(),
                                                                            .fineWaves = GameQuality::WaterQualityE(),
                                                                            .levelSea = GameQuality::OldWaterConfig()});
}

void Client::ChooseQuality() {
  const std::string rules = ResourceManagerSubsystem::LoadText("Datas/Setting/gpuData");
  const std::optional<EQuality> known = QualityOfGraphics(rules, mScreen.Device());
  if (known || !mScreen.IsSoftware()) return SuggestQuality(known.value_or(Quality_High));
  GameQuality::SetQuality(Quality_Low);   // not a suggestion, which what is known of processors would raise
  GameQuality::SetQualityOtherChange();
}

void Client::FollowPCViewSet() {
  SDL_Window* window = mScreen.Window();
  if (!window || mOptions.headless) return;
  const GameQuality::EPCView view = GameQuality::PCViewSet();
  SDL_SetWindowFullscreen(window, view == GameQuality::FullScreenView ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  if (view == GameQuality::FullScreenView) return;
  const bool isBig = view == GameQuality::BigView, fits = mScreen.PlaceWindow(isBig ? kBigWindow : mOptions.size);
  if (isBig && !fits) SDL_MaximizeWindow(window);   // or it would hardly be larger than the small one
}

// Without the rich colours the picture is a little paler.
static view::Lens Graded(view::Lens lens) {
  constexpr float kPale = 0.18f;
  if (!GameQuality::EnableApplyColorEffect()) lens.grey = std::max(lens.grey, kPale);
  return lens;
}

Client::Client(const Options& options)
    : mOptions(options),
      mScreen({.title = "曙海战歌",
               .size = options.size,
               .headless = options.headless,
               .cacheFolder = ShaderFolder(options.data),
               .quality = options.quality}),
      mCanvas(mScreen.MakeCanvas()) {
  if (!options.script.empty())
    mScript.emplace(options.script, [this](const std::string& file, bool isFilm) { Shoot(file, isFilm); });
  if (mScreen.CanDraw()) gTakeScreen = [this] { return mScreen.Shot(Picture(), mScreen.Level()); };
  if (!options.headless) UseDesktop(mScreen.Window());
  SetScreenSize(mScreen.Pixels().x, mScreen.Pixels().y);
  gClock.startUnixMilliseconds = std::time(nullptr) * 1000LL;
  EndInOrder();
  if (!options.headless || std::getenv("ALSOFT_DRIVERS")) OpenSoundDevice();   // tests name one that writes a file
  UpdateStateEntrance::Start({.dataFolder = options.data, .launcher = options.launcher, .packages = options.packages});
  if (options.language)
    StringMessageLoc::ChooseLanguage(*options.language);
  else
    StringMessageLoc::FollowSystem(SystemLocale());
  GameQuality::OnQualityChanged += {this, &Client::FollowQuality};
  if (!GamePrefs::HasPrefsType(PrefsType_GameQuality)) ChooseQuality();   // until frames get slow
  FollowQuality();
  GameQuality::OnPCViewSet += {this, &Client::FollowPCViewSet};
  if (GameQuality::PCViewSet() != GameQuality::SmallView) FollowPCViewSet();
}

Client::~Client() {
  LeaveDesktop(mScreen.Window());
  GameManager::OnApplicationQuit();
  gTakeScreen = nullptr;
  ForgetWebRequests();
  ResetScene();
  CloseSoundDevice();
}

// After a stop the game goes on where it was, and by the fast clock it hurries: neither the time of day nor the servers
// do so.
static float Shown(double seconds, double shown) {
  static double rest = 0;   // less than a millisecond
  rest += seconds - shown;
  const auto leftOut = std::llround(rest * 1000);
  gClock.startUnixMilliseconds += leftOut;
  rest -= double(leftOut) / 1000;
  return float(shown);
}

int Client::Run() {
  for (double last = Now(); !IsOver();) {
    const double start = Now(), frameTime = 1. / FrameRate::gTarget;
    HandleInput();
    Frame(Shown(start - last, mOptions.fastClock ? frameTime : std::min(start - last, kLongestFrame)));
    last = start;
    const double left = frameTime - (Now() - start);
    if (!mOptions.fastClock && left > 0) std::this_thread::sleep_for(std::chrono::duration<double>(left));
  }
  TellPictures();
  return mScript ? mScript->Status() : 0;
}
void Client::TellPictures() const {
  for (const std::string& folder : mAlbums) std::printf("Pictures: %s\n", folder.c_str());
}

bool Client::IsOver() const { return gIsStopped || GameManager::IsQuitting() || (mScript && mScript->IsOver()); }

static bool IsOutOfSight(SDL_Window* window) {
  return (SDL_GetWindowFlags(window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) != 0;
}

void Client::Frame(float seconds) {
  gClock.Advance(seconds);
  Presence::Pass(seconds);
  PollWebRequests();
  if (mScript) mScript->Step();
  if (mScript && mScript->fastClock) mOptions.fastClock = *mScript->fastClock;
  Scene().Frame();
  gTaps.EndFrame();
  if (mOptions.gallery) mOptions.gallery = !OpenGallery();
  const bool isSkipped = mOptions.fastClock || IsOutOfSight(mScreen.Window());
  if (isSkipped) mHasSkipped = true;
  if (!mScreen.CanDraw() || isSkipped) return;
  if (mOptions.headless && !IsLookedAt()) return;
  const bool isEmpty = GameManager::Exists() && GameManager::SceneManager().IsEmpty();
  if (!isEmpty) {
    FollowChanges();
    Guard("drawing", [&] { mScreen.Show(Picture()); });
  }   // else the last picture stays
}

// Off screen a look now and then is enough: pictures that are painted aside are there when one is wanted.
bool Client::IsLookedAt() {
  constexpr double kPause = 0.3;
  if (!(mScript && mScript->isWatched) && gClock.seconds - mLookedAt < kPause) return false;
  mLookedAt = gClock.seconds;
  return true;
}

// Neither scenes nor the blurred harbour cut in: each comes out of the picture before. What was shown before the clock
// ran fast is long gone.
void Client::FollowChanges() {
  const bool isNew = std::exchange(gIsNewScene, false), isOld = std::exchange(mHasSkipped, false);
  const bool hasBackdrop = Backdrop::IsShown(), turns = hasBackdrop != std::exchange(mHasBackdrop, hasBackdrop);
  if (!isOld && (isNew || turns)) {
    mScreen.Keep(isNew);
    mChangedAt = Presence::Now();
  }
}
float Client::KeptPart() const {
  constexpr double kSeconds = 0.25;
  return float(std::max(0., 1 - (Presence::Now() - mChangedAt) / kSeconds));
}

view::Frame Client::Picture() {
  mCanvas.Clear();
  DrawInterface(mCanvas);
  if (const float black = CameraEffectManager::Black())
    mCanvas.Draw({.rect = mCanvas.Whole(), .fill = 0x000000ff, .alpha = black});
  return {.world = CollectWorld(mWorld) ? &mWorld : nullptr,
          .backdrop = Backdrop::IsShown() ? 1 : CameraEffectManager::Blur(),
          .canvas = &mCanvas,
          .lens = Graded(CameraEffectManager::CurrentLens()),
          .isAwaited = mHasInput,
          .kept = KeptPart()};
}

void Client::Shoot(const std::string& file, bool isFilm) {
  if (!mScreen.CanDraw()) throw GameError("there is no OpenGL to draw with");
  if (!isFilm) {
    Picture();
    Presence::Settle();
  }
  const view::Image image = mScreen.Shot(Picture(), mOptions.quality.value_or(view::Quality::Picture));
  const std::string bytes = file.ends_with(".jpg") ? view::EncodeJpeg(image) : view::EncodePng(image);
  if (!WriteFileAtomically(file, bytes)) throw GameError(Format("cannot write {0}", file));
  mAlbums.insert(std::filesystem::absolute(file).parent_path().string());
}

static glm::vec2 SizeOf(SDL_Window* window) {   // in the units of the mouse, which may be larger than pixels
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  return {width, height};
}

// From the window's upper left to units of the interface round its middle, with y upwards.
static glm::vec2 PointAt(float x, float y, SDL_Window* window) {
  const glm::vec2 size = SizeOf(window);
  return glm::vec2(x - size.x / 2, size.y / 2 - y) * 720.f / float(view::PictureSize(size).y);
}

static void HandleWindow(const SDL_WindowEvent& window) {
  switch (window.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED: SDL_DisableScreenSaver(); return GameManager::OnApplicationFocus(true);
    case SDL_WINDOWEVENT_FOCUS_LOST:
      ForgetTouches();
      gHeldKeys.clear();
      SDL_EnableScreenSaver();
      return GameManager::OnApplicationFocus(false);
  }
}

// Other programs call the game by its name, too: in notices, and where they tell what keeps the screen awake.
static void FollowLanguage(SDL_Window* window) {
  const std::string name = Localise("ID_Login_Title");
  if (name == SDL_GetWindowTitle(window)) return;
  SDL_SetWindowTitle(window, name.c_str());
  SDL_SetHint(SDL_HINT_APP_NAME, name.c_str());
}

static SDL_Rect PlaceInWindow(const SceneObject& object, SDL_Window* window) {
  const Bounds bounds = BoundsOnScreen(object);
  const glm::vec2 size = SizeOf(window);
  const float unit = float(view::PictureSize(size).y) / 720.f;
  return {int(size.x / 2 + bounds.left * unit), int(size.y / 2 - bounds.top * unit),
          int((bounds.right - bounds.left) * unit), int((bounds.top - bounds.bottom) * unit)};
}

// Text input brings the keyboard of a touch screen and the window of an input method, so it runs for fields only, and
// anew for each: what was begun in one doesn't go into the next.
static void FollowField(SDL_Window* window) {
  static Weak<InputField> last;
  const Weak<InputField> field = FieldMeant();
  if (bool(field) == bool(SDL_IsTextInputActive()) && field == last) return;
  last = field;
  SDL_StopTextInput();
  if (!field) return;
  const SDL_Rect place = PlaceInWindow(field->Object(), window);
  SDL_SetTextInputRect(&place);
  SDL_StartTextInput();
}

// The right button aims: it moves the view like a finger beside the interface, and presses nothing.
static void HandleMouse(const SDL_MouseButtonEvent& button, glm::vec2 point) {
  const bool isDown = button.type == SDL_MOUSEBUTTONDOWN;
  const int finger = button.button == SDL_BUTTON_LEFT ? kMouse : kAimingMouse;
  if (button.button != SDL_BUTTON_LEFT && button.button != SDL_BUTTON_RIGHT) return;
  if (!isDown) return PointerUp(finger, point);
  if (finger == kMouse || !ObjectAt(point)) PointerDown(finger, point);
}

void Client::HandleInput() {
  SDL_Window* window = mScreen.Window();
  if (!window) return;
  FollowLanguage(window);
  FollowField(window);
  mHasInput = false;
  const auto finger = [&](const SDL_TouchFingerEvent& touch) {
    const glm::vec2 size = SizeOf(window);
    return PointAt(touch.x * size.x, touch.y * size.y, window);
  };
  for (SDL_Event event; SDL_PollEvent(&event);)
    Guard("input", [&] {
      mHasInput = true;
      switch (event.type) {
        case SDL_QUIT:
          if (!gMayClose || gMayClose()) GameManager::QuiteGame();
          return;
        // Where a hidden program stands still. On a desktop it plays on, minimised or not.
        case SDL_APP_DIDENTERBACKGROUND: return GameManager::OnApplicationPause(true);
        case SDL_APP_WILLENTERFOREGROUND: return GameManager::OnApplicationPause(false);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: return HandleMouse(event.button, PointAt(event.button.x, event.button.y, window));
        case SDL_MOUSEMOTION: {
          const glm::vec2 point = PointAt(event.motion.x, event.motion.y, window);
          if (event.motion.state & SDL_BUTTON_RMASK) PointerMoved(kAimingMouse, point);
          return PointerMoved(kMouse, point);
        }
        case SDL_MOUSEWHEEL:
          return PointerScrolled(PointAt(event.wheel.mouseX, event.wheel.mouseY, window), event.wheel.preciseY);
        case SDL_FINGERDOWN:
          gHand = Hand::Finger;
          return PointerDown(int(event.tfinger.fingerId), finger(event.tfinger));
        case SDL_FINGERMOTION: return PointerMoved(int(event.tfinger.fingerId), finger(event.tfinger));
        case SDL_FINGERUP: return PointerUp(int(event.tfinger.fingerId), finger(event.tfinger));
        case SDL_TEXTINPUT: return HearText(event.text.text);
        case SDL_KEYDOWN:
        case SDL_KEYUP: return HearKey(event.key);
        case SDL_CONTROLLERBUTTONDOWN: return TapGamepad(event.cbutton.button);
        case SDL_WINDOWEVENT:
          if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
            mScreen.Resize();
            SetScreenSize(mScreen.Pixels().x, mScreen.Pixels().y);
            mCanvas = mScreen.MakeCanvas();
          }
          if (event.window.event == SDL_WINDOWEVENT_EXPOSED) mScreen.Refresh();
          return HandleWindow(event.window);
      }
    });
  Guard("a gamepad", PollGamepads);
  Guard("the light", [] { gLight.Follow(); });
}
