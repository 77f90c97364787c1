// The sprint: a week in which the score of all battles counts.
#include "tools/standin/servers/topics/matches/contests.h"

namespace standin {
const Contests kSprint{
    {.type = PROTO_RANKING::eRankingType_ActPhoto_Score_Role, .best = 2400, .activity = 2010, .letter = 28}};
}
