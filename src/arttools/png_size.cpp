// How much smaller a PNG file gets when it is packed anew, and how long that takes.
#include <chrono>

#include "core/console_command.h"
#include "core/doors/toasts.h"
#include "engine/device/files.h"
#include "engine/device/png_compressor.h"
#include "engine/view/image.h"

// Makes a picture without any file, so that the command also works with no path: two colour
// channels rise evenly, one along each edge.
static std::string TestTexture() {
  constexpr int kEdge = 512;
  view::Image image{{kEdge, kEdge}};
  for (int y = 0; y < kEdge; ++y)
    for (int x = 0; x < kEdge; ++x)
      image.pixels.push_back(0xff800000u | std::uint32_t(y * 256 / kEdge) << 8 | std::uint32_t(x * 256 / kEdge));
  return view::EncodePng(image);
}

static void Measure(const List<std::string>& words) {
  const auto png = words.empty() ? TestTexture() : ReadFile(words[0]);
  // The decoded picture is thrown away: this only proves that the bytes are one, and it comes
  // before the clock starts so that it isn't counted.
  if (!png || !view::DecodeImage(*png)) return ShowToast("there is no such picture");
  const auto start = std::chrono::steady_clock::now();
  const std::string packed = RuntimePngCompressor::CompressPNG(*png);
  const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
  // The percentage is what is left, not what is saved: 200 KB packed to 150 KB gives 75.0 %.
  const std::string result =
      Format("{0:0.0} KB > {1:0.0} KB ({2:0.0} %), {3:0} ms", double(png->size()) / 1024, double(packed.size()) / 1024,
             100. * double(packed.size()) / double(png->size()), time.count());
  LogInfo(App, "{0}", result);
  ShowToast(result);
}
const ConsoleCommand kPngSize{"PngSize", "Pack a picture anew: pngsize [PATH]", Measure};
