// Whom a line of a chat room is for: `{"tag":"1"} or {"tag":"2"}` are those who came with one of these tags.
#pragma once
#include <string>

#include "engine/lang/list.h"

namespace standin {
// Words are read from left to right, groups in brackets first; no group stands in another. With "matchType":"matchType"
// a tag is a regular expression. Without any term it fits nobody.
bool FitsTags(const std::string& expression, const List<std::string>& tags);
}
