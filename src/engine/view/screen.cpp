#include "engine/view/screen.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include "engine/device/files.h"
#include "engine/view/painter.h"
#include "engine/view/world_renderer.h"

namespace view {

namespace {

SDL_Window* OpenWindow(const ScreenOptions& options) {
  if (options.headless) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (!SDL_WasInit(SDL_INIT_VIDEO) && SDL_InitSubSystem(SDL_INIT_VIDEO)) return nullptr;
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  return SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.size.x,
                          options.size.y, flags);
}

bool IsSoftware() {
  const std::string name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos ||
         name.find("SwiftShader") != name.npos;
}

// The part of the screen that differs between two lists of shapes.
Rect ChangedArea(const List<Shape>& before, const List<Shape>& after) {
  std::size_t same = 0, tail = 0;
  const std::size_t shorter = std::min(before.size(), after.size());
  while (same < shorter && before[same] == after[same]) ++same;
  while (tail < shorter - same && before[before.size() - 1 - tail] == after[after.size() - 1 - tail]) ++tail;
  vec2 low(1e9f), high(-1e9f);
  for (const List<Shape>* list : {&before, &after})
    for (std::size_t i = same; i + tail < list->size(); ++i) {
      const Rect bounds = BoundsOf((*list)[i]);
      low = glm::min(low, vec2(bounds.x, bounds.y)),
      high = glm::max(high, vec2(bounds.x + bounds.w, bounds.y + bounds.h));
    }
  return low.x > high.x ? Rect{} : Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

}

struct Screen::Parts {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  ivec2 pixels{1280, 720};
  Quality quality = Quality::Medium;
  std::unique_ptr<Painter> painter;
  std::unique_ptr<Program> compose;
  std::unique_ptr<WorldRenderer> worlds, shots;
  GlArray empty;
  Target ground, interface;   // the scene behind the interface, and the interface itself
  List<Shape> shown;          // what `interface` holds
  bool complete = false, fresh = true;
  float backdrop = -1;
  Weather backdropWeather;

  ~Parts() {
    painter.reset(), compose.reset(), worlds.reset(), shots.reset();
    empty = {}, ground = {}, interface = {};
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
  }

  void MakeTargets() {
    ground = MakeTarget(pixels, GL_RGBA8);
    interface = MakeTarget(pixels, GL_RGBA8);
    shown.clear();
    fresh = true, complete = false, backdrop = -1;
    for (const Target* target : {&ground, &interface}) target->Begin(), Clear(target == &ground);
  }

  static void Clear(bool ground) {
    if (ground)
      glClearColor(0.027f, 0.067f, 0.11f, 1);
    else
      glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
  }

  Image DrawPortrait(const World& world, ivec2 size) {
    const Target target = MakeTarget(size, GL_RGBA8);
    Renderer().Draw(world, target);
    return ReadPixels(target);
  }

  WorldRenderer& Renderer() {
    if (!worlds) worlds = std::make_unique<WorldRenderer>(LevelOf(quality));
    return *worlds;
  }

  bool DrawInterface(const List<Shape>& shapes) {
    Rect area = ChangedArea(shown, shapes);
    if (!complete) area = {0, 0, float(pixels.x), float(pixels.y)};
    area = area.Common({0, 0, float(pixels.x), float(pixels.y)});
    if (area.w <= 0 || area.h <= 0) return false;
    interface.Begin();
    glEnable(GL_SCISSOR_TEST);
    const int left = int(std::floor(area.x)), low = int(std::floor(pixels.y - area.y - area.h));
    glScissor(left, low, int(std::ceil(area.x + area.w)) - left, int(std::ceil(pixels.y - area.y)) - low);
    Clear(false);
    glDisable(GL_SCISSOR_TEST);
    complete = painter->Draw(shapes, interface, area);
    shown = shapes;
    return true;
  }

  void Compose(const Target& target) {
    target.Begin();
    compose->Use().Set("size", vec2(pixels));
    BindTexture(WORK_UNIT, ground.colour);
    BindTexture(8, interface.colour);
    glBindVertexArray(empty);
    glDrawArrays(GL_TRIANGLES, 0, 3);
  }
};

Screen::Screen(const ScreenOptions& options) : mParts(std::make_unique<Parts>()) {
  Parts& p = *mParts;
  p.pixels = options.size;
  p.window = OpenWindow(options);
  if (p.window) p.context = SDL_GL_CreateContext(p.window);
  if (!p.context || epoxy_gl_version() < 33) {
    if (!options.headless) throw GameError(std::string("no window with OpenGL 3.3: ") + SDL_GetError());
    LogWarn(App, "no OpenGL: nothing is drawn ({0})", SDL_GetError());
    if (p.context) SDL_GL_DeleteContext(p.context);
    p.context = nullptr;
    return;
  }
  SDL_GL_SetSwapInterval(options.headless ? 0 : 1);
  SDL_GL_GetDrawableSize(p.window, &p.pixels.x, &p.pixels.y);
  p.quality = options.quality.value_or(IsSoftware() ? Quality::Low : Quality::Medium);
  p.painter = std::make_unique<Painter>([&p](const World& world, ivec2 size) { return p.DrawPortrait(world, size); });
  p.compose = std::make_unique<Program>("compose");
  p.empty = GlArray::Make();
  p.MakeTargets();
}

Screen::~Screen() = default;

bool Screen::CanDraw() const { return mParts->context != nullptr; }
SDL_Window* Screen::Window() const { return mParts->window; }
ivec2 Screen::Pixels() const { return mParts->pixels; }
float Screen::PixelsPerUnit() const { return mParts->pixels.y / 720.f; }
Canvas Screen::MakeCanvas() const { return Canvas(vec2(Pixels()) / PixelsPerUnit(), PixelsPerUnit()); }
Quality Screen::Level() const { return mParts->quality; }

void Screen::Resize(ivec2 pixels) {
  pixels = glm::max(pixels, ivec2(16));
  if (pixels == mParts->pixels) return;
  mParts->pixels = pixels;
  if (CanDraw()) mParts->worlds.reset(), mParts->MakeTargets();
}

void Screen::SetLevel(Quality quality) {
  if (quality == mParts->quality) return;
  mParts->quality = quality;
  mParts->worlds.reset();
  mParts->backdrop = -1;
}

bool Screen::Show(const Frame& frame) {
  if (!CanDraw()) return false;
  Parts& p = *mParts;
  bool changed = std::exchange(p.fresh, false);
  if (frame.canvas) changed |= p.DrawInterface(frame.canvas->Shapes());
  if (frame.world && !(frame.backdrop >= 1 && p.backdrop >= 1)) {
    p.Renderer().Draw(*frame.world, p.ground, frame.backdrop);
    p.backdrop = frame.backdrop;
    changed = true;
  }
  if (!changed) return false;
  p.Compose({.size = p.pixels});
  SDL_GL_SwapWindow(p.window);
  return true;
}

Image Screen::Shot(const Frame& frame, Quality quality) {
  if (!CanDraw()) return {};
  Parts& p = *mParts;
  const Target target = MakeTarget(p.pixels, GL_RGBA8);
  target.Begin();
  Parts::Clear(true);
  if (frame.world) WorldRenderer(LevelOf(quality)).Draw(*frame.world, target, frame.backdrop);
  const Rect whole{0, 0, float(p.pixels.x), float(p.pixels.y)};
  if (frame.canvas) p.painter->Draw(frame.canvas->Shapes(), target, whole, true);
  return ReadPixels(target);
}

bool Screen::SavePng(const Frame& frame, const std::string& path, Quality quality) {
  const Image image = Shot(frame, quality);
  return image && WriteFileAtomically(path, EncodePng(image));
}

}
