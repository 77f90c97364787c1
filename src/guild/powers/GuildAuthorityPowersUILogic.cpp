// Those who hold it come first.
#include "guild/powers/GuildAuthorityPowersUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "data/global/guild/guild.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "guild/powers/GuildAuthorityUILogic.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdPowerContent.h"
using namespace PROTO_CLIENT_FLEET;

// Picks the holders of one power in a draft of its own. OnOpen copies the holders from the parent
// panel's choices and fixes the order of the rows; touches change only the copy. Saving hands the
// copy back to the parent's choices and redraws that panel, and sends nothing to the servers.
const TemplateOf<GuildAuthorityPowersUILogic> kTemplate{"GuildFrameSub/AuthorityPowers"};

void GuildAuthorityPowersUILogic::OnOpen(const Any& param) {
  if (const int* power = param.TryGet<int>()) mPowerId = *power;
  // Takes a choice still waiting in the parent before what the store has, so a second visit goes
  // on from the first. ListMembers sorts by this list, so it must be filled before.
  mSelectRoleList = GetUI<GuildAuthorityUILogic>().Choices().HoldersOf(mPowerId);
  ListMembers();
}
void GuildAuthorityPowersUILogic::ListMembers() {
  mOrder.clear();
  const auto guild = Datas<Guild>().GuildInfo;
  const auto power = GetMetaData<StdPowerContent>(mPowerId);
  if (!guild || !power) return;
  Datas<Guild>().GuildMemberSort();
  // Two passes over the same sorted members, holders first: if B alone holds it among A, B and C,
  // the order is B, A, C. Only posts with a 1 in their PowerLevel column are listed.
  for (const bool holds : {true, false})
    for (const auto& member : guild->member)
      if (NumberedColumn(power, "PowerLevel", member->job) == 1 && mSelectRoleList.Contains(member->role_id) == holds)
        mOrder.push_back(member->role_id);
}
int GuildAuthorityPowersUILogic::MostHolders() const {
  // Without a table row the limit is 0, and nobody can be added.
  const auto power = GetMetaData<StdPowerContent>(mPowerId);
  return power ? power->PeopleUpperlimit : 0;
}
void GuildAuthorityPowersUILogic::ReloadDatas() {
  const auto hasGone = [](const std::string& role) { return !Datas<Guild>().GetFleetMemberInfo(role); };
  // Those who have left lose both their row and their tick, so that they don't use up a place
  // within the limit. The remaining rows keep their order.
  std::erase_if(mOrder, hasGone);
  std::erase_if(mSelectRoleList, hasGone);
  if (const auto power = GetMetaData<StdPowerContent>(mPowerId)) mTitleName->text = ToText(power->PowerClassification);
  mLblAddMember->text = Localise("ID_Guild_AuthorityChoose", mSelectRoleList.size(), MostHolders());
  mMembers.Fill(mOrder.size());
}
void GuildAuthorityPowersUILogic::ShowMember(GuildAuthortyPowerItem& cell, int row) {
  if (row >= int(mOrder.size())) return;
  const auto member = Datas<Guild>().GetFleetMemberInfo(mOrder[row]);
  if (!member) return;
  cell.mRoleId = member->role_id;
  cell.mLblName->text = member->name;
  cell.mLblDes->text = GameUtil::GetGuildPositionName(member->job);
  cell.mTick->spriteName = mSelectRoleList.Contains(cell.mRoleId) ? "选择对" : "选择空";
}

void GuildAuthorityPowersUILogic::Tick(const std::string& roleId) {
  if (!MayAssignPowers()) return ShowToast(Localise("ID_GuildAuthority_NoPermission"), Refusal);
  // erase tells how many it removed: 1 means he was ticked and now isn't, 0 that he is to be
  // added. So at 3 of 3 a tick can still be taken away, while a fourth is refused.
  if (!std::erase(mSelectRoleList, roleId)) {
    if (int(mSelectRoleList.size()) >= MostHolders()) return ShowToast(Localise("ID_GuildAuthority_MaxLimit"), Refusal);
    mSelectRoleList.push_back(roleId);
  }
  ReloadDatas();
}
void GuildAuthorityPowersUILogic::OnClickBtnSave() {
  // Asked again, as the right may have been lost since the last tick.
  if (!MayAssignPowers()) return ShowToast(Localise("ID_GuildAuthority_NoPermission"), Refusal);
  auto& all = GetUI<GuildAuthorityUILogic>();
  // Before the parent's ReloadDatas, whose rows and save button are worked out from the choices.
  all.Choices().Choose(mPowerId, mSelectRoleList);
  all.ReloadDatas();
  Close();
}
