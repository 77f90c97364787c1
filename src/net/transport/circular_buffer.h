// A ring of bytes whose free room is always one piece. What is read first stands in region A; once there is more room
// before A than behind it, new bytes go to region B at the start. One thread at a time.
#pragma once
#include <algorithm>
#include <string>
#include <string_view>

class CircularBuffer {
 public:
  explicit CircularBuffer(std::size_t size) : mBuffer(size, '\0') {}
  std::size_t GetSize() const { return mA.size + mB.size; }
  std::size_t GetSpace() const { return UsesB() ? mA.begin - mB.size : SpaceAfterA(); }   // for the next write
  // What can be read in one piece; lasts until the next write or read.
  std::string_view GetContiguiousBytes() const { return {mBuffer.data() + mA.begin, mA.size}; }

  bool Write(std::string_view bytes) {   // all of it, or nothing: false
    if (bytes.size() > GetSpace()) return false;
    mHasB = UsesB();
    Region& region = mHasB ? mB : mA;
    std::ranges::copy(bytes, mBuffer.begin() + std::ptrdiff_t(region.begin + region.size));
    region.size += bytes.size();
    return true;
  }
  bool Read(std::string& bytes, std::size_t count) {   // likewise
    if (count > GetSize()) return false;
    bytes.clear();
    while (bytes.size() < count) {
      const std::size_t piece = std::min(count - bytes.size(), mA.size);
      bytes += GetContiguiousBytes().substr(0, piece);
      Remove(piece);
    }
    return true;
  }
  void Remove(std::size_t count) {   // from the front, as far as there is anything
    for (count = std::min(count, GetSize()); count > 0;) {
      const std::size_t piece = std::min(count, mA.size);
      mA.begin += piece;
      mA.size -= piece;
      count -= piece;
      if (mA.size == 0) {
        mA = mB;
        mB = {};
        mHasB = false;
      }
    }
  }

 private:
  struct Region {
    std::size_t begin = 0, size = 0;
  };
  std::size_t SpaceAfterA() const { return mBuffer.size() - mA.begin - mA.size; }
  bool UsesB() const { return mHasB || SpaceAfterA() < mA.begin; }

  std::string mBuffer;
  Region mA, mB;   // B always begins at 0
  bool mHasB = false;
};
