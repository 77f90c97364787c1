// Joins two at a time.
#include "core/text/enumeration.h"

#include "engine/lang/localise.h"

std::string Enumerate(const List<std::string>& names) {
  std::string row;
  for (const std::string& name : names) row = row.empty() ? name : Localise("ID_List_AndNext", row, name);
  return row;
}
