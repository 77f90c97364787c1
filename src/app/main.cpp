// Starts the client.
#include <malloc.h>

#include <cstdio>

#include "app/client.h"

int main(int count, char** words) {
  mallopt(M_MMAP_THRESHOLD, 256 << 10);                 // models and pictures go back to the system when they are let go
  try {
    return Client(ReadOptions(count, words)).Run();
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
  }
}
