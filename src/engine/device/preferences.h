// Small values by name that outlast the program, in one file. Several clients may share it: each writes only what it
// has changed itself. Main thread only.
#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <variant>

#include "engine/lang/list.h"

class Preferences {
 public:
  using Value = std::variant<std::int64_t, double, std::string>;

  void Open(std::string file);   // one that can't be read counts as empty; no name: nothing is written
  template <class T>
  T Get(const std::string& name, T fallback) const {   // the fallback also when the value is of another kind
    const auto found = mValues.find(name);
    const T* value = found == mValues.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
  }
  bool Has(const std::string& name) const { return mValues.contains(name); }
  void Set(const std::string& name, Value value);
  void Remove(const std::string& name);
  void Clear();
  void ReadAgain();                                            // what others have written since
  List<std::string> NamesFrom(std::string_view start) const;   // all that begin so
  bool Save();                                                 // when something changed; false: the disk refused

 private:
  std::map<std::string, Value> Merged() const;   // the file's, with what was changed here

  std::string mFile;
  std::map<std::string, Value> mValues;
  std::set<std::string> mChanged;   // names, since the last write
  bool mIsCleared = false;          // since then
};
