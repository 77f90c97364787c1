// What is left of a PNG, and what happens to one that isn't sound.
#include "engine/device/png_compressor.h"

#include <gtest/gtest.h>

#include "engine/device/deflate.h"
#include "engine/lang.h"

namespace {
// Four bytes with the highest first, as PNG stores its lengths: 900 becomes 0, 0, 3, 132.
std::string Number(std::size_t number) {
  return {char(number >> 24), char(number >> 16), char(number >> 8), char(number)};
}
// The length counts the data alone, without the type and the checksum. The checksum is a dummy, so
// these tests also show that it isn't checked on reading.
std::string Chunk(const std::string& type, const std::string& data) {
  return Number(data.size()) + type + data + "crc!";
}
std::string Png(std::initializer_list<std::string> chunks) {
  std::string png = "\x89PNG\r\n\x1a\n";
  for (const std::string& chunk : chunks) png += chunk;
  return png;
}
// Takes the first place where the type's letters occur and reads the length from the four bytes
// before it. The cast keeps bytes above 127 from turning negative and spoiling the sum.
std::string DataOf(const std::string& png, const std::string& type) {
  const std::size_t at = png.find(type);
  if (at == png.npos) return "none";
  std::size_t size = 0;
  for (std::size_t i = at - 4; i < at; ++i) size = size << 8 | std::uint8_t(png[i]);
  return png.substr(at + 4, size);
}
const std::string kPixels(5000, 'p');
}

// The packed pixels are cut after five bytes, so neither IDAT is a stream by itself; they have to
// be joined into one. The transparency must stay before them, as PNG demands.
TEST(PngCompressor, KeepsThePictureAlone) {
  const std::string packed = Deflate(kPixels);
  const std::string png = RuntimePngCompressor::CompressPNG(
      Png({Chunk("IHDR", "h"), Chunk("tEXt", "who made it"), Chunk("PLTE", "rgb"), Chunk("tRNS", "a"),
           Chunk("IDAT", packed.substr(0, 5)), Chunk("IDAT", packed.substr(5)), Chunk("IEND", "")}));
  EXPECT_EQ(png.find("tEXt"), png.npos);
  EXPECT_EQ(Inflate(DataOf(png, "IDAT")), kPixels);
  EXPECT_EQ(png.find("IDAT"), png.rfind("IDAT"));
  EXPECT_LT(png.find("tRNS"), png.find("IDAT"));
  // The true checksum of an empty IEND, so it was worked out anew and not copied.
  EXPECT_EQ(png.substr(png.size() - 8), std::string("IEND\xAE\x42\x60\x82"));
}

TEST(PngCompressor, GivesBackWhatItCantRead) {
  gOnLog = [](const LogLine&) {};
  // The last one promises 900 bytes and has only a few.
  for (const std::string& png : {std::string(), std::string("JPEG"), Png({}), Png({Number(900) + "IDATxxxxyyyy"})})
    EXPECT_EQ(RuntimePngCompressor::CompressPNG(png), png);
  // The chunks are sound but their content can't be unpacked, so it is joined and otherwise left
  // as it is.
  const std::string damaged = RuntimePngCompressor::CompressPNG(Png({Chunk("IDAT", "no "), Chunk("IDAT", "stream")}));
  EXPECT_EQ(DataOf(damaged, "IDAT"), "no stream");
  // One byte less than the pixels need: the limit makes it fail instead of giving back a part.
  EXPECT_FALSE(Inflate(Deflate(kPixels), 4999));
  EXPECT_FALSE(Inflate(Deflate(kPixels).substr(0, 10)));
  gOnLog = nullptr;
}
