// Compares him with what he was.
#include "crew/NewMemberBreakTips.h"

#include "core/device/path_manager.h"
#include "core/lookups/pick.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/StringMessageLoc.h"
#include "data/gains/member_properties.h"
#include "data/global/crew/members.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"

// Shows a member after a breakthrough and marks his buffs by comparing those of his rank with
// those of the rank below. OnOpen fills the screen and starts the entry tween; until OnCome hears
// that it is over, OnClose does nothing.
const TemplateOf<NewMemberBreakTips> kTemplate{"NewMemberSubUI/MemberBreachTips"};

void NewMemberBreakTips::OnOpen(const Any& param) {
  const auto* id = param.TryGet<std::string>();
  const auto member = id ? Datas<Members>().GetMemberProp(*id) : nullptr;
  const auto row = member ? GetMetaData<StdMemberProp>(int(member->std_id)) : Row<StdMemberProp>();
  // Leaves before mIsCanClose is set to false, so a screen opened for somebody unknown can still
  // be closed.
  if (!row) return;
  const auto looks = GetMetaData<StdMember>(row->membericonid);
  mIcon->path = looks ? PathManager::GetIconHeadPath(looks->icon) : "";
  mTitle->spriteName = Pick(StringMessageLoc::GetLanguage(""), 0, {"tp_jsmsz01", "tp_jsmsz02"}, "tp_jsmsz03");
  MemberPropertyManager::GetPropertyText(*member, mProperties, MemberPropertyItem::Style2);

  const std::uint32_t rank = member->pormote_rank;
  const auto now = MemberHelp::GetMemberBuff(row, rank);
  // At rank 0 there is nothing below, so he is compared with himself and no mark shows.
  const auto before = rank >= 1 ? MemberHelp::GetMemberBuff(row, rank - 1) : now;
  const MemberPropertyItem::Standing who{int(member->stage), int(member->level), int(rank)};
  mBuffs.Fill(now.size(), [&](BreachBufferItem& line, int i) {
    // Lines are matched by index: with 2 buffs before and 3 now, the third is new, and the first
    // two get the arrow if their value rose.
    const bool isNew = i >= int(before.size());
    line.ReloadDatas(now[i], who, MemberPropertyItem::Style2);
    line.mNew.SetActive(isNew);
    line.mUp.SetActive(!isNew && before[i].Value < now[i].Value);
  });

  mIsCanClose = false;
  mGlow.SetActive(false);
  mSparks.SetActive(false);
  mEntry->onFinished = {this, &NewMemberBreakTips::OnCome};
  mEntry->Play(true);
  mEntry->ResetToBeginning();
}
void NewMemberBreakTips::OnCome() {
  mIsCanClose = true;
  mGlow.SetActive(true);
  mSparks.SetActive(true);
  UISoundPlayer::PlayUISound("ui_upgrade");
}
void NewMemberBreakTips::OnClose() {
  if (mIsCanClose) Close();
}
