// Other programs, started without a shell: each word reaches them as it is.
#pragma once
#include <string>

#include "engine/lang/list.h"

// The first word is its path, or a name that the system knows. With `talk` that descriptor is what it reads and writes.
// The new process; 0: there is no such program.
int StartProgram(List<std::string> words, int talk = -1);
bool HasProgram(const std::string& name);   // whether the system knows it
