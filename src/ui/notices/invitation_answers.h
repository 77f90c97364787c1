// What an invitation says, and what an answer to it does: for the lobby's card and the list of all that wait.
#pragma once
#include "data/global/social/friend_records.h"

struct InvitationWords {
  std::string name, mode, description, team;
  int star = 0;   // of the one who invites; 0: none
};
InvitationWords WordsOf(const TeamInviteData& invitation);
bool AcceptInvitation(const TeamInviteData& invitation);   // false: it can't be accepted yet, and stays
void RefuseInvitation(const TeamInviteData& invitation);
void RemoveAnswered(const TeamInviteData& answered);   // from the store
