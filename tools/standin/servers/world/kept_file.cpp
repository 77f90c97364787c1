// First line: `sha256 DIGEST`, of all the rest. Beside it stand FILE.lock, FILE.good and what was found damaged.
#include "tools/standin/servers/world/kept_file.h"

#include <fcntl.h>
#include <openssl/rand.h>
#include <openssl/sha.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <ctime>
#include <filesystem>

#include "engine/device/files.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "tools/standin/servers/world/digest.h"

namespace standin {
// Keeps one text in a locked file, saves it from a thread of its own, and notices on reading when
// it was damaged. The constructor follows links, takes the lock and starts the writer. Read checks
// the digest and falls back on the copy; Write only leaves the newest text in mText, where WriteOn
// fetches it. mMutex guards that text and the flags, and mChange wakes the writer as well as
// whoever waits in Finish. With an empty path there is no file, lock or thread.
constexpr std::string_view kDigest = "sha256 ", kScenario = "scenario ", kBeforeDigests = "time ";

std::string Digest(std::string_view text) {
  unsigned char digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest);
  return HexText({reinterpret_cast<const char*>(digest), sizeof digest});
}
std::string HexText(std::string_view bytes) {
  std::string digits;
  // Without the cast, a byte above 127 would be negative where char is signed, and give far more
  // than two digits.
  for (const char byte : bytes) digits += NumberText(std::uint64_t(static_cast<unsigned char>(byte)), "x2");
  return digits;
}
std::string NewSecret() {
  unsigned char bytes[16];
  if (RAND_bytes(bytes, sizeof bytes) != 1) throw GameError("no random numbers");
  return HexText({reinterpret_cast<const char*>(bytes), sizeof bytes});
}

static std::optional<std::string> Checked(const std::string& file) {   // none: damaged
  if (file.starts_with(kBeforeDigests)) return file;
  // Without a line break, the end is the last character and the text behind it empty. An empty
  // file fails the next test, and so counts as damaged.
  const std::size_t end = std::min(file.find('\n'), file.size() - 1);
  if (!file.starts_with(kDigest)) return std::nullopt;
  std::string text = file.substr(end + 1);
  return file.substr(kDigest.size(), end - kDigest.size()) == Digest(text) ? std::optional(text) : std::nullopt;
}

static std::optional<std::string> ReadOwn(const std::string& path) {   // none: there is no such file yet
  std::error_code unknown;
  const auto file = ReadFile(path);
  // If it passed for a missing file, he would begin anew and the next save might replace it.
  if (!file && std::filesystem::exists(path, unknown))
    throw GameError(Format("{0} can't be read, and is left as it is: does it belong to somebody else?", path));
  return file;
}

// A link stays one, and leads everybody to the same lock. Where its disk is missing, nobody begins anew in its place.
static std::string BehindLinks(const std::string& path) {
  namespace fs = std::filesystem;
  if (path.empty()) return path;
  constexpr int kMostLinks = 40;   // else they lead in a circle
  std::error_code missing;
  const fs::path whole = fs::absolute(path);
  fs::path target = whole;
  for (int links = 0; links < kMostLinks && fs::is_symlink(target, missing); ++links)
    target = target.parent_path() / fs::read_symlink(target, missing);
  if (target == whole) return path;
  // Only the folder has to exist, since the file may not have been written yet.
  const fs::path folder = fs::canonical(target.parent_path(), missing);
  if (missing)
    throw GameError(Format("{0} leads to {1}, which isn't there: is a disk missing?", path, target.string()));
  return folder / target.filename();
}

KeptFile::KeptFile(std::string path) : mPath(BehindLinks(path)) {
  if (mPath.empty()) return;
  ReadOwn(mPath);   // else a lock would be left beside a folder
  std::error_code ignored;
  std::filesystem::create_directories(std::filesystem::absolute(mPath).parent_path(), ignored);
  // Before the thread starts: Lock may throw, and a thread still running then would end the whole
  // program.
  Lock();
  mWriter = std::thread([this] { WriteOn(std::unique_lock(mMutex)); });
}
KeptFile::~KeptFile() {
  if (mPath.empty()) return;
  {
    const std::lock_guard lock(mMutex);
    mIsOver = true;
  }
  mChange.notify_all();
  // The writer leaves only when no text is waiting, so the last one is still saved. The lock is
  // given up after that, or other servers could open the file during the save.
  mWriter.join();
  close(mLock);
}

// The file itself is replaced by each save, and a lock would go with it.
void KeptFile::Lock() {
  const std::string name = mPath + ".lock";
  mLock = open(name.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (mLock < 0) return;   // a disk that can't be written to: the first save tells
  for (int tenths = 0; flock(mLock, LOCK_EX | LOCK_NB) != 0; ++tenths) {
    if (errno != EWOULDBLOCK && errno != EINTR) break;          // some disks have no locks
    const std::string launcher = ReadFile(name).value_or("");   // none: they have just begun
    // The others hold the lock but haven't written their address yet. They get 100 waits of a
    // tenth of a second, ten seconds in all.
    if (launcher.empty() && tenths < 100) {
      usleep(100'000);
      continue;
    }
    close(mLock);
    throw GameError(
        Format("Your captain is at sea already: other servers have {0} open.\n"
               "A second player joins them with: ./run --data {1}/brackmoor-second --launcher {2}",
               mPath, UserFolder(), launcher));
  }
  // The name of servers that have ended goes, so that whoever meets this lock waits for the new
  // one.
  if (ftruncate(mLock, 0) != 0) LogWarn(Net, "{0} names servers that have ended", name);
}
void KeptFile::NameLauncher(const std::string& url) {
  if (mLock >= 0 && pwrite(mLock, url.data(), url.size(), 0) < 0) LogWarn(Net, "nobody is told how to join");
}

// Whoever has deleted it begins anew; whoever has lost it still has the copy, which the next start would replace.
static void KeepCopyOfLost(const std::string& path, const std::string& good) {
  const std::string aside = Format("{0}.before-{1}", path, std::time(nullptr));
  // On a first start there is no copy, the renaming fails, and nothing is said.
  if (std::rename(good.c_str(), aside.c_str()) == 0 && gTellPlayer)
    gTellPlayer(Format("{0} is gone, and you begin anew. Who stood there when you last began is in {1}", path, aside));
}

std::string KeptFile::Read() {
  const std::string good = mPath + ".good";
  const auto file = mPath.empty() ? std::nullopt : ReadOwn(mPath);
  if (!file && !mPath.empty()) KeepCopyOfLost(mPath, good);
  if (!file) return "";
  if (const auto text = Checked(*file)) {
    // The copy is renewed here and not by saves, so it holds what was there at the last good
    // start.
    WriteFileAtomically(good, *file, true);
    return *text;
  }
  const std::string aside = Format("{0}.damaged-{1}", mPath, std::time(nullptr));
  // The damaged file is put aside before anything replaces it. If that fails, it stays where it is
  // and nobody begins.
  if (!WriteFileAtomically(aside, *file, true)) throw GameError(Format("{0} is damaged, and the disk is full", mPath));
  const std::string before = ReadFile(good).value_or("");
  const auto text = Checked(before);
  if (text) WriteFileAtomically(mPath, before, true);
  if (gTellPlayer)
    gTellPlayer(Format(
        "{0} was damaged. {1} The damaged file is kept as {2}", mPath,
        text ? "You go on where you stood when you last began." : "There is no older one: you begin anew.", aside));
  return text.value_or("");
}

void KeptFile::Write(std::string text) {
  if (mPath.empty()) return;
  {
    const std::lock_guard lock(mMutex);
    // A text that the writer hasn't fetched yet is replaced unsaved: only the newest matters. An
    // empty one means that nothing waits, so it is never written.
    mText = std::move(text);
  }
  mChange.notify_all();
}
bool KeptFile::Finish() {
  std::unique_lock lock(mMutex);
  // Both are needed: while the writer is at the disk, mText is empty already.
  mChange.wait(lock, [this] { return mText.empty() && !mIsWriting; });
  return !mHasFailed;
}
bool KeptFile::HasFailed() {
  const std::lock_guard lock(mMutex);
  return mHasFailed;
}

void KeptFile::WriteOn(std::unique_lock<std::mutex> lock) {
  for (;;) {
    mChange.wait(lock, [this] { return mIsOver || !mText.empty(); });
    if (mText.empty()) return;
    const std::string text = std::exchange(mText, "");
    mIsWriting = true;
    // The disk may be slow, and Write and HasFailed needn't wait for it. A text that comes
    // meanwhile is found on the next round.
    lock.unlock();
    const bool isWritten = WriteFileAtomically(mPath, Format("{0}{1}\n", kDigest, Digest(text)) + text, true);
    lock.lock();
    mIsWriting = false;
    // Only the latest save counts, so one that succeeds clears an earlier failure.
    mHasFailed = !isWritten;
    mChange.notify_all();
  }
}

std::optional<std::string> KeptScenario(const std::string& path) {
  // This KeptFile lives for one line but takes the lock, so it has to be gone before the servers
  // open the same path. None means no text at all; an empty answer means a text without a scenario
  // near its beginning.
  const std::string text = KeptFile(path).Read();
  if (text.empty()) return std::nullopt;
  for (const std::string& line : Split(std::string_view(text).substr(0, 10'000), "\n"))
    if (line.starts_with(kScenario)) return line.substr(kScenario.size());
  return "";
}
}
