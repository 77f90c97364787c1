// A frame holds 64 KB. A longer list goes in several: clients add what follows to what has come.
#pragma once
#include "net/codec/message.h"

namespace standin {
List<std::string> InFrames(Command said, const std::string& body);
}
