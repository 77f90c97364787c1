/*
 * Decodes PNG and JPEG into 32-bit pixels, encodes them again and scales them. DecodeImage picks
 * the reader by the first bytes, and both readers have MakeRoom check the size from the header
 * before pixels are written. Failures in reading and writing come back as an empty image or
 * string, without a message.
 */
#include "engine/view/image.h"

#include <png.h>
#include <turbojpeg.h>

#include <memory>

namespace view {

static constexpr int kLongestEdge = 8192;   // larger claims are damaged or hostile

static bool MakeRoom(Image& image, int width, int height) {
  // At four bytes a pixel this allows 256 MB at the most.
  if (width <= 0 || height <= 0 || width > kLongestEdge || height > kLongestEdge) return false;
  image.size = {width, height};
  image.pixels.resize(std::size_t(width) * height);
  return true;
}

static Image DecodePng(std::string_view bytes) {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  Image image;
  if (!png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) return {};
  png.format = PNG_FORMAT_RGBA;
  const bool fine = MakeRoom(image, int(png.width), int(png.height)) &&
                    png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr);
  // Needed when MakeRoom refuses, since then nothing else frees what reading the header took.
  png_image_free(&png);
  return fine ? image : Image{};
}

using Jpeg = std::unique_ptr<void, int (*)(tjhandle)>;

static Image DecodeJpeg(std::string_view bytes) {
  const Jpeg reader(tjInitDecompress(), tjDestroy);
  const auto* data = reinterpret_cast<const unsigned char*>(bytes.data());
  int width = 0, height = 0, sampling = 0, space = 0;
  Image image;
  if (tjDecompressHeader3(reader.get(), data, bytes.size(), &width, &height, &sampling, &space)) return {};
  if (!MakeRoom(image, width, height)) return {};
  auto* pixels = reinterpret_cast<unsigned char*>(image.pixels.data());
  const int result = tjDecompress2(reader.get(), data, bytes.size(), pixels, width, 0, height, TJPF_RGBA, 0);
  // A mere warning, as from a file cut short, also gives a nonzero result; what was decoded is
  // kept then.
  return result && tjGetErrorCode(reader.get()) == TJERR_FATAL ? Image{} : image;
}

Image DecodeImage(std::string_view bytes) {
  return bytes.starts_with("\x89PNG") ? DecodePng(bytes) : bytes.starts_with("\xff\xd8") ? DecodeJpeg(bytes) : Image{};
}

std::string EncodePng(const Image& image) {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  png.width = image.size.x;
  png.height = image.size.y;
  png.format = PNG_FORMAT_RGBA;
  png.flags = PNG_IMAGE_FLAG_FAST;
  // This is an upper bound; writing sets size to the true length, and the rest is cut off.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
  std::string bytes(size, 0);
  if (!png_image_write_to_memory(&png, bytes.data(), &size, 0, image.pixels.data(), 0, nullptr)) return {};
  bytes.resize(size);
  return bytes;
}

std::string EncodeJpeg(const Image& image, int quality) {
  const Jpeg writer(tjInitCompress(), tjDestroy);
  // With data null the library takes the memory itself, so tjFree has to give it back.
  unsigned char* data = nullptr;
  unsigned long size = 0;
  const auto* pixels = reinterpret_cast<const unsigned char*>(image.pixels.data());
  const bool failed = tjCompress2(writer.get(), pixels, image.size.x, 0, image.size.y, TJPF_RGBA, &data, &size,
                                  TJSAMP_420, quality, 0) != 0;
  std::string bytes;
  if (!failed) bytes.assign(reinterpret_cast<char*>(data), size);
  tjFree(data);
  return bytes;
}

Image Scaled(const Image& image, ivec2 size) {
  Image result{size, std::vector<std::uint32_t>(std::size_t(size.x) * size.y)};
  const vec2 step = vec2(image.size) / vec2(size);
  for (int y = 0; y < size.y; ++y)
    for (int x = 0; x < size.x; ++x) {   // the mean of all source pixels below this one
      // Shrinking 4 to 2, pixel 1 takes sources 2 and 3. Enlarging 2 to 4, the step is 0.5 and the
      // range could be empty, so it is made at least one pixel.
      const ivec2 from = vec2(x, y) * step, to = glm::max(from + 1, ivec2(vec2(x + 1, y + 1) * step));
      glm::uvec4 sum(0);
      for (int v = from.y; v < to.y; ++v)
        for (int u = from.x; u < to.x; ++u) {
          const std::uint32_t c = image.pixels[std::size_t(v) * image.size.x + u], alpha = c >> 24;
          // Colours count by their alpha, so clear pixels don't stain the mean: opaque red beside
          // a clear pixel stays full red, at alpha 127.
          sum += glm::uvec4((c & 255) * alpha, (c >> 8 & 255) * alpha, (c >> 16 & 255) * alpha, alpha);
        }
      // The 1 keeps a wholly clear patch from dividing by zero.
      const std::uint32_t weight = std::max(sum.a, 1u), alpha = sum.a / ((to.x - from.x) * (to.y - from.y));
      result.pixels[std::size_t(y) * size.x + x] =
          sum.r / weight | sum.g / weight << 8 | sum.b / weight << 16 | alpha << 24;
    }
  return result;
}

}
