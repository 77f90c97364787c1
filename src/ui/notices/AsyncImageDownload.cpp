// A folder of PNG files, named by numbers.
#include "ui/notices/AsyncImageDownload.h"

#include <filesystem>

#include "core/main_thread.h"
#include "engine/device/files.h"
#include "engine/device/png_compressor.h"
#include "engine/device/web_requests.h"
#include "engine/lang/letters.h"
#include "engine/view/pictures.h"
#include "engine/widgets/picture.h"

static constexpr std::size_t kMostBytes = 20 << 20;
static constexpr int kMostWidth = 1280;

static RemotePicture Register(const std::string& name, view::Image image) {
  // The size must be read before the image is moved away in the next line.
  const RemotePicture picture{"image/" + name, image.size.x, image.size.y};
  view::ImagePicture(picture.path, std::move(image));
  return picture;
}

// Calls `done` with a decoded image, or logs the reason and calls `failed` if there is one. A
// reply that can't be decoded counts as a failure, just like a request that got none.
static void Download(const std::string& url, std::function<void(view::Image)> done,
                     std::function<void(const std::string&)> failed = {}) {
  Request({.url = url, .timeout = 30, .mostBytes = kMostBytes}, [=](const WebReply& reply) {
    view::Image image = reply ? view::DecodeImage(reply.body) : view::Image{};
    if (image) return done(std::move(image));
    const std::string why = reply ? "it is damaged, or none" : reply.error;
    // The log gets the address up to its question mark, without the parameters; with no question
    // mark, all of it.
    LogError(Net, "no picture at {0}: {1}", url.substr(0, url.find('?')), why);
    if (failed) failed(why);
  });
}

void FetchPicture(const std::string& url, std::function<void(const RemotePicture&)> fetched,
                  std::function<void(const std::string&)> failed) {
  Download(url, [=](view::Image image) { fetched(Register(url, std::move(image))); }, failed);
}

// Names are looked up again in later runs, so this must never change: two sums over the 16-bit letters, in turns.
static std::int32_t NumberOf(const std::string& url) {
  std::u16string letters;
  for (const char32_t letter : ToLetters(url)) {
    // The letters end at the first zero, and what follows doesn't count.
    if (letter == 0) break;
    // Letters beyond 16 bits become two, as in UTF-16: 0x1f600 gives 0xd83d here and 0xde00 in the
    // next line.
    if (letter >= 0x10000) letters += char16_t(0xd800 + ((letter - 0x10000) >> 10));
    letters += char16_t(letter < 0x10000 ? letter : 0xdc00 + (letter & 0x3ff));
  }
  std::uint32_t sums[2] = {5381, 5381};
  // The product comes before the ^, and the unsigned sums may wrap. For "a" the first sum is 5381
  // * 33 = 177573, then 177573 ^ 97 = 177604; the second stays 5381.
  for (std::size_t i = 0; i < letters.size(); ++i) sums[i % 2] = sums[i % 2] * 33 ^ letters[i];
  return std::int32_t(sums[0] + sums[1] * 1566083941u);
}

static std::string Folder() { return PersistentFolder() + "ImageCache/"; }
std::string AsyncImageDownload::CacheFile(const std::string& url) { return Folder() + ToText(NumberOf(url)); }

static List<std::string> gFetched;   // files of this run

static List<std::pair<Weak<Texture>, std::string>> gAwaited;   // widgets, and the address of what they shall show
static void Await(Weak<Texture> widget, const std::string& url) {
  // Widgets that are gone are dropped along with this one's earlier wish, so a widget waits for
  // one address at most.
  std::erase_if(gAwaited, [&](auto& one) { return !one.first || one.first.Get() == widget.Get(); });
  if (widget && !url.empty()) gAwaited.push_back({widget, url});
}
static void Show(Weak<Texture> widget, const std::string& url, const RemotePicture& picture, const Callback& shown) {
  // Downloads may end in any order, so a picture goes to the widget only if that still waits for
  // this very address. `shown` is called either way.
  if (widget && gAwaited.Contains(std::pair(widget, url))) widget->path = picture.path;
  shown();
}

static void FetchAndKeep(const std::string& url, Weak<Texture> widget, const Callback& shown, bool needZip) {
  const std::string file = AsyncImageDownload::CacheFile(url);
  // Noted before the download ends, so the list may name files that never came to be; CleanFiles
  // puts up with that.
  gFetched.push_back(file);
  Download(url, [=](view::Image image) {
    // A picture of 2560 x 1440 becomes 1280 x 720. The height is multiplied before it is divided,
    // so that whole numbers don't lose the ratio.
    if (needZip && image.size.x > kMostWidth)
      image = view::Scaled(image, {kMostWidth, image.size.y * kMostWidth / image.size.x});
    // If the file can't be written, the picture is still shown, and a later call has to fetch it
    // again.
    if (!WriteFileAtomically(file, RuntimePngCompressor::CompressPNG(view::EncodePng(image))))
      LogWarn(Ui, "can't keep the picture {0}", file);
    Show(widget, url, Register(url, std::move(image)), shown);
  });
}

// A file that was damaged on the device is fetched again.
static void LoadOrFetch(const std::string& url, Weak<Texture> widget, const Callback& shown, bool needZip) {
  const std::string file = AsyncImageDownload::CacheFile(url);
  const auto bytes = ReadFile(file);
  view::Image image = bytes ? view::DecodeImage(*bytes) : view::Image{};
  if (image) return Show(widget, url, Register(url, std::move(image)), shown);
  std::error_code ignored;
  std::filesystem::remove(file, ignored);
  FetchAndKeep(url, widget, shown, needZip);
}

void AsyncImageDownload::SetAsyncImage(const std::string& url, Weak<Texture> image, Callback shown, bool needZip) {
  // This comes first even without an address, so that a download still under way for this widget
  // can't bring back an old picture.
  Await(image, url);
  if (url.empty()) {
    if (image) image->path.clear();
  } else if (std::filesystem::exists(CacheFile(url))) {
    // The file is read later than it is looked for here; if it has gone by then, LoadOrFetch
    // downloads it.
    UIRunTaskManager::AddTask([=] { LoadOrFetch(url, image, shown, needZip); });   // in the next frame
  } else {
    FetchAndKeep(url, image, shown, needZip);
  }
}

void AsyncImageDownload::SetAsyncImageOr(const std::string& url, Weak<Texture> image, const std::string& ownPicture) {
  SetAsyncImage(url, image);
  // This must follow SetAsyncImage, which clears the path when there is no address.
  if (url.empty() && image) image->path = ownPicture;
}

void AsyncImageDownload::PreDownLoadImage(const List<Dict<std::string, std::string>>& goods) {
  for (const auto& one : goods) {
    const std::string* url = one.TryGet("fullPath");
    // No widget waits for these; the wide ones are made smaller, and what is already on the device
    // is skipped.
    if (url && !url->empty() && !std::filesystem::exists(CacheFile(*url))) FetchAndKeep(*url, nullptr, {}, true);
  }
}

void AsyncImageDownload::CleanFiles() {
  std::error_code ignored;   // one that is gone already is fine
  for (const std::string& file : std::exchange(gFetched, {}))
    if (!std::filesystem::is_directory(file)) std::filesystem::remove(file, ignored);
}
