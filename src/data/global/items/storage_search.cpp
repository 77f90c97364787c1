// Compares names as the storage's search does.
#include "data/global/items/storage_search.h"

#include "data/global/items/storage.h"
#include "engine/lang/parse.h"

// Looks for the storage's search text inside a shown name, after dropping spaces and lowering
// capitals in both; an empty search is found in every name.
static std::string Normalised(const std::string& text) {
  std::string plain = Replace(text, " ", "");
  for (char& letter : plain) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  return plain;
}

bool GlobalDatas::IsSearchedFor(const std::string& shownName) {
  return Normalised(shownName).find(Normalised(Datas<Storage>().StrogeSearchString)) != std::string::npos;
}
