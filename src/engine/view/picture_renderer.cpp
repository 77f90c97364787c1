/*
 * Makes an OpenGL 3.3 context without a window and reads pictures drawn in it back into memory.
 * The constructor tries each display in turn and makes the renderer only once a context is
 * current, so an empty mWorlds means that Draw gives empty images. As the context is current on
 * the thread that constructed it, drawing and destruction belong there too.
 */
#include "engine/view/picture_renderer.h"

namespace view {

PictureRenderer::PictureRenderer(Quality quality) {
  if (MakeContext()) mWorlds.emplace(LevelOf(quality));
}

PictureRenderer::~PictureRenderer() {
  // The renderer goes first, since its OpenGL objects can only be deleted while their context is
  // current.
  mWorlds.reset();
  if (!mContext) return;
  eglMakeCurrent(mDisplay, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
  eglDestroyContext(mDisplay, mContext);
}

static bool HasPlatform(const char* extension) {
  return epoxy_has_egl() && epoxy_has_egl_extension(EGL_NO_DISPLAY, extension);
}

// Where one can draw without a window. A window's own display is never among them.
static List<EGLDisplay> Displays() {
  List<EGLDisplay> displays;
  if (HasPlatform("EGL_MESA_platform_surfaceless"))
    displays.push_back(eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr));
  EGLDeviceEXT devices[8];
  EGLint count = 0;
  if (HasPlatform("EGL_EXT_platform_device")) eglQueryDevicesEXT(8, devices, &count);
  for (int i = 0; i < count; ++i)
    displays.push_back(eglGetPlatformDisplayEXT(EGL_PLATFORM_DEVICE_EXT, devices[i], nullptr));
  return displays;
}

bool PictureRenderer::MakeContext() {
  constexpr EGLint kVersion[] = {
      EGL_CONTEXT_MAJOR_VERSION,           3,       EGL_CONTEXT_MINOR_VERSION, 3, EGL_CONTEXT_OPENGL_PROFILE_MASK,
      EGL_CONTEXT_OPENGL_CORE_PROFILE_BIT, EGL_NONE};
  for (const EGLDisplay display : Displays()) {
    mDisplay = display;
    // EGL starts out bound to OpenGL ES, so desktop OpenGL has to be chosen before the context is
    // made.
    if (!eglInitialize(display, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_API)) continue;
    mContext = eglCreateContext(display, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, kVersion);
    if (mContext && eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, mContext)) return true;
  }
  return false;
}

Image PictureRenderer::Draw(const World& world, ivec2 size) {
  if (!mWorlds) return {};
  Image image = ReadPixels(mWorlds->Draw(world, size));
  mWorlds->ForgetPictures();
  return image;
}

}
