// Recruits, who grows by manuals, and where more of what he needs is had.
#include "../opener.h"
#include "crew/MemberUseItemUILogic.h"
#include "crew/recruiting/MemberRecruitTipsUILogic.h"
#include "data/global/crew/members.h"
#include "messages/PROTO_MEMBER.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"

static Ref<PROTO_MEMBER::TMemberProp> Somebody() { return Datas<Members>().GetMemberPropList(0, true)[0]; }
const Opener kOpeners[] = {
    {"MemberUseItemUILogic", [] { Open<MemberUseItemUILogic>(ToText(Somebody()->obj_id)); }},
    {"MemberRecruitTipsUILogic", [] { GetUI<MemberRecruitTipsUILogic>().Show(int(Somebody()->std_id), nullptr); }},
    {"MemberGetApproachUILogic", [] { MemberGetApproachUILogic::ShowSkipShopUI(GetSkipData(7, MaterialType::Other)); }},
};
