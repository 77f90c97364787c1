/*
 * Shows what each member of one fleet did in a past cup. OnOpen notes which cup and fleet are
 * meant and empties the panel, ShowUI asks the server, and OnMembers fills the list from the
 * answer.
 */
#include "guild/cup/Tw2CupMatchRecordMemberPanel.h"

#include "data/global/player/money.h"
#include "messages/PROTO_CW_CUP.h"
using namespace PROTO_CW_CUP;

const TemplateOf<Tw2CupMatchRecordMemberPanel> kTemplate{"Tw2CupMatchRecordMemberPanel"};

void Tw2CupMatchRecordMemberPanel::OnOpen(const Any& param) {
  // Without such a parameter the last choice stays and is asked for again.
  if (const Which* which = param.TryGet<Which>()) mWhich = *which;
  mMembers.clear();
  mList.Fill(0);
  mFleet->text = "";
  // Hidden until an answer really is empty, so waiting doesn't look like a fleet without members.
  mNobody.SetActive(false);
}
void Tw2CupMatchRecordMemberPanel::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  if (!mWhich.fleet.empty()) SendServerCwcubMemberDetail(mWhich.cup, mWhich.fleet);
}
void Tw2CupMatchRecordMemberPanel::OnMembers(const TSM_CWCUP_MEMBER_DETAIL& detail) {
  mMembers = detail.member_list;
  mFleet->text = detail.fleetname;
  mNobody.SetActive(mMembers.empty());
  mList.Fill(mMembers.size());
}
void Tw2CupMatchRecordMemberPanel::ShowMember(CupMatchRecordMemeberItem& cell, int row) {
  // The counts come as lists of which only the first number is shown; an empty list reads as 0.
  const auto first = [](const List<std::uint32_t>& counts) { return ToText(counts.empty() ? 0 : counts[0]); };
  const TCWC_Player_Detail& member = *mMembers[std::size_t(row)];
  cell.mName->text = member.role_name;
  cell.mMvp->text = first(member.MvpCount);
  cell.mKills->text = first(member.AtkKill);
  cell.mHelped->text = first(member.AtkAssist);
  cell.mDealt->text = GameUtil::SpiltMoney(member.AtkOut);
  cell.mTaken->text = GameUtil::SpiltMoney(member.AtkDecHP);
  cell.mGround.SetActive(row % 2 == 0);
}
