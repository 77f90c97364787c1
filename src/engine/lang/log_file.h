// Lines of the log in a file or on standard error: with the time of day, so that a client's log and its servers' can be
// laid side by side.
#pragma once
#include <cstdio>

struct LogLine;
// At once: a crash leaves no time for a later one. A file that is full takes errors only, and they have a limit, too.
void WriteLine(std::FILE* to, const LogLine& line);
