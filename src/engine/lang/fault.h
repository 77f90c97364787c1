// Faults, and the one place that decides what survives them.
#pragma once
#include <cstddef>
#include <stdexcept>
#include <string>
#include <string_view>

struct GameError : std::runtime_error {
  using runtime_error::runtime_error;
};
struct NullError : GameError {
  using GameError::GameError;
};
[[noreturn]] void ThrowNull(const char* what);
[[noreturn]] void ThrowRange(std::size_t index, std::size_t size);

void ReportFault(const char* what, std::string_view why);
inline void (*gOnFault)(const std::string& fault) = nullptr;   // tests listen here, others read the log

// Runs a step that may fail without taking the rest along. True when it went through.
template <class Step>
bool Guard(const char* what, Step&& step) {
  try {
    step();
    return true;
  } catch (const std::exception& fault) {
    ReportFault(what, fault.what());
    return false;
  }
}
