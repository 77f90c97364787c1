// Frames, the unit of every session: u16 total length, u8 module, u8 command, then the body.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

constexpr std::size_t kFrameHead = 4;
constexpr std::size_t kLongestFrame = 65520;

struct Frame {
  std::uint8_t module = 0, command = 0;
  std::string_view body;   // lasts until the splitter gets more bytes
};
std::string FrameBytes(const Frame& frame);   // throws GameError above the longest frame

// Cuts a stream into frames, however it was torn or glued on its way.
class FrameSplitter {
 public:
  void Push(std::string_view bytes);
  enum Result { kIncomplete, kFrame, kInvalid };   // invalid: a length that no frame has; the stream is lost
  Result Next(Frame& frame);
  const Frame& LastHead() const { return mHead; }   // for reports; without body

 private:
  std::string mBytes;
  std::size_t mBegin = 0;
  Frame mHead;
};
