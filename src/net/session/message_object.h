// The envelope in which a server's message travels from its session to the main thread.
#pragma once
#include "net/codec/registry.h"

struct MessageObject {
  Command mCmd{};    // with its module
  AnyMessage mObj;   // the body; many have none
};
