// The line hangs, or the server takes its time: after a touch that asked for something, a spinner tells so until the
// server speaks.
#pragma once
#include "net/codec/registry.h"

void NoteAsked(Command request);   // each of them
void NoteHeard();                  // anything
