// Faults, the log's way out, and the life of tracked objects and notifications.
#include "engine/lang.h"

#include <mutex>

#include "engine/lang/controls.h"
#include "engine/lang/log_file.h"

// Turns missing values and bad indexes into exceptions, sends faults and log lines out, and lets
// weak handles outlive their objects. An object and its handles share one counted Life, and
// whichever lets go last deletes it. Destroy empties the Life at once but parks the object in a
// list, which EndFrame frees.
void ThrowNull(const char* what) { throw NullError(Format("{0} is missing", what)); }
void ThrowRange(std::size_t index, std::size_t size) { throw GameError(Format("entry {0} of {1}", index, size)); }

void ReportFault(const char* what, std::string_view why) {
  const std::string fault = std::string(what) + ": " + std::string(why);
  if (gOnFault)
    gOnFault(fault);
  else
    WriteLog({App, LogLevel::Exception, fault});
}

const char* ToText(LogCategory category) {
  // Stands in the order of LogCategory, whose value is the index.
  static constexpr const char* names[] = {"app", "assets", "data", "net", "sound", "ui"};
  return names[category];
}

void WriteLog(LogLine line) {
  static std::mutex mutex;   // sessions log from their threads
  // gOnLog is called with the lock held, so it must not log in its turn.
  std::lock_guard lock(mutex);
  line.text = WithoutControls(line.text, U"\n\t");   // a terminal would obey them
  if (gOnLog) return gOnLog(line);
  WriteLine(stderr, line);
}

Tracked::~Tracked() {
  if (mLife) mLife->object = nullptr;
  Release(mLife);
}

void Tracked::Release(Life* life) {
  if (life && --life->holders == 0) delete life;
}

WeakBase::WeakBase(Tracked* object) {
  if (!object) return;
  // The object counts as a holder of its own Life, hence 1; the first handle makes it 2.
  if (!object->mLife) object->mLife = new Tracked::Life{object, 1};
  mLife = object->mLife;
  ++mLife->holders;
}

WeakBase::WeakBase(const WeakBase& other) : mLife(other.mLife) {
  if (mLife) ++mLife->holders;
}

static List<std::unique_ptr<Tracked>>& Destroyed() {
  static List<std::unique_ptr<Tracked>> objects;
  return objects;
}

void Destroy(std::unique_ptr<Tracked> object) {
  if (!object) return;
  if (object->mLife) object->mLife->object = nullptr;
  Destroyed().push_back(std::move(object));
}

// Each round takes the list away before clearing it, so that a destructor which calls Destroy adds
// to a fresh list.
void EndFrame() {
  while (!Destroyed().empty()) std::exchange(Destroyed(), {}).clear();   // destructors may destroy more
}

AnyNotification::AnyNotification() = default;
AnyNotification::~AnyNotification() = default;
void AnyNotification::Add(const Listener& listener) { mListeners.push_back(listener); }
void AnyNotification::Clear() { mListeners.clear(); }
std::size_t AnyNotification::Count() const { return mListeners.size(); }

void AnyNotification::Remove(const Listener& listener) {
  for (auto i = mListeners.end(); i != mListeners.begin();)
    if (*--i == listener) return void(mListeners.erase(i));
}
