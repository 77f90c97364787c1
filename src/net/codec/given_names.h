// Players, teams and fleets call themselves what they like, and their names stand in hundreds of texts. So the codec
// reads them AsWritten (engine/lang/written.h) and writes them as they were typed: no screen needs to think of marks.
#pragma once
#include "net/codec/schema.h"

bool MayHoldName(const Field& field);                         // or what a fleet or a country says of itself
bool IsGivenName(const Schema& schema, const Field& field);   // by players, not by a server
