// The envelope that every message travels in, whether a server sent it or the client itself raised it.
#pragma once
#include "engine/lang/any.h"
#include "net/codec/registry.h"

struct MessageObject {
  std::uint32_t mType = 0;   // the module; from 10000 on the client's own events
  std::uint32_t mCmd = 0;
  Any mObj;   // an AnyMessage from a server, anything from the client, or nothing
};
