// What screens ask of their templates. Whoever finds a node for a screen or a cell tells `gOnLookup`; a check listens
// and says what is missing, what was found in the wrong place, and what nobody asked for.
#pragma once
#include "engine/scene/scene_object.h"

struct Lookup {
  std::string owner;        // the class that asks: "CannonBallInfoDialog"
  Weak<SceneObject> root;   // below which it looks
  std::string path;         // "Row/Label"
  std::string kind;         // the word for its component in templates; empty: any object will do
  bool mayBeMissing = false;
  Weak<SceneObject> found;
};
inline void (*gOnLookup)(const Lookup& lookup) = nullptr;

struct LookupReport {
  List<std::string> missing;     // looked up, but not there
  List<std::string> elsewhere;   // the node so named lacks the component; one further down has it
  List<std::string> unused;      // nobody asked for it, by name or through what stands above it

  bool IsClean() const { return missing.empty() && elsewhere.empty(); }
  std::string ToText() const;
};

// Listens for as long as it lives.
class LookupRecorder {
 public:
  LookupRecorder();
  ~LookupRecorder();
  LookupRecorder(const LookupRecorder&) = delete;
  const List<Lookup>& Lookups() const { return mLookups; }
  LookupReport ReportOn(const SceneObject& root) const;   // of a screen whose members were found meanwhile

 private:
  List<Lookup> mLookups;
  void (*mBefore)(const Lookup&);
};
