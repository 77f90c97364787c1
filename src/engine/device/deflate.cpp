// Drives zlib's streams.
#include "engine/device/deflate.h"

#include <zlib.h>

// Packs a whole buffer in one step, and unpacks one chunk by chunk until its end or the caller's
// limit. zlib reads straight from the caller's bytes, which must stay in place during the call.
constexpr int kGzip = 16, kEither = 32;   // added to the window's size

static void SetInput(z_stream& stream, std::string_view bytes) {
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
  stream.avail_in = uInt(bytes.size());
}

std::string Deflate(std::string_view bytes, bool asGzip) {
  z_stream stream{};
  deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, MAX_WBITS + (asGzip ? kGzip : 0), 8, Z_DEFAULT_STRATEGY);
  // The bound covers the worst case, so a single deflate call with Z_FINISH is enough; the rest is
  // cut off below.
  std::string packed(deflateBound(&stream, bytes.size()), '\0');
  SetInput(stream, bytes);
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = uInt(packed.size());
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

std::optional<std::string> Inflate(std::string_view packed, std::size_t mostBytes) {
  z_stream stream{};
  inflateInit2(&stream, MAX_WBITS + kEither);
  SetInput(stream, packed);
  std::string bytes, chunk(65536, '\0');
  int state = Z_OK;
  // Input that is cut short ends this with Z_BUF_ERROR; the limit can be passed by one chunk at
  // most.
  while (state == Z_OK && bytes.size() <= mostBytes) {
    stream.next_out = reinterpret_cast<Bytef*>(chunk.data());
    stream.avail_out = uInt(chunk.size());
    state = inflate(&stream, Z_NO_FLUSH);
    bytes.append(chunk, 0, chunk.size() - stream.avail_out);
  }
  inflateEnd(&stream);
  if (state != Z_STREAM_END || bytes.size() > mostBytes) return std::nullopt;
  return bytes;
}
