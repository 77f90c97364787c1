// Records in lists, found and changed by one of their fields: FindBy(mGuildApply, &TApply::roleid, roleId).
#pragma once
#include "engine/lang.h"

// Numbers of any kind compare by value, texts by their letters: an unset one counts as empty.
template <class A, class B>
bool IsSameKey(const A& a, const B& b) {
  if constexpr (std::is_convertible_v<A, std::int64_t>)
    return std::int64_t(a) == std::int64_t(b);
  else
    return static_cast<const std::string&>(a) == static_cast<const std::string&>(b);
}

// The first that has that value; none when none has.
template <class T, class Field>
Ref<T> FindBy(const List<Ref<T>>& records, Field T::* field, const auto& value) {
  for (const Ref<T>& record : records)
    if (IsSameKey((*record).*field, value)) return record;
  return nullptr;
}
bool AnyOf(const auto& records, auto isOne) {
  for (const auto& record : records)
    if (isOne(record)) return true;
  return false;
}
// Takes the place of the first that has the same fields. False when none has.
template <class T, class... Fields>
bool ReplaceBy(List<Ref<T>>& records, const Ref<T>& record, Fields T::*... fields) {
  for (Ref<T>& old : records)
    if ((IsSameKey((*old).*fields, (*record).*fields) && ...)) {
      old = record;
      return true;
    }
  return false;
}
// The same; comes last when none has. None at all, as a message may have left it out, changes nothing.
template <class T, class... Fields>
void PutBy(List<Ref<T>>& records, const Ref<T>& record, Fields T::*... fields) {
  if (record && !ReplaceBy(records, record, fields...)) records.push_back(record);
}
// The first that has the same field; none has: the given one, which comes last.
template <class T, class Field>
T& FindOrAdd(List<Ref<T>>& records, Field T::* field, const std::type_identity_t<T>& fresh) {
  if (const Ref<T> known = FindBy(records, field, fresh.*field)) return *known;
  records.push_back(fresh);
  return *records.back();
}
// The first that has that value goes. False when none has.
template <class T, class Field>
bool RemoveBy(List<Ref<T>>& records, Field T::* field, const auto& value) {
  const auto found = std::find_if(records.begin(), records.end(),
                                  [&](const Ref<T>& record) { return IsSameKey((*record).*field, value); });
  if (found == records.end()) return false;
  records.erase(found);
  return true;
}

template <class T, class Field>
List<Ref<T>> AllBy(const List<Ref<T>>& records, Field T::* field, const auto& value) {
  List<Ref<T>> found;
  for (const Ref<T>& record : records)
    if (IsSameKey((*record).*field, value)) found.push_back(record);
  return found;
}
// The oldest goes when there are as many as the list may hold.
template <class T>
void AddBounded(List<T>& list, std::size_t most, const std::type_identity_t<T>& entry) {
  if (list.size() >= most) list.erase(list.begin());
  list.push_back(entry);
}

template <class T>
List<T> Where(const List<T>& all, auto keep) {
  List<T> kept;
  for (const T& one : all)
    if (keep(one)) kept.push_back(one);
  return kept;
}

// The value of a key; 0, empty or none when there is no such key.
template <class Key, class Value>
Value ValueAt(const Dict<Key, Value>& values, const std::type_identity_t<Key>& key) {
  const Value* value = values.TryGet(key);
  return value ? *value : Value();
}
