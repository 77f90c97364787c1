// Whether a request is whole. Servers that check drop one that lacks a text which its schema requires.
#pragma once
#include <string_view>

#include "net/codec/message.h"

namespace standin {
void TellMissingTexts(Command request, std::string_view body);   // as a fault
}
