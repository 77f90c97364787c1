// Invitations to teams of all kinds, kept in Datas<Invitations>() until the player answers.
#pragma once
#include "data/global/social/friend_records.h"

inline namespace NetDataReceiver_Depot {
// `target` is the team, room or stage. The oldest target goes when there are more than 6.
void KeepInvitation(AllInviteType type, const std::string& target, const Any& message, std::int64_t runsOut = 0);
void KeepFirstInvitation(AllInviteType type, const std::string& target, const Any& message,
                         const std::string& inviter);   // one from each player
void ForgetInvitations(AllInviteType type, const std::string& target);
}
