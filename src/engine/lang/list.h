// Lists with a checked index, maps that keep the order of insertion, and a sort that survives any comparison.
#pragma once
#include <algorithm>
#include <initializer_list>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/lang/fault.h"

// Adds a checked index to std::vector, and a steady order to a hash map. Dict keeps its entries in
// numbered places and finds them through an index from key to number. Remove leaves a gap whose
// number Insert uses again, and Walk steps over the gaps. An insertion may move the values, so a
// pointer or reference to one must not be kept across it.
template <class T>
class List : public std::vector<T> {
 public:
  using std::vector<T>::vector;
  decltype(auto) operator[](std::size_t index) { return Checked(*this, index); }
  decltype(auto) operator[](std::size_t index) const { return Checked(*this, index); }
  bool Contains(const T& value) const { return std::find(this->begin(), this->end(), value) != this->end(); }

 private:
  // Takes a const or a plain list, so both operators share it. It goes through begin(), as
  // list[index] would call the operator again without end.
  static decltype(auto) Checked(auto& list, std::size_t index) {
    if (index >= list.size()) ThrowRange(index, list.size());
    return list.begin()[index];
  }
};

// Stable, and safe with a comparison that contradicts itself: a merge sort asks only for neighbours inside the list.
template <class T, class Less>
void Sort(List<T>& list, Less less) {
  List<T> merged;
  // Runs of this width are sorted already, and each pass merges them in pairs. Five entries take
  // the widths 1, 2 and 4.
  for (std::size_t width = 1; width < list.size(); width *= 2) {
    merged.clear();
    merged.reserve(list.size());
    for (std::size_t start = 0; start < list.size(); start += 2 * width) {
      // Both ends are cut to the size: with five entries and width 4 the runs are 0 to 4 and 4 to
      // 5.
      const std::size_t middle = std::min(start + width, list.size()), end = std::min(middle + width, list.size());
      std::size_t left = start, right = middle;
      // The right one goes first only when it is less; on a tie the left one does, which keeps
      // equal entries in their order.
      while (left < middle && right < end)
        merged.push_back(
            std::move(less(list.begin()[right], list.begin()[left]) ? list.begin()[right++] : list.begin()[left++]));
      while (left < middle) merged.push_back(std::move(list.begin()[left++]));
      while (right < end) merged.push_back(std::move(list.begin()[right++]));
    }
    // Exchanges the buffers; the moved-from entries now in merged are cleared by the next pass.
    std::swap(static_cast<std::vector<T>&>(list), static_cast<std::vector<T>&>(merged));
  }
}

// Iterates in the order of insertion; an insertion takes the place freed last. Reading an absent key throws.
template <class Key, class Value>
class Dict {
  struct Place {   // values move when the places grow; only keys are copied
    Place() = default;
    Place(Place&& other) noexcept : entry(std::move(other.entry)) {}
    std::optional<std::pair<const Key, Value>> entry;
  };
  // Holds a number and no pointer to the entry. Removing the entry it stands on leaves the place
  // there, so the walk can still step on, but a reference to that entry is dead.
  template <class Places, class Entry>
  class Walk {
   public:
    Walk(Places* places, std::size_t at) : mPlaces(places), mAt(at) { SkipFree(); }
    Entry& operator*() const { return *mPlaces->at(mAt).entry; }
    Entry* operator->() const { return &**this; }
    Walk& operator++() {
      ++mAt;
      SkipFree();
      return *this;
    }
    // Compares positions alone, so both walks must belong to the same Dict.
    bool operator==(const Walk& other) const { return mAt == other.mAt; }

   private:
    void SkipFree() {
      while (mAt < mPlaces->size() && !(*mPlaces)[mAt].entry) ++mAt;
    }
    Places* mPlaces;
    std::size_t mAt;
  };

 public:
  using Entry = std::pair<const Key, Value>;
  Dict() = default;
  Dict(std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries) Add(entry.first, entry.second);
  }
  Dict(const Dict& other) { *this = other; }
  Dict(Dict&&) = default;
  Dict& operator=(Dict&&) = default;
  Dict& operator=(const Dict& other) {
    // Without this, Clear would empty the source before it is copied.
    if (this == &other) return *this;
    Clear();
    // Added in the order of the walk, so the copy has the same order but none of the gaps.
    for (const Entry& entry : other) Add(entry.first, entry.second);
    return *this;
  }

  // The number of places would count the gaps, too.
  std::size_t Count() const { return mIndex.size(); }
  bool Contains(const Key& key) const { return mIndex.contains(key); }
  Value* TryGet(const Key& key) { return const_cast<Value*>(std::as_const(*this).TryGet(key)); }
  const Value* TryGet(const Key& key) const {
    const auto found = mIndex.find(key);
    return found == mIndex.end() ? nullptr : &mPlaces[found->second].entry->second;
  }
  const Value& At(const Key& key) const {
    const Value* value = TryGet(key);
    // ThrowNull leaves by an exception; the value behind the comma only gives the expression its
    // type.
    return value ? *value : (ThrowNull("a key"), *value);
  }
  Value& operator[](const Key& key) {   // made when absent
    if (Value* value = TryGet(key)) return *value;
    return Insert(key, Value{});
  }
  const Value& operator[](const Key& key) const { return At(key); }
  void Add(const Key& key, Value value) {
    if (Contains(key)) throw GameError("a key is there already");
    Insert(key, std::move(value));
  }
  bool Remove(const Key& key) {
    const auto found = mIndex.find(key);
    if (found == mIndex.end()) return false;
    mPlaces[found->second].entry.reset();
    // The later entries aren't moved up, so their numbers in mIndex stay right.
    mFree.push_back(found->second);
    mIndex.erase(found);
    return true;
  }
  void Clear() {
    mPlaces.clear();
    mFree.clear();
    mIndex.clear();
  }

  auto begin() { return Walk<std::vector<Place>, Entry>(&mPlaces, 0); }
  auto end() { return Walk<std::vector<Place>, Entry>(&mPlaces, mPlaces.size()); }
  auto begin() const { return Walk<const std::vector<Place>, const Entry>(&mPlaces, 0); }
  auto end() const { return Walk<const std::vector<Place>, const Entry>(&mPlaces, mPlaces.size()); }

 private:
  // The key must be absent, which both callers check first. After adding a, b and c and removing
  // a, then b, mFree holds 0 and 1: a new d takes place 1 and is walked before c, and the next one
  // takes place 0.
  Value& Insert(const Key& key, Value value) {
    std::size_t at = mPlaces.size();
    if (mFree.empty())
      mPlaces.emplace_back();
    else {
      at = mFree.back();
      mFree.pop_back();
    }
    mPlaces[at].entry.emplace(key, std::move(value));
    mIndex.emplace(key, at);
    return mPlaces[at].entry->second;
  }

  std::vector<Place> mPlaces;
  std::vector<std::size_t> mFree;
  // Has one number for each filled place; the numbers of the empty ones are in mFree.
  std::unordered_map<Key, std::size_t> mIndex;
};
