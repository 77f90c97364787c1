// Compares two stars of one piece.
#include "crew/equipment/PrefabStarUpItem.h"

#include "core/device/path_manager.h"
#include "data/global/crew/commander_equips.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipItem.h"
#include "ui/framework/objects.h"

// Fills a heading and two columns that compare a piece at its present star with the same piece one
// star on. Reflesh hides the whole cell if the kind is unknown; otherwise it calls Column::Show
// twice, with EquipStar and EquipStar + 1. Stars, properties and skill all follow from that
// number, so a piece at star 2 shows two lit stars on the left and three on the right.
void PrefabStarUpItem::Reflesh(const PROTO_MEMBER::TMemberEquipInfo& piece) {
  const auto kind = GetMetaData<StdMemberCEquipItem>(int(piece.EquipStdID));
  SetRootActive(bool(kind));
  if (!kind) return;
  mIcon->path = PathManager::GetCommanderEquipIconPath(kind->EquipIcon);
  mName->text = Localise(kind->EquipName);
  mType->text = Localise("ID_CEType_" + ToText(kind->EquipType));
  std::string limits;
  for (const std::string& limit : CommanderEquipLimit(kind)) limits += (limits.empty() ? "" : "  ") + limit;
  mLimits->text = limits;
  mNow->Show(piece, *kind, int(piece.EquipStar));
  mNext->Show(piece, *kind, int(piece.EquipStar) + 1);
}
void PrefabStarUpItem::Column::Show(const PROTO_MEMBER::TMemberEquipInfo& piece, const StdMemberCEquipItem& kind,
                                    int star) {
  mStars.Fill(std::size_t(kind.StrNumMax), [=](FlashingStar& cell, int i) {
    cell.mStar.SetActive(i < star);
    // A flash is switched off where the star is dark, as the cell may have flashed for an earlier
    // piece. Those on lit stars are left to run.
    if (i >= star) cell.mFlash.SetActive(false);
  });
  const auto properties = PropertiesOf(piece, star);
  mProperties.Fill(properties.size(), [&](PrefabEquipProp& row, int i) { row.Reflesh(*properties[i], star); });
  mSkill->text = EquipSkillText(kind, star);
}
void PrefabStarUpItem::PlayStarPar(int star) {
  // The smaller of the two numbers keeps the index within the cells that were filled.
  for (int i = 0; i < std::min(star, mNow->mStars.Size()); ++i) Replay(mNow->mStars[i].mFlash);
}
