// What binds a captain to a friend, as his tasks and the partners' shop need it.
#pragma once
#include "data/tables/queries.h"
#include "messages/PROTO_COMPANION.h"
#include "tables/StdRelationshipLevel.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
using Bond = PROTO_COMPANION::CompanionUnit;
inline Row<StdRelationshipLevel> LevelOf(int type, int level) {
  return FirstRow<StdRelationshipLevel>(
      [=](const auto& row) { return row.RelationshipType == type && row.RelationshipLevel == level; });
}
Ref<Bond> BondWith(Room& room, const std::string& role);   // none: no more than a friend
Ref<Bond> PartnerOf(Room& room);
void AskForFriendship(Room& room, const Text& role);           // of this server; he decides
void EndBond(Room& room, const Text& role);                    // and questions: what was paid for them comes back
Text NameOf(Room& room);                                       // his own
void NewTasks(Room& room, const Bond& bond);                   // of its level
void PayTasksWith(Room& room, const Text& friendId);           // what is done, and wasn't claimed
void Grow(Room& room, Bond& bond);                             // to the next level, if all that it takes is done
void Log(Room& room, const PROTO_COMPANION::LogUnit& entry);   // for both partners
}
