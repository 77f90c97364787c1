// Lists with a habit of their own. List, Dict and the standard library serve for everything else.
#pragma once
#include <functional>
#include <list>
#include <span>

#include "engine/lang/any.h"
#include "engine/lang/list.h"

// What waits its turn, or waits to be used again: both ends cost nothing, and places stay good while others go.
template <class T>
class FLinkedList : public std::list<T> {
 public:
  using std::list<T>::list;
  void RemoveFirst() { HasSome().pop_front(); }
  void RemoveLast() { HasSome().pop_back(); }
  bool Remove(const T& value) {   // the first that equals it
    const auto found = std::find(this->begin(), this->end(), value);
    return found != this->end() && (this->erase(found), true);
  }

 private:
  FLinkedList& HasSome() { return this->empty() ? throw GameError("LinkedListEmpty") : *this; }
};

// Takes the filled part of a buffer at one end and gives it away in pieces at the other. Lengths may come from outside.
template <class T>
class MyList : public List<T> {
 public:
  using List<T>::List;
  void AddRange(std::span<const T> source, std::size_t count) {
    if (count > source.size()) ThrowRange(count, source.size());
    this->insert(this->end(), source.begin(), source.begin() + count);
  }
  MyList GetRange(std::size_t index, std::size_t count) const {
    Check(index, count);
    return MyList(this->begin() + index, this->begin() + index + count);
  }
  void RemoveRange(std::size_t index, std::size_t count) {
    Check(index, count);
    this->erase(this->begin() + index, this->begin() + index + count);
  }

 private:
  void Check(std::size_t index, std::size_t count) const {
    if (index > this->size() || count > this->size() - index) ThrowRange(count, this->size());
  }
};

// The rows of a ranking in groups, of which a screen shows one at a time.
template <class T>
class RankDataGroup {
 public:
  using FliterDelegate = std::function<int(const T& row, const Any& param)>;   // gives the number of the row's group
  void SetFliterDelegate(FliterDelegate fliter) { mFliter = std::move(fliter); }
  void AddDataList(const T& row, const Any& fliterParam = nullptr) {   // dropped while there is no filter
    if (mFliter) mGroup[mFliter(row, fliterParam)].push_back(row);
  }
  const List<T>* GetDataListByFliter(int fliterId) const { return mGroup.TryGet(fliterId); }   // none: no such group
  void ClearData() {
    mFliter = nullptr;
    mGroup.Clear();
  }

 private:
  FliterDelegate mFliter;
  Dict<int, List<T>> mGroup;
};
