// What the rules say of the carnival: which invitations a group has, and what each level gives.
#pragma once
#include "data/global/carnival/carnival.h"

struct StdInvitation;
struct StdInvitationAward;
struct StdInvitationGlobalReward;
struct StdInvitationGroup;
struct StdInvitationTurntable;
struct StdLevelPackage;

inline namespace GlobalDatas {
List<Row<StdInvitationAward>> GetStdInvitationAwards(int groupId);
List<Row<StdInvitationGlobalReward>> GetStdGlobalInvitationAwards(int groupId);   // by the players that they need
Row<StdInvitationGroup> GetStdInvitationGroup(int id);

// Of a group of invitations.
List<Row<StdInvitation>> GetCarnivalInvitations(int group);                             // that are shown
List<Row<StdInvitation>> GetCarnivalInvitationsByLimitPreview(std::uint32_t groupID);   // that this player has
List<Row<StdInvitationTurntable>> GetCarnivalInviationTurntables(int group);
List<Row<StdLevelPackage>> GetCarnivalLevelPackages(int group);
int GetCarnivalInvitationMaxLevel(int groupID);
int GetCarnivalInvitationMaxLevelByAwardGroup(int groupID);

// Awards past the top level, which come back every few levels.
List<Row<StdInvitationAward>> GetExteraRewardByInivationId(int id);
bool IsShowInvationExteraTitle(std::uint32_t id);   // only the first invitation that has such awards has their title

Row<StdInvitationAward> AwardAt(int invitation, int level);   // above the top level: what comes back; or none
List<CarnivalBigSignData> ItemsOf(const List<Row<StdInvitationAward>>& awards);   // the best first, each once

// Items that a group of awards gives, the best first; each is listed once. sign: their ShowHighSign; 0: amounts add up.
List<CarnivalBigSignData> GetStdInvitationAwardsAndBigSingLevel(int groupid, int sign, int minlevel, int maxLevel,
                                                                bool showAll);   // above minlevel
List<CarnivalBigSignData> GetStdInvitationAwardsAndBigSing(int groupid, int sign, bool showall);

// What to look forward to.
Row<StdInvitationAward> GetStdInvationAwardLevel(int invationId, int level);   // only one that shows a model
int GetInvationAwardsNearlyShipShow(int groupId, int invationId, int level, int& showLevel);   // the model's number
struct PassShowcase {
  int ship = 0;          // of StdWarship; 0: a picture
  std::string picture;   // empty: neither
  int level = 0;         // that gives it
};
PassShowcase ShowcaseOfPass(int group);   // the first track's that has one, a ship rather than a picture
Row<StdInvitationAward> GetCarnialNerlyReward(std::uint32_t groupID, std::uint32_t invation, std::uint32_t level);
}
