// The closed library of a game hall, found by its name in the folder that the service "libraries" names:
//   static const HallLibrary library("PC4399SDK");   library.Call<void>("DoMGLogin", OnLogin);
// It calls back on threads of its own; what it says goes through UIRunTaskManager.
#pragma once
#include <string>

class HallLibrary {
 public:
  explicit HallLibrary(const char* name);
  explicit operator bool() const { return mLibrary; }
  template <class Result, class... Arguments>
  Result Call(const char* function, Arguments... arguments) const {   // the neutral answer, where there is none such
    const auto call = reinterpret_cast<Result (*)(Arguments...)>(Find(function));
    if constexpr (std::is_void_v<Result>) {
      if (call) call(arguments...);
    } else {
      return call ? call(arguments...) : Result{};
    }
  }

 private:
  void* Find(const char* function) const;
  void* mLibrary;
};

std::u16string ToWide(const std::string& text);   // as Windows libraries want it
