// The envelope that every message travels in: which one it is, and its body as it came or will go over the wire.
#pragma once
#include <cstdint>
#include <string>

struct MessageObject {
  std::uint32_t mType = 0;   // the module
  std::uint32_t mCmd = 0;    // the command within it
  std::string mObj;          // the encoded body; many have none
};
