// Takes a PNG apart into its chunks and puts it together again.
#include "engine/device/png_compressor.h"

#include <zlib.h>

#include "engine/device/deflate.h"
#include "engine/lang.h"

namespace {
constexpr std::string_view kSignature = "\x89PNG\r\n\x1a\n";
constexpr std::size_t kFrame = 12;   // length, type and checksum of a chunk

// IDAT is missing here because Compressed handles it apart; chunks of other types are dropped.
const List<std::string_view> kKept{"IHDR", "PLTE", "tRNS", "IEND"};   // tRNS: which colours of the palette are clear

// Both are views into the PNG given to ParseChunks, so that string has to outlive its chunks.
struct Chunk {
  std::string_view type, data;
};

std::uint32_t NumberAt(std::string_view bytes, std::size_t at) {
  std::uint32_t number = 0;
  for (int i = 0; i < 4; ++i) number = number << 8 | std::uint8_t(bytes[at + i]);
  return number;
}
void AddNumber(std::string& bytes, std::uint32_t number) {
  for (int shift = 24; shift >= 0; shift -= 8) bytes += char(number >> shift);
}

List<Chunk> ParseChunks(std::string_view png) {
  List<Chunk> chunks;
  for (std::size_t at = kSignature.size(); at + kFrame <= png.size();) {
    // The length counts the data alone: an IHDR at 8 with 13 bytes of data ends at 8 + 12 + 13 =
    // 33.
    const std::size_t size = NumberAt(png, at);
    // The subtraction can't wrap, since the loop has made sure that at + kFrame <= png.size().
    if (size > png.size() - at - kFrame) throw GameError("a chunk is longer than its file");
    chunks.push_back({png.substr(at + 4, 4), png.substr(at + 8, size)});
    if (chunks.back().type == "IEND") break;
    at += kFrame + size;
  }
  return chunks;
}

void AddChunk(std::string& png, const Chunk& chunk) {
  AddNumber(png, std::uint32_t(chunk.data.size()));
  // The checksum covers type and data but not the length, so the start is taken behind the length.
  const std::size_t start = png.size();
  png.append(chunk.type).append(chunk.data);
  AddNumber(png, std::uint32_t(crc32(0, reinterpret_cast<const Bytef*>(&png[start]), uInt(png.size() - start))));
}

// The IDAT chunks carry one zlib stream cut into pieces, so their data has to be joined before it
// can be inflated.
std::string Repacked(const std::string& pixels) {
  if (const auto bytes = Inflate(pixels)) return Deflate(*bytes);
  LogWarn(Assets, "RuntimePngCompressor: IDAT数据解压失败，使用原始数据");
  return pixels;
}

// All pixels go into one chunk, where the first of theirs stood.
std::string Compressed(const List<Chunk>& chunks) {
  std::string pixels, png(kSignature);
  for (const Chunk& chunk : chunks)
    if (chunk.type == "IDAT") pixels += chunk.data;
  pixels = pixels.empty() ? pixels : Repacked(pixels);
  bool areWritten = false;
  for (const Chunk& chunk : chunks) {
    if (kKept.Contains(chunk.type)) AddChunk(png, chunk);
    // std::exchange gives false the first time and true from then on, so later IDAT chunks add
    // nothing.
    if (chunk.type == "IDAT" && !std::exchange(areWritten, true)) AddChunk(png, {"IDAT", pixels});
  }
  return png;
}
}

std::string RuntimePngCompressor::CompressPNG(const std::string& png) {
  // Stays empty on either early return, and the caller then gets its input back.
  std::string smaller;
  const bool isDone = Guard("RuntimePngCompressor", [&] {
    if (!png.starts_with(kSignature)) return LogWarn(Assets, "RuntimePngCompressor: 不是有效的PNG文件，返回原始数据");
    const List<Chunk> chunks = ParseChunks(png);
    if (chunks.empty()) return LogError(Assets, "RuntimePngCompressor: PNG解析失败");
    smaller = Compressed(chunks);
  });
  return isDone && !smaller.empty() ? smaller : png;
}
