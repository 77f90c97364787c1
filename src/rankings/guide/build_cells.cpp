// Writes every node at each showing: nothing stays of what was told before.
#include "rankings/guide/build_cells.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/lookups/crew_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "rankings/guide/WinningRateRankMainUILogic.h"
#include "tables/StdExtraPartPropertyGroup.h"

// Writes the data of a build into rows, tiles and detail panels. ShowLines fills a grid through
// WinningRatePropertyItem::Show, and the panels for crew, weapons and parts list their properties
// with it. BuildItem draws a BuildTile of whatever kind and hands a tap to the screen as its
// index. ShowLock serves property rows and weapon buffs alike and is given the quality that has
// yet to be reached.
static void ShowLock(const Node& lock, const Child<Sprite>& rank, int quality) {   // 0: it is open
  lock.SetActive(quality != 0);
  rank.SetActive(quality != 0);
  rank->spriteName = quality ? GameUtil::GetWeaponRankSprite(quality, 1) : "";
}

// Without a property group there is nothing to tell, and the empty text makes OnClickItem do
// nothing.
static std::string MeaningOf(const WinningRatePropertyData& line) {
  constexpr int kSkill = 1;
  const auto& group = line.PropertyGroup;
  if (!group) return "";
  return group->Type == kSkill ? ASkill::GetSkillDesc(group->properid, line.Level, line.Quality, 0)
                               : ToText(group->des);
}
bool WinningRatePropertyItem::Show(const WinningRatePropertyData& line, bool withSource) {
  // Taken before the text is overwritten: the result says whether it changed, and ShowLines
  // scrolls by it.
  const std::string before = mDesc->text;
  // A negative Level skips the level test, and an UnlockLevel of 0 asks for none. If the quality
  // suffices, Level 3 with UnlockLevel 5 is locked, while Level -1 is not.
  const bool isLocked =
      line.Quality < line.UnlockQuality || (line.Level >= 0 && line.UnlockLevel > 0 && line.Level < line.UnlockLevel);
  ShowLock(mLock, mLockRank, isLocked ? line.UnlockQuality : 0);
  mName->text = isLocked ? "" : line.Name;
  mDesc->text = isLocked ? Localise("ID_WinningRate_ShipFitting_PropertyLock", line.UnlockQuality)
                : withSource && !line.RootName.empty() ? Format("{0} {1}", line.Desc, line.RootName)
                                                       : line.Desc;
  // Rows that name their source stay silent at a touch.
  mMeaning = withSource ? "" : MeaningOf(line);
  return mDesc->text != before;
}
void WinningRatePropertyItem::OnClickItem() {
  if (!mMeaning.empty()) ShoConfirmDialog(mMeaning, {}, 1);
}
void ShowLines(BuildLines& grid, const WinningRateLines& lines, bool withSource) {
  // The size must be read before Fill changes it.
  bool isNew = grid.Size() != int(lines.size());   // else he reads them already
  // The |= calls Show for each row even when isNew is already true; a short-circuiting || would
  // leave the later rows unwritten.
  grid.Fill(lines.size(), [&](WinningRatePropertyItem& row, int i) { isNew |= row.Show(lines[i], withSource); });
  if (isNew) grid.ShowFromStart();
}

// A grid shows different kinds in turn, so values that a tile lacks are written as empty texts: a
// sailor's sign must not stay on a weapon.
void BuildItem::Show(const BuildTile& tile, bool isChosen) {
  mIcon->path = tile.icon;
  mFrame->spriteName = tile.frame;
  mName->text = tile.name;
  mStars.Set(&Sprite::spriteName, tile.stars ? PlayerShipHelper::GetShipStar(tile.stars) : "");
  mSign.Set(&Sprite::spriteName, tile.sign);
  mSign.SetActive(!tile.sign.empty());
  mLevel.Set(&Label::text, tile.level ? Localise("ID_WinningRateRank_CommanderLevel", tile.level) : "");
  mNote.Set(&Label::text, tile.note);
  if (mLeaf) mLeaf->Show(tile.rank, 1);
  mSelectBox.SetActive(isChosen);
}
// Index() is the tile's place in its grid, the same as its place in the list that filled it.
void BuildItem::OnClickItem() { Owner<WinningRateRankMainUILogic>().ShowDetail(Index()); }

// Both overloads write the same nodes, captions included, since commander and sailor take turns in
// this panel.
void CrewDetail::Show(const WinningRateCommander& commander) {
  mSkills->text = Localise("ID_WinningRateRank_CommanderSkillTitle") + ":";
  mProperties->text = Localise("ID_Commander_NegativeSkill") + ":";
  mSkillName->text = commander.SkillName;
  mSkillDesc->text = commander.SkillDesc;
  ShowLines(mLines, commander.PropertyDatas);
}
void CrewDetail::Show(const WinningRateMember& member) {
  mSkills->text = Localise("ID_Member_GrowthProperty");
  mProperties->text = Localise("ID_WinningRateRank_ProopertyTitle") + ":";
  mSkillName->text = member.SkillName;
  mSkillDesc->text = member.SkillDesc;
  ShowLines(mLines, member.PropertyDatas);
}

void WeaponDetail::Show(const WinningRateWeaponInfo& weapon) {
  mName->text = weapon.Name;
  mLevel->text = Localise("ID_UtilityLV_3", weapon.Lv);
  mStars->spriteName = PlayerShipHelper::GetHugeStar(weapon.Star);
  mType->spriteName = PlayerShipHelper::GetShipType(weapon.Type, 0);
  ShowLines(mLines, weapon.PropertyDatas);
  // All four places are written: with two buffs the last two get nullptr and are shown as free.
  for (std::size_t i = 0; i < std::size(mBuffs); ++i)
    mBuffs[i]->Show(i < weapon.BuffData.size() ? &weapon.BuffData[i] : nullptr, weapon.Quality);
}
void WeaponDetail::Buff::Show(const WinningRateWeaponBuff* buff, int quality) {
  mIcon.SetActive(buff);
  mGround->spriteName = buff ? "buff_bitu" : "buff_wu";
  mIcon->path = buff ? PathManager::GetBuffIconPath(buff->BuffIcon) : "";
  mDesc->text = buff ? Format("{0}+{1}", buff->BuffDesc, buff->BuffSymbol) : "";
  // A weapon of quality 3 with a BuffLock of 5 shows the lock with 5; its icon and text stay
  // readable, unlike a locked property's.
  ShowLock(mLock, mLockRank, buff && quality < buff->BuffLock ? buff->BuffLock : 0);
}

void FittingDetail::Show(const WinningRateFitting& fitting) {
  mName->text = fitting.Name;
  mStars->spriteName = PlayerShipHelper::GetShipStar(fitting.Star);
  ShowLines(mLines, fitting.PropertyDatas);
}
