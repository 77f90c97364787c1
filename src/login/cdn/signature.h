// Who has written a download, and when.
#pragma once
#include <string>
#include <string_view>

bool IsSignedBy(const std::string& publicKey, std::string_view text, std::string_view signature);   // a PEM file's text
inline const std::string kListKind = "list_";   // before what a list is of: "list_data"
// Whether none of this kind that was taken had a higher number. An earlier one has the faults that were mended since,
// and whoever brings the content still has it.
bool IsNewest(const std::string& kind, const std::string& number);
bool KeepNumber(const std::string& kind, const std::string& number);   // this one is taken; false: the disk refuses
