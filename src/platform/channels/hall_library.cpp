// One that is missing is told once.
#include "platform/channels/hall_library.h"

#include <dlfcn.h>

#include "core/device/services.h"
#include "engine/lang.h"
#include "engine/lang/letters.h"

// Opens a hall's library by name without ever closing it, and looks up functions in it; a missing
// library or function gives null.
HallLibrary::HallLibrary(const char* name)
    : mLibrary(dlopen(Format("{0}/lib{1}.so", Services::Value("libraries"), name).c_str(), RTLD_NOW)) {
  if (!mLibrary) LogWarn(App, "the hall's library {0} isn't there", name);
}
void* HallLibrary::Find(const char* function) const { return mLibrary ? dlsym(mLibrary, function) : nullptr; }

// Above 0xffff a letter takes two units: 0x1f600 becomes 0xd83d and 0xde00.
std::u16string ToWide(const std::string& text) {
  std::u16string wide;
  for (const char32_t letter : ToLetters(text))
    if (letter < 0x10000)
      wide += char16_t(letter);
    else
      wide += {char16_t(0xd7c0 + (letter >> 10)), char16_t(0xdc00 + (letter & 0x3ff))};
  return wide;
}
