// What the device tells a player whose home port needs him, by his settings.
#pragma once
#include <cstdint>

enum PortNotice { kSuppliesFull = 100, kStoreFull };            // beside the types of works (NPWorkType)
void PushMessage(int building, int kind, std::int64_t delay);   // seconds
void RemovePushMessage(int building, int kind);
