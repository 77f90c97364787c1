// RC4, with the key enciphered under itself first.
#include "net/transport/rc4.h"

#include <numeric>
#include <utility>

#include "net/transport/byte_util.h"

// Keys and runs one RC4 stream. Init schedules the table from the key's bytes, enciphers those
// bytes with it and schedules again from the result, which also resets both indices. Works
// continues the same keystream from call to call, so bytes must pass through it in the order in
// which the other end handled them.
void RC4::Init(std::uint32_t key) {
  std::string bytes;
  ByteUtil::Append<std::uint32_t>(bytes, key);
  Schedule(bytes);
  Works(bytes);
  Schedule(bytes);
}

void RC4::Schedule(std::string_view key) {
  std::iota(mTable.begin(), mTable.end(), std::uint8_t{0});
  mI = mJ = 0;
  std::uint8_t swap = 0;
  for (std::size_t at = 0; at < mTable.size(); ++at) {
    swap += mTable[at] + static_cast<std::uint8_t>(key[at % key.size()]);
    std::swap(mTable[at], mTable[swap]);
  }
  mIsKeyed = true;
}

void RC4::Works(std::string& bytes) {
  if (!mIsKeyed) return;
  for (char& byte : bytes) {
    mJ += mTable[++mI];
    std::swap(mTable[mI], mTable[mJ]);
    byte ^= static_cast<char>(mTable[static_cast<std::uint8_t>(mTable[mI] + mTable[mJ])]);
  }
}
