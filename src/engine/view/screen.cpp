/*
 * Opens the window with its OpenGL context and puts each frame together from two layers: the
 * ground, which is the 3D scene or a plain colour, and the interface, painted over transparency.
 * Show updates the interface first, then the ground, and presents only if one of them or the fade
 * has changed. Both layers are kept between frames, so whatever makes the ground outdated sets
 * `ground` to null, and the next Show draws it again. A kept picture can dissolve into the new
 * one. A headless run may go on without a context; then Show, Keep and Shot draw nothing.
 */
#include "engine/view/screen.h"

#include <SDL.h>
#include <epoxy/gl.h>
#include <fcntl.h>
#include <unistd.h>

#include <filesystem>

#include "engine/device/files.h"
#include "engine/view/changes.h"
#include "engine/view/painter.h"
#include "engine/view/window_size.h"
#include "engine/view/world_renderer.h"

namespace view {

namespace {

// The driver keeps compiled programs, and lists them through mapped memory: there a full disk ends the program. So it
// keeps nothing where room is scarce, and the list's room is taken as soon as there is a list.
void ChooseDriverCache(const std::filesystem::path& folder) {
  constexpr std::uintmax_t kRoom = 32 << 20;
  std::error_code unknown;
  // The 0 leaves a folder that the user has set in the environment. Both variables have to be set
  // before the driver starts.
  setenv("MESA_SHADER_CACHE_DIR", folder.c_str(), 0);
  // If the room can't be found out, space() reports the largest number, and the cache stays on.
  if (std::filesystem::space(folder.parent_path(), unknown).available < kRoom)
    setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
}
void TakeRoomForDriverCache(const std::string& folder) {
  const int list = open((folder + "/mesa_shader_cache/index").c_str(), O_RDWR);
  if (list < 0) return;
  // Takes disk blocks for the holes in the file without changing its length. A list that doesn't
  // exist yet isn't created.
  posix_fallocate(list, 0, lseek(list, 0, SEEK_END));
  close(list);
}

ScreenArea WindowOnDisplay(int display, ivec2 wished) {
  SDL_Rect free{};   // of the desktop, without its bars
  if (SDL_GetDisplayUsableBounds(display, &free) != 0 || SDL_RectEmpty(&free)) SDL_GetDisplayBounds(display, &free);
  return WindowOn({{free.x, free.y}, {free.w, free.h}}, wished);
}

// Null if SDL can't start its video part or make the window. Hints come before that start and the
// GL attributes before the window, as SDL reads them at those moments.
SDL_Window* OpenWindow(const ScreenOptions& options) {
  if (!options.cacheFolder.empty()) ChooseDriverCache(options.cacheFolder);
  if (options.headless) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");   // or each finger would press twice
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");                 // it shows the letters that aren't words yet
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");              // until the window has the focus
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");   // or other windows lose their effects, too
  if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO)) return nullptr;
  const std::string driver =
      SDL_GetCurrentVideoDriver();   // without a display SDL falls back to one that shows nothing
  if (!options.headless && (driver == "offscreen" || driver == "dummy"))
    throw GameError("There is no display. Start the game with --headless to draw off screen.");
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  // The window only receives finished pictures, so it needs no depth of its own.
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  const auto [place, size] = options.headless ? ScreenArea{.size = options.size} : WindowOnDisplay(0, options.size);
  return SDL_CreateWindow(options.title.c_str(), place.x, place.y, size.x, size.y, flags);
}

std::string DeviceName() { return reinterpret_cast<const char*>(glGetString(GL_RENDERER)); }
bool IsSoftware() {
  const std::string name = DeviceName();
  return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos ||
         name.find("SwiftShader") != name.npos;
}

}

// The same place in the same light: only waves and other movement may differ.
static bool LooksAlike(const World& a, const World& b) {
  // With a chart on either side nothing else counts. Otherwise the numbers of actors are compared
  // first, because std::equal reads as many from b as a has. An actor that only moved still looks
  // alike: it waits for the scene's next turn.
  if (a.chart || b.chart) return a.chart == b.chart && a.chartSight == b.chartSight;
  if (!a.camera.SeesTheSame(b.camera) || !(a.weather == b.weather) || a.actors.size() != b.actors.size()) return false;
  return std::equal(a.actors.begin(), a.actors.end(), b.actors.begin(),
                    [](const WorldActor& one, const WorldActor& other) { return one.model == other.model; });
}

// Applies the player's switches to a copy of the level. The sea grid can only shrink, each side
// for itself: 100 by 40 becomes 70 by 40.
static Level LevelWith(const Extras& extras, Level level) {
  for (Detail* detail : {&level.moving, &level.resting}) {
    if (!extras.shadows) detail->shadowReach = 0;
    if (!extras.reflections) detail->mirror = false;
  }
  if (!extras.fineWaves) {
    level.waveTile = 64;
    level.seaGrid = glm::min(level.seaGrid, ivec2(70, 45));
  }
  level.hasLevelSea = extras.levelSea;
  return level;
}

// Everything that needs the context. The lambda in Start holds `this`, so a Parts must stay at its
// address; Screen owns it through a pointer.
struct Screen::Parts {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  ivec2 pixels{1280, 720}, bars{0};   // of the picture; left free at each side of it
  Quality quality = Quality::Medium;
  Extras extras;
  std::unique_ptr<Atlas> atlas;
  std::unique_ptr<Painter> painter;
  std::unique_ptr<Program> compose, dissolve;
  std::unique_ptr<WorldRenderer> worlds;
  GlArray empty;
  Target plain;       // the ground where there is no scene
  Target interface;   // transparent where the scene shows
  Target kept;
  List<Shape> shown;                // what `interface` holds
  bool isNew = true;                // nothing is in it yet
  // Points to `plain` or to a target of `worlds`, so it must be cleared whenever `worlds` is reset
  // or draws something else there.
  const Target* ground = nullptr;   // none: to be drawn
  World drawn;                      // what `ground` shows
  float backdrop = 0;
  Lens lens;
  int age = 0;   // frames since then
  float keptPart = 0;

  // Members would by themselves be destroyed after this body, when the context is gone, so all
  // OpenGL objects are released by hand before it. The painter refers to the atlas and goes first.
  ~Parts() {
    painter.reset();
    atlas.reset();
    compose.reset();
    dissolve.reset();
    worlds.reset();
    empty = {};
    plain = {};
    interface = {};
    kept = {};
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
  }

  void Start() {
    // Asks for Renderer() at each call, because SetLevel throws the old one away.
    atlas = std::make_unique<Atlas>(
        [this](const World& world, ivec2 size) { return ReadPixels(Renderer().Draw(world, size)); },
        std::make_unique<Studio>(quality));
    painter = std::make_unique<Painter>(*atlas);
    compose = std::make_unique<Program>("compose");
    dissolve = std::make_unique<Program>("compose", "DISSOLVE");
    empty = GlArray::Make();
    plain = MakeTarget(ivec2(1), GL_RGBA8);
    Clear(plain, {0.027f, 0.067f, 0.11f, 1});
    MakeInterface();
  }

  // Needed after each change of `pixels`: the new target is undefined, so isNew has all of it
  // drawn, and a kept picture of the old size is dropped.
  void MakeInterface() {
    interface = MakeTarget(pixels, GL_RGBA8);
    kept = {};
    isNew = true;
    ground = nullptr;
  }

  static void Clear(const Target& target, vec4 colour) {
    target.Begin();
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    glClear(GL_COLOR_BUFFER_BIT);
  }

  Rect Whole() const { return {0, 0, float(pixels.x), float(pixels.y)}; }

  // Made on first use, and again after SetLevel, so a run that shows no scene doesn't pay for it.
  WorldRenderer& Renderer() {
    if (!worlds) worlds = std::make_unique<WorldRenderer>(LevelWith(extras, LevelOf(quality)));
    return *worlds;
  }

  // Putting scene and interface together costs as much as the scene. What glows a little can wait for its next drawing.
  bool MayWait(const List<Rect>& areas) const {
    constexpr float kLittle = 0.15f;   // of the picture
    float sum = 0;
    for (const Rect& area : areas) sum += area.w * area.h;
    // DrawGround counts `age` up after this, hence the + 1. With a pace of 2 a change waits right
    // after a scene was drawn, and goes along with the scene a frame later; with a pace of 1
    // nothing waits. At 1280 by 720 the limit is 138240 pixels.
    return !isNew && ground && ground != &plain && backdrop == 0 && age + 1 < LevelOf(quality).pace &&
           sum < kLittle * float(pixels.x) * float(pixels.y);
  }

  // False when it holds these shapes already, or will in a frame or two.
  bool DrawInterface(const List<Shape>& shapes, bool isAwaited) {
    atlas->Load(shapes);
    // A shape whose picture is changing no longer counts as shown, so its area is drawn again
    // though the shape is the same. It stays missing from the list if the drawing waits.
    std::erase_if(shown, [&](const Shape& shape) { return atlas->IsChanging(shape.picture); });
    const List<Rect> areas = isNew ? List<Rect>{Whole()} : ChangedAreas(shown, shapes, Whole());
    if (areas.empty() || (!isAwaited && MayWait(areas))) return false;
    for (const Rect& area : areas) {
      ScissorTo(area, interface);
      // The painter draws over what is there, so half-transparent shapes would pile up without
      // this. glClear heeds the scissor, and the rest of the interface stays.
      Clear(interface, vec4(0));
      glDisable(GL_SCISSOR_TEST);
      painter->Draw(shapes, interface, area);
    }
    shown = shapes;
    isNew = false;
    return true;
  }

  // Software draws the moving scene every second time; a blurred one stands still.
  bool IsGroundGood(const Frame& frame) const {
    if (!ground || ground == &plain || backdrop != frame.backdrop || !(lens == frame.lens)) return false;
    if (!LooksAlike(*frame.world, drawn)) return false;
    return frame.backdrop >= 1 || age < LevelOf(quality).pace;
  }

  bool DrawGround(const Frame& frame) {
    // Without a world the plain ground counts as new only in the first such frame.
    if (!frame.world) return std::exchange(ground, &plain) != &plain;
    // Counted before the test: with a pace of 2 the next frame has age 1 and keeps the scene, the
    // one after has 2 and draws it.
    ++age;
    if (IsGroundGood(frame)) return false;
    ground = &Renderer().Draw(*frame.world, pixels, frame.backdrop, frame.lens);
    drawn = *frame.world;
    backdrop = frame.backdrop;
    lens = frame.lens;
    age = 0;
    return true;
  }

  // What the picture leaves of the window is split between both sides: 1600 of 1920 pixels give
  // bars of 160.
  void TakeSize() {   // in pixels: the desktop's own units may be larger
    ivec2 size;
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    size = glm::max(size, ivec2(16));
    pixels = PictureSize(size);
    bars = (size - pixels) / 2;
  }

  void Keep(bool withInterface) {
    if (!ground) return;
    Target picture = MakeTarget(pixels, GL_RGBA8), nothing;
    if (!withInterface) {
      nothing = MakeTarget(pixels, GL_RGBA8);
      Clear(nothing, vec4(0));
    }
    // Drawn into a new target first, because a running dissolve still reads the old `kept` here.
    Compose(picture, *ground, withInterface ? interface : nothing, keptPart);
    kept = std::move(picture);
  }

  // Expects a ground, which DrawGround has always set by then. A Target with nothing but a size
  // means the window. The bars are cleared each time, since a swap leaves the back buffer
  // undefined.
  void Present() {
    const Target whole{.size = pixels + 2 * bars};
    if (bars != ivec2(0)) Clear(whole, {0, 0, 0, 1});
    Compose({.size = pixels}, *ground, interface, keptPart, bars);
    SDL_GL_SwapWindow(window);
  }

  void Compose(const Target& to, const Target& behind, const Target& front, float keptPart, ivec2 place = ivec2(0)) {
    // A kept picture of another size, or none at all, is left out, and the plain program is used.
    const bool dissolves = keptPart > 0 && kept.size == pixels;
    to.Begin();
    glViewport(place.x, place.y, to.size.x, to.size.y);
    (dissolves ? dissolve : compose)->Use().Set("size", vec2(to.size)).Set("place", vec2(place)).Set("kept", keptPart);
    if (dissolves) BindTexture(KEPT_UNIT, kept.colour);
    BindTexture(WORK_UNIT, behind.colour);
    BindTexture(8, front.colour);
    // The core profile draws nothing without a bound vertex array, even if the three corners need
    // no buffer.
    glBindVertexArray(empty);
    glDrawArrays(GL_TRIANGLES, 0, 3);
  }
};

Screen::Screen(const ScreenOptions& options) : mParts(std::make_unique<Parts>()) {
  Parts& p = *mParts;
  p.pixels = options.size;
  p.window = OpenWindow(options);
  if (p.window) p.context = SDL_GL_CreateContext(p.window);
  // Comes after the context, as the driver makes its list when it starts.
  TakeRoomForDriverCache(options.cacheFolder);
  // The version can only be asked for with a current context, so that is tested first.
  if (!p.context || epoxy_gl_version() < 33) {
    if (!options.headless) throw GameError(std::string("no window with OpenGL 3.3: ") + SDL_GetError());
    LogWarn(App, "no OpenGL: nothing is drawn ({0})", SDL_GetError());
    if (p.context) SDL_GL_DeleteContext(p.context);
    p.context = nullptr;
    return;
  }
  SDL_GL_SetSwapInterval(options.headless ? 0 : 1);
  p.TakeSize();
  p.quality = options.quality.value_or(IsSoftware() ? Quality::Low : Quality::Medium);
  // Start hands the quality on to the Studio, so it has to be chosen before.
  p.Start();
}

// Stands here because unique_ptr needs the whole of Parts to delete it.
Screen::~Screen() = default;

bool Screen::CanDraw() const { return mParts->context != nullptr; }
SDL_Window* Screen::Window() const { return mParts->window; }
ivec2 Screen::Pixels() const { return mParts->pixels; }
// The interface is 720 units high at any size: 1080 pixels give 1.5, and a canvas for 1920 by 1080
// measures 1280 by 720 units.
float Screen::PixelsPerUnit() const { return mParts->pixels.y / 720.f; }
Canvas Screen::MakeCanvas() const { return Canvas(vec2(Pixels()) / PixelsPerUnit(), PixelsPerUnit()); }
std::string Screen::Device() const { return CanDraw() ? DeviceName() : ""; }
bool Screen::IsSoftware() const { return CanDraw() && view::IsSoftware(); }
Quality Screen::Level() const { return mParts->quality; }

void Screen::Resize() {
  mParts->TakeSize();
  if (mParts->worlds) mParts->worlds->ForgetPictures();
  if (CanDraw()) mParts->MakeInterface();
}

// Tells whether the window got the wished size or had to be fitted to the display. It is restored
// first, because a maximised window doesn't take a new size.
bool Screen::PlaceWindow(ivec2 size) {
  SDL_Window* window = mParts->window;
  ScreenArea area = WindowOnDisplay(SDL_GetWindowDisplayIndex(window), size);
  ivec2 border;   // an open window's place is its picture's
  // SDL gives the top border before the left one, hence y before x.
  SDL_GetWindowBordersSize(window, &border.y, &border.x, nullptr, nullptr);
  area.place += border;
  SDL_RestoreWindow(window);
  SDL_SetWindowSize(window, area.size.x, area.size.y);
  SDL_SetWindowPosition(window, area.place.x, area.place.y);
  return area.size == size;
}

void Screen::Refresh() { mParts->ground = nullptr; }

void Screen::SetLevel(Quality quality, const Extras& extras) {
  if (quality == mParts->quality && extras == mParts->extras) return;
  mParts->quality = quality;
  mParts->extras = extras;
  // A renderer is built for one level, so it is made anew when next needed; `ground` may point
  // into it and goes too.
  mParts->worlds.reset();
  mParts->ground = nullptr;
}

bool Screen::Show(const Frame& frame) {
  if (!CanDraw()) return false;
  Parts& p = *mParts;
  // Both layers are brought up to date before anything is decided: a shortcut that skipped
  // DrawGround would also stop its count of frames. Without a canvas an empty list clears the
  // interface.
  const bool newInterface = p.DrawInterface(frame.canvas ? frame.canvas->Shapes() : List<Shape>{}, frame.isAwaited);
  const bool newGround = p.DrawGround(frame);
  // Stored before Present, which reads it. A last step to 0 counts as a change, so the end of a
  // fade is shown.
  const bool fades = std::exchange(p.keptPart, frame.kept) != frame.kept;
  if (frame.kept <= 0) p.kept = {};
  if (!newInterface && !newGround && !fades) return false;
  p.Present();
  return true;
}

void Screen::Keep(bool withInterface) {
  if (CanDraw()) mParts->Keep(withInterface);
}

// Draws a frame into targets of its own, so the interface on screen and the list of what it shows
// still match afterwards.
Image Screen::Shot(const Frame& frame, Quality quality) {
  if (!CanDraw()) return {};
  Parts& p = *mParts;
  std::optional<WorldRenderer> own;   // it takes much memory, and pictures at another level are rare
  if (quality != p.quality) own.emplace(LevelOf(quality));
  WorldRenderer& renderer = own ? *own : p.Renderer();
  const Target* ground = frame.world ? &renderer.Draw(*frame.world, p.pixels, frame.backdrop, frame.lens) : &p.plain;
  // The shared renderer may have drawn over the target that `ground` points to.
  if (quality == p.quality) p.ground = nullptr;   // the next frame draws its own again
  const Target front = MakeTarget(p.pixels, GL_RGBA8), result = MakeTarget(p.pixels, GL_RGBA8);
  Parts::Clear(front, vec4(0));
  if (frame.canvas) {
    p.atlas->LoadAll(frame.canvas->Shapes());
    p.painter->Draw(frame.canvas->Shapes(), front, p.Whole());
  }
  p.Compose(result, *ground, front, frame.kept);
  return ReadPixels(result);
}

bool Screen::SavePng(const Frame& frame, const std::string& path, Quality quality) {
  const Image image = Shot(frame, quality);
  // An empty image, as without a context, writes no file and gives false.
  return image && WriteFileAtomically(path, EncodePng(image));
}

}
