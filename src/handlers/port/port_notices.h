// What the device tells a player whose home port needs him, by his settings.
#pragma once
#include <cstdint>

// Kinds 1 to 7 are types of works (NPWorkType), 100 and 101 a store that is full.
void PushMessage(int building, int kind, std::int64_t delay);   // seconds
void RemovePushMessage(int building, int kind);
