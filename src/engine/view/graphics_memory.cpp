/*
 * Asks the driver through NVIDIA's memory extension, which counts in kilobytes, and rounds down to
 * megabytes.
 */
#include "engine/view/graphics_memory.h"

#include <SDL.h>
#include <epoxy/gl.h>

int view::GraphicsMemory() {
  GLint kilobytes = 0;
  if (SDL_GL_GetCurrentContext() && epoxy_has_gl_extension("GL_NVX_gpu_memory_info"))
    glGetIntegerv(GL_GPU_MEMORY_INFO_DEDICATED_VIDMEM_NVX, &kilobytes);
  return kilobytes / 1024;
}
