// Building and splitting frames.
#include "net/transport/frame.h"

#include "engine/lang/format.h"
#include "net/transport/byte_util.h"

// Builds frames and cuts them out of a byte stream again. Push appends what came in, then Next is
// called until it returns something other than kFrame; mBegin marks how far the stream is cut.
// Bodies are views into the splitter's bytes and must be used before the next Push.
std::string FrameBytes(const Frame& frame) {
  const std::size_t length = kFrameHead + frame.body.size();
  if (length > kLongestFrame)
    throw GameError(Format("a frame too long: {0} {1}, {2} bytes", frame.module, frame.command, length));
  std::string bytes;
  bytes.reserve(length);
  ByteUtil::Append<std::uint16_t>(bytes, static_cast<std::uint16_t>(length));
  ByteUtil::Append<std::uint8_t>(bytes, frame.module);
  ByteUtil::Append<std::uint8_t>(bytes, frame.command);
  return bytes += frame.body;
}

void FrameSplitter::Push(std::string_view bytes) {
  // Cut bytes are dropped here and not in Next, which would invalidate the body just returned.
  mBytes.erase(0, mBegin);
  mBegin = 0;
  mBytes += bytes;
}

FrameSplitter::Result FrameSplitter::Next(Frame& frame) {
  const std::string_view rest = std::string_view(mBytes).substr(mBegin);
  if (rest.size() < kFrameHead) return kIncomplete;
  const auto length = ByteUtil::ReadAt<std::uint16_t>(rest, 0);
  if (length < kFrameHead || length > kLongestFrame) return kInvalid;
  // Set before the body is complete, so that LastHead also tells of a frame still arriving.
  mHead = {static_cast<std::uint8_t>(rest[2]), static_cast<std::uint8_t>(rest[3]), {}};
  if (rest.size() < length) return kIncomplete;
  frame = mHead;
  frame.body = rest.substr(kFrameHead, length - kFrameHead);
  mBegin += length;
  return kFrame;
}
