/*
 * Draws a random hex digit for each x; the 4 and the a stay.
 */
#include "engine/lang/guid.h"

#include <random>

std::string NewGuid() {
  std::random_device random;
  std::string guid = "xxxxxxxx-xxxx-4xxx-axxx-xxxxxxxxxxxx";
  for (char& digit : guid)
    if (digit == 'x') digit = "0123456789abcdef"[random() % 16];
  return guid;
}
