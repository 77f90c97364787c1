// Compares what was looked up with what a template holds.
#include "engine/assets/lookups.h"

// Records the lookups made while a LookupRecorder lives and compares them with an object tree
// afterwards. The recorder hooks itself into gOnLookup, and the hook reaches its list through this
// pointer. ReportOn then repeats each search by name to sort the lookups into missing and found
// elsewhere, and walks the tree for objects that nothing asked for.
static List<Lookup>* gLookups = nullptr;

LookupRecorder::LookupRecorder() : mBefore(gOnLookup) {
  gLookups = &mLookups;
  gOnLookup = [](const Lookup& lookup) { gLookups->push_back(lookup); };
}
LookupRecorder::~LookupRecorder() {
  // The former hook returns first, so that the recording one is no longer in place when its list
  // goes.
  gOnLookup = mBefore;
  gLookups = nullptr;
}

// The order in which names are searched: direct children first, then all below, depth first.
static Weak<SceneObject> FirstNamed(const SceneObject& root, std::string_view name) {
  for (std::size_t i = 0; i < root.ChildCount(); ++i)
    if (root.Child(i)->name == name) return root.Child(i);
  Weak<SceneObject> found;
  root.Walk([&](const SceneObject& object) {
    // Testing found first keeps a later match from replacing the earlier one.
    if (!found && &object != &root && object.name == name) found = const_cast<SceneObject*>(&object);
    return !found;
  });
  return found;
}

static Weak<SceneObject> FirstAt(const SceneObject& root, std::string_view path) {
  const std::size_t slash = path.find('/');
  const Weak<SceneObject> step = FirstNamed(root, path.substr(0, slash));
  // Takes the first match at each step and never tries a second: for "Row/Icon", a first Row
  // without an Icon gives nothing, even if another Row has one.
  return !step || slash == path.npos ? step : FirstAt(*step, path.substr(slash + 1));
}

static std::string PathIn(const SceneObject& root, const SceneObject& object) {
  if (&object == &root || !object.Parent()) return "";
  const std::string above = PathIn(root, *object.Parent());
  return above.empty() ? object.name : above + "/" + object.name;
}

// Parts that kinds bring along answer for themselves.
static bool IsPart(const SceneObject& object) {
  static const List<std::string> parts{"-", "Label", "Foreground", "Thumb", "Checkmark"};
  return parts.Contains(object.name);
}

LookupReport LookupRecorder::ReportOn(const SceneObject& root) const {
  LookupReport report;
  List<const SceneObject*> asked;
  for (const Lookup& lookup : mLookups) {
    // Lookups whose root is gone by now, or lies outside this tree, are left out.
    if (!lookup.root || !lookup.root->IsBelow(root)) continue;
    const std::string name =
        Format("{0}: {1}{2}", lookup.owner, lookup.path, lookup.kind.empty() ? "" : " (" + lookup.kind + ")");
    if (!lookup.found) {
      if (!lookup.mayBeMissing && !report.missing.Contains(name)) report.missing.push_back(name);
      continue;
    }
    // A path of "." means the root itself, which no search by name would find.
    const bool isFirst = lookup.path == "." || FirstAt(*lookup.root, lookup.path) == lookup.found;
    if (!isFirst && !report.elsewhere.Contains(name))
      report.elsewhere.push_back(Format("{0} found at {1}", name, PathIn(root, *lookup.found)));
    asked.push_back(lookup.found.Get());
  }
  List<std::string> names;   // of cells: what is used in a copy is used in its template
  for (const SceneObject* one : asked) names.push_back(one->Parent()->name + "/" + one->name);
  root.Walk([&](const SceneObject& object) {
    // The root has to be tested first, since it may have no parent to ask for a name.
    bool used = &object == &root || IsPart(object) || names.Contains(object.Parent()->name + "/" + object.name);
    for (const SceneObject* one : asked) used |= one->IsBelow(object);   // a group is used when something in it is
    if (!used) report.unused.push_back(PathIn(root, object));
    // Keeps the walk out of what is unused, so an unused group is listed once and not again for
    // its contents.
    return used;
  });
  return report;
}

std::string LookupReport::ToText() const {
  std::string text;
  const auto add = [&](const char* what, const List<std::string>& names) {
    for (const std::string& name : names) text += Format("  {0} {1}\n", what, name);
  };
  add("missing  ", missing);
  add("elsewhere", elsewhere);
  add("unused   ", unused);
  return text;
}
