// TEA with little-endian halves and key words.
#include "net/transport/tea.h"

#include <cstring>

namespace {
// Enciphers and deciphers whole 8-byte blocks in place, with 32 TEA cycles each. TeaEncrypt mixes
// the plain first block into the later ones and then enciphers them all. TeaDecrypt takes the
// steps in the opposite order, because the first block must be plain again before it can be
// removed from the others.
struct Block {
  std::uint32_t y, z;
};
}   // namespace
constexpr std::uint32_t kDelta = 0x9E3779B9;

template <class Change>
static void ChangeBlocks(std::string& bytes, std::size_t start, Change change) {
  for (; start + sizeof(Block) <= bytes.size(); start += sizeof(Block)) {
    Block block;
    std::memcpy(&block, &bytes[start], sizeof block);
    change(block);
    std::memcpy(&bytes[start], &block, sizeof block);
  }
}

static void MixWithFirst(std::string& bytes, std::size_t start) {
  // With less than a block to read this stays zero, and the loop below finds no block to change.
  Block first{};
  if (start + sizeof first <= bytes.size()) std::memcpy(&first, &bytes[start], sizeof first);
  ChangeBlocks(bytes, start + sizeof first, [&](Block& block) {
    block.y ^= first.y;
    block.z ^= first.z;
  });
}

void TeaEncrypt(const TeaKey& key, std::string& bytes, std::size_t start) {
  if (key == TeaKey{}) return;
  MixWithFirst(bytes, start);
  ChangeBlocks(bytes, start, [&](Block& block) {
    auto& [y, z] = block;
    for (std::uint32_t sum = kDelta, cycle = 0; cycle < 32; ++cycle, sum += kDelta) {
      y += ((z << 4) + key[0]) ^ (z + sum) ^ ((z >> 5) + key[1]);
      z += ((y << 4) + key[2]) ^ (y + sum) ^ ((y >> 5) + key[3]);
    }
  });
}

void TeaDecrypt(const TeaKey& key, std::string& bytes, std::size_t start) {
  if (key == TeaKey{}) return;
  ChangeBlocks(bytes, start, [&](Block& block) {
    auto& [y, z] = block;
    // Encryption's last cycle used 32 times kDelta, modulo 2^32, so decryption starts there and
    // counts down to kDelta.
    for (std::uint32_t sum = kDelta * 32, cycle = 0; cycle < 32; ++cycle, sum -= kDelta) {
      z -= ((y << 4) + key[2]) ^ (y + sum) ^ ((y >> 5) + key[3]);
      y -= ((z << 4) + key[0]) ^ (z + sum) ^ ((z >> 5) + key[1]);
    }
  });
  MixWithFirst(bytes, start);
}
