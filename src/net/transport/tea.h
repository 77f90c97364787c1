// The block cipher of datagrams: TEA, each block after the first mixed with the first one.
#pragma once
#include <array>
#include <cstdint>
#include <string>

using TeaKey = std::array<std::uint32_t, 4>;   // all zero: in clear

// From `start` on, in place; what is left after the last whole block of 8 bytes stays as it is.
void TeaEncrypt(const TeaKey& key, std::string& bytes, std::size_t start);
void TeaDecrypt(const TeaKey& key, std::string& bytes, std::size_t start);
