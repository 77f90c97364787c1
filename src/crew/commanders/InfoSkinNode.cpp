// Lists skins with what they add.
#include "crew/commanders/InfoSkinNode.h"

#include "core/lookups/feature_switches.h"
#include "crew/commanders/CommanderInfoUILogic.h"
#include "data/global/crew/commander_skills.h"
#include "data/global/crew/members.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberSkin.h"
#include "ui/cells/commander_pictures.h"

// Fills a grid with the skins of one commander and keeps track of the one selected. RefreshData
// stores the commander, looks up his rows here and makes a cell for each, then marks the selected
// one. A touch on a cell stores its id in the node first and tells the surrounding screen
// afterwards. Without a commander the list is empty, and so is the grid.
List<Row<StdMemberSkin>> InfoSkinNode::Skins() const {
  return mCommander ? RowsWhere(&StdMemberSkin::AppMember, int(mCommander->std_id)) : List<Row<StdMemberSkin>>();
}
// Also false while the audit is open, even if he has skins.
bool InfoSkinNode::IsShowButton() const { return !AuditIsOpen() && !Skins().empty(); }

void InfoSkinNode::RefreshData(const Ref<PROTO_MEMBER::TMemberProp>& commander) {
  // The selection survives a refresh of the same commander, and falls back to 0 for another one or
  // when either is missing.
  if (!commander || !mCommander || commander->obj_id != mCommander->obj_id) mSelectedSkinId = 0;
  mCommander = commander;
  const auto skins = Skins();
  mSkinMemberGrid.Fill(skins.size(), [&](SkinMemberCell& cell, int i) { cell.Refresh(*skins[i]); });
  // The cells have just been refilled, so the mark must be set again from the stored id.
  SetSelectedSkin(mSelectedSkinId);
}
void InfoSkinNode::SetSelectedSkin(std::uint32_t skinId) {
  mSelectedSkinId = skinId;
  for (int i = 0; i < mSkinMemberGrid.Size(); ++i)
    mSkinMemberGrid[i].mSelected.SetActive(mSkinMemberGrid[i].mSkinId == skinId);
}

void InfoSkinNode::SkinMemberCell::OnClickCell() {
  Owner<InfoSkinNode>().SetSelectedSkin(mSkinId);
  // This call carries no id, so the node has to know the new choice by now.
  Owner<CommanderInfoUILogic>().SetSelectedSkin();
}
void InfoSkinNode::SkinMemberCell::Refresh(const StdMemberSkin& skin) {
  mSkinId = std::uint32_t(skin.id);
  mSkinName->text = ToText(skin.SkinName);
  CommanderHelper::SetStdMemberSkin(*mSkinIcon, skin.id, CommanderHelper::ListCell);
  // The cover lies over skins that the player doesn't have; they can still be selected.
  mCoverSprite.SetActive(!Datas<MemberSkins>().GetMemberSkinIsHave(mSkinId));
  RefreshProp(skin);
}
void InfoSkinNode::SkinMemberCell::RefreshProp(const StdMemberSkin& skin) {
  const std::pair<int, std::pair<float, std::string>> all[] = {{skin.Prop1, {skin.value1, skin.unit1}},
                                                               {skin.Prop2, {skin.value2, skin.unit2}},
                                                               {skin.Prop3, {skin.value3, skin.unit3}},
                                                               {skin.Prop4, {skin.value4, skin.unit4}},
                                                               {skin.Prop5, {skin.value5, skin.unit5}}};
  List<std::string> lines;
  for (const auto& [id, amount] : all) {
    // The first id below 1 ends the list: with ids 3, 0 and 5 just the first property is shown. A
    // row must fill its properties from the front, without gaps.
    if (id < 1) break;
    lines.push_back(CommanderHelper::GetCommanderSkipProperty(id, amount.first, amount.second, ""));
  }
  mProperties.Fill(lines.size(), [&](Line& line, int i) { line.mText->text = lines[i]; });
}
