// The stream cipher of one direction of a session. It hides nothing from whoever hears the keys: they travel in clear.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

class RC4 {
 public:
  void Init(std::uint32_t key);
  void Works(std::string& bytes);   // enciphers and deciphers in place; in clear until keyed

 private:
  void Schedule(std::string_view key);
  std::array<std::uint8_t, 256> mTable{};
  std::uint8_t mI = 0, mJ = 0;
  bool mIsKeyed = false;
};
