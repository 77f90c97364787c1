// The dialogs of a fleet.
#include "../opener.h"
#include "guild/donations/GuildChangeDonateTypeUILogic.h"
#include "guild/home/GuildRenameUILogic.h"
#include "guild/home/GuildUpdateNoticeUILogic.h"
#include "guild/log/GuildDynamicUILogic.h"
#include "guild/members/GuildApprovalUILogic.h"
#include "guild/members/GuildChangePositionUILogic.h"
#include "guild/powers/GuildAuthorityPowersUILogic.h"
#include "guild/powers/GuildAuthorityUILogic.h"
#include "guild/recruiting/MemberInvitationUILogic.h"
#include "guild/sciences/GuildScienceUp.h"
#include "guild/settings/GuildSendMailUILogic.h"
#include "guild/settings/GuildSetApplyCondUILogic.h"
#include "guild/stores/GuildDistributionMoneyUILogic.h"
#include "guild/stores/GuildDistributionOfGoodsUILogic.h"
#include "guild/stores/GuildStrogeUILogic.h"
#include "messages/PROTO_CLIENT_FLEET.h"
using namespace PROTO_CLIENT_FLEET;

static const std::string kMember = "1000077";
const Opener kOpeners[] = {
    {"GuildDynamicUILogic", [] { Open<GuildDynamicUILogic>(); }},
    {"GuildStrogeUILogic", [] { Open<GuildStrogeUILogic>(); }},
    {"GuildAuthorityUILogic", [] { Open<GuildAuthorityUILogic>(); }},
    {"GuildApprovalUILogic", [] { Open<GuildApprovalUILogic>(); }},
    {"GuildRenameUILogic", [] { Open<GuildRenameUILogic>(); }},
    {"GuildSetApplyCondUILogic", [] { Open<GuildSetApplyCondUILogic>(); }},
    {"GuildSendMailUILogic", [] { Open<GuildSendMailUILogic>(); }},
    {"GuildChangeDonateTypeUILogic", [] { Open<GuildChangeDonateTypeUILogic>(); }},
    {"GuildUpdateNoticeUILogic", [] { Open<GuildUpdateNoticeUILogic>(int(ENoticeType_Notice)); }},
    {"GuildChangePositionUILogic", [] { Open<GuildChangePositionUILogic>(kMember); }},
    {"GuildDistributionOfGoodsUILogic", [] { Open<GuildDistributionOfGoodsUILogic>(kMember); }},
    {"GuildDistributionMoneyUILogic",
     [] {
       Open<GuildDistributionMoneyUILogic>(GuildDistributionMoneyUILogic::Gift{kMember, 2101});
     }},
    {"GuildAuthorityPowersUILogic", [] { Open<GuildAuthorityPowersUILogic>(1); }},
    {"GuildScienceUp", [] { Open<GuildScienceUp>(104); }},
    {"MemberInvitationUILogic", [] { Open<MemberInvitationUILogic>(int(MemberInvitationUILogic::Invite)); }},
};
