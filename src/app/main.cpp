// Starts the client.
#include <malloc.h>

#include <cstdio>

#include "app/client.h"

int main(int count, char** words) {
  mallopt(M_MMAP_THRESHOLD, 1 << 20);    // models and pictures go back to the system when they are let go
  mallopt(M_TRIM_THRESHOLD, 16 << 20);   // all else is soon needed again
  try {
    return Client(ReadOptions(count, words)).Run();
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
  }
}
