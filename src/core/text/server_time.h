// The servers' clock, as far as it is known.
#pragma once
#include <cstdint>

void SetServerTime(std::int64_t unixSeconds);   // a message told it
std::int64_t CurServerTime();                   // in Unix seconds; the device's clock until then
void ForgetServerTime();                        // at every login
double ServerSeconds();                         // with parts of a second: for what moves on the screen
float GameTime();                               // seconds since it was first told after the login
