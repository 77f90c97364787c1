// A patch: the environment shows whether it is loaded.
#include <cstdlib>

static const struct Patched {
  Patched() { setenv("PATCHED", "yes", true); }
  ~Patched() { unsetenv("PATCHED"); }
} kPatched;
