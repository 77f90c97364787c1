// Starts the client.
#include <cstdio>

#include "app/client.h"

int main(int count, char** words) {
  try {
    return Client(ReadOptions(count, words)).Run();
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
  }
}
