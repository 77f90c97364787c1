/*
 * Shows the leader of a team with picture, rank and bonuses, or an empty card. The overload taking
 * a number finds or makes up a member record and passes it to the other one, which does the
 * drawing. Clicks go to the owning TeamEditor, if there is one.
 */
#include "world/teams/EscortCommanderItem.h"

#include "core/device/path_manager.h"
#include "core/lookups/ship_grades.h"
#include "data/global/crew/members.h"
#include "data/global/worldmap/escort_bonuses.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "ui/cells/commander_pictures.h"
#include "world/teams/TeamEditor.h"

void EscortCommanderItem::ReloadDatas(std::uint32_t commander, std::uint32_t stage) {
  // Only stage 0 looks for the player's own record; a given stage describes the commander by
  // itself.
  const auto own = stage == 0 && commander ? Datas<Members>().GetMemberProp(int(commander)) : nullptr;
  if (own || commander == 0) return ReloadDatas(own);
  // This record holds just number and stage. Its empty obj_id makes ShowPicture take the picture
  // from the tables, and without a level the level label stays blank.
  ReloadDatas(
      Ref<PROTO_MEMBER::TMemberProp>(PROTO_MEMBER::TMemberProp{.std_id = commander, .obj_id = "", .stage = stage}));
}

void EscortCommanderItem::ReloadDatas(const Ref<PROTO_MEMBER::TMemberProp>& member) {
  const auto row = member ? FindMetaData<StdMemberProp>(member->std_id) : Row<StdMemberProp>();
  const bool canChange = FindOwner<TeamEditor>();
  // A number without a row in the table looks the same as no commander.
  mNull.SetActive(!row);
  mShown.SetActive(bool(row));
  mPlus.SetActive(canChange);
  mRemove.SetActive(row && canChange);
  mAddCommander->text = Localise(canChange ? "ID_Member_AddCommander" : "ID_SLGWar_Info_12");
  if (!row) return;
  ShowPicture(*member);
  mBGQualitySprite->spriteName =
      PlayerShipHelper::SetShipAndWeaponStage(int(member->stage), row->memberstar, int(member->pormote_rank));
  // Stage 0 uses the picture of stage 1, jinjie_1.
  mQualitySprite->spriteName = Format("jinjie_{0}", std::max(member->stage, 1u));
  mCommanderName->text = ToText(row->member_name);
  mLevelValue->text = member->level ? Format("{0}{1}", Localise("ID_Level"), member->level) : "";
  const auto bonuses = CacluteEscortCommondertProperty(member->std_id, int(member->stage));
  mBonuses.Fill(bonuses.size(), [&](EscortPropertyItem& line, int i) { line.UpdatePrpoerty(bonuses[i]); });
}

void EscortCommanderItem::ShowPicture(const PROTO_MEMBER::TMemberProp& member) {
  if (!ToText(member.obj_id).empty())
    return CommanderHelper::SetStdMemberSkin(*mIconTexture, member.obj_id, CommanderHelper::ListCell);
  const auto row = GetMetaData<StdMemberProp>(member.std_id);
  const auto looks = FindMetaData<StdMember>(row->membericonid);
  // The card may have shown a commander with a skin before, so that is taken off before the plain
  // picture is set.
  CommanderHelper::TakeOffSkin(*mIconTexture);
  mIconTexture->path = looks ? PathManager::GetIconHeadPath(looks->zhihuiguandatu) : "";
}

void EscortCommanderItem::OnClickItem() {
  if (TeamEditor* editor = FindOwner<TeamEditor>()) editor->ChooseCommander();
}
void EscortCommanderItem::ClickRemove() {
  TeamEditor* editor = FindOwner<TeamEditor>();
  if (!editor || !editor->MayChange()) return;
  // Leader 0 means nobody.
  editor->Lead(0);
  editor->TeamChanged();
}
