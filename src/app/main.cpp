// Starts the client.
#include <malloc.h>

#include <cstdio>

#include "app/client.h"
#include "commit.h"
#include "core/versions.h"
#include "engine/device/files.h"

static bool Asks(int count, char** words, std::string_view what) {
  return std::find(words + 1, words + count, what) != words + count;
}

int main(int count, char** words) {
  gBuild = COMMIT;
  if (Asks(count, words, "--version")) {
    std::printf("Brackmoor %s, %s\n", VERSION, gBuild);
    return 0;
  }
  if (Asks(count, words, "--help")) {
    std::printf("%s", ReadFile(AssetFile("help.txt")).value_or("").c_str());
    return 0;
  }
  mallopt(M_MMAP_THRESHOLD, 1 << 20);    // models and pictures go back to the system when they are let go
  mallopt(M_TRIM_THRESHOLD, 16 << 20);   // all else is soon needed again
  try {
    return Client(ReadOptions(count, words)).Run();
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
  }
}
