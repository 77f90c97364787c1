// Templates of the rules and their places: in "<a=1,b=warship_name> joins" stands the name of the ship whose id is the
// first value.
#pragma once
#include <functional>
#include <span>
#include <string>

#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"

// `read` says what stands in a place, "<a=1,b=char>". After one that it can't read, and from the seventh on, places
// stay as they are.
std::string FillPlaces(std::string_view text, const std::function<std::string(const std::string& place)>& read);

struct Place {
  std::size_t number = 0;   // of its value, from 1
  std::string type;         // none: the place is damaged
};
Place ReadPlace(const std::string& place, const std::string& separator);

struct PlaceValue {
  std::string_view type;
  std::string (*value)(const std::string& param);
};
// By `own` types first, then by those that all templates share. Unknown types are empty.
std::string ValueOf(std::span<const PlaceValue> own, std::string_view type, const std::string& param);

// The column of the row whose id is the value; without a row it is empty.
template <class T, class Column>
std::string NameIn(const std::string& param, Column T::* column, int step = 0) {
  const auto row = FindMetaData<T>(ParseStrict<int>(param) + step);
  return row ? ToText((*row).*column) : "";
}
