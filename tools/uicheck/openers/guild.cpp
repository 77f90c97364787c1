// The fleet of the stand-in's captain: its tabs, and the dialogs that are about somebody or something.
#include "../opener.h"
#include "core/doors/guild.h"
#include "guild/home/GuildUpdateNoticeUILogic.h"
#include "guild/members/GuildChangePositionUILogic.h"
#include "guild/powers/GuildAuthorityPowersUILogic.h"
#include "guild/recruiting/MemberInvitationUILogic.h"
#include "guild/sciences/GuildScienceUp.h"
#include "guild/stores/GuildDistributionMoneyUILogic.h"
#include "guild/stores/GuildDistributionOfGoodsUILogic.h"
#include "messages/PROTO_CLIENT_FLEET.h"
using namespace PROTO_CLIENT_FLEET;

static const std::string kMember = "1000077";
const Opener kOpeners[] = {
    {"GuildHomeUILogic", [] { OpenGuild(T_Home_ID); }},
    {"GuildShopUILogic", [] { OpenGuild(T_Shop_ID); }},
    {"GuildWelfareUILogic", [] { OpenGuild(T_Welfare_ID); }},
    {"GuildDonateUILogic", [] { OpenGuild(T_Donate_ID); }},
    {"GuildMemberUILogic", [] { OpenGuild(T_Member_ID); }},
    {"GuildScienceUILogic", [] { OpenGuild(T_FleetScience_Id); }},
    {"GuildUpdateNoticeUILogic", [] { Open<GuildUpdateNoticeUILogic>(int(ENoticeType_Notice)); }},
    {"GuildChangePositionUILogic", [] { Open<GuildChangePositionUILogic>(kMember); }},
    {"GuildDistributionOfGoodsUILogic", [] { Open<GuildDistributionOfGoodsUILogic>(kMember); }},
    {"GuildDistributionMoneyUILogic",
     [] { Open<GuildDistributionMoneyUILogic>(GuildDistributionMoneyUILogic::Gift{kMember, 2101}); }},
    {"GuildAuthorityPowersUILogic", [] { Open<GuildAuthorityPowersUILogic>(1); }},
    {"GuildScienceUp", [] { Open<GuildScienceUp>(104); }},
    {"MemberInvitationUILogic", [] { Open<MemberInvitationUILogic>(int(MemberInvitationUILogic::Invite)); }},
};
