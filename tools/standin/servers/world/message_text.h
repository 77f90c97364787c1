// Messages written by hand: `RoleInfo { Name: "Ann" Level: 42 } Marks: 3 Marks: 5`.
#pragma once
#include "net/codec/schema.h"

namespace standin {
// Numbers, names of enumerations' members, true, false, quoted texts, and records in braces. Throws GameError for a
// field that the message lacks.
std::string EncodeText(const Schema& schema, std::string_view text);
// What another version wrote: fields that this one doesn't have, or reads otherwise, are left out.
std::string EncodeKeptText(const Schema& schema, std::string_view text);
}
