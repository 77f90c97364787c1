// Draws runes.
#include "ships/runes/rune_cells.h"

#include <tuple>

#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/skill_growth.h"
#include "data/global/ships/skill_runes.h"
#include "engine/lang/localise.h"
#include "handlers/ships/skill_runes.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "ships/runes/RunesSkillPropertyUILogic.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesAttributeLibrary.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdSkill.h"
using namespace PROTO_SKILL_RUNES;

// Draws a rune in two ways: as a small cell in a list, and as details with its properties, its
// skill and a lock. Both take the server's record of the rune and look up its StdRunes row for
// name, icon and quality; without that row the cell hides and the details show their empty side.
// The skill's id is needed as well, since the slot decides which rune is marked as fitted and
// which properties count.
void RuneCell::Show(const TRunesInfo& rune, int skillId, bool isChosen) {
  const auto row = GetMetaData<StdRunes>(int(rune.RunesStdId));
  const auto fitted = Datas<SkillRunes>().EquipRunes(skillId);
  mRuneId = rune.RunesSID;
  SetRootActive(bool(row));
  if (!row) return;
  mName->text = row->RunesName;
  mIcon->path = GetRunesIcon(*row);
  mFrame->spriteName = GameUtil::GoodsFrame(row->item_quality);
  mGrade->spriteName = GameUtil::GetRunesUbscriptToString(row->RunesUbscript);
  mLock.SetActive(rune.RunesIsLock);
  // Compared by RunesSID, which names this one rune; RunesStdId only names its row in the table,
  // which several runes may share.
  mEquiped.SetActive(fitted && fitted->RunesSID == rune.RunesSID);
  mChosen.SetActive(isChosen);
}

static int SlotStars(int skillId) {   // as many as there can be, until the slot is open
  const auto slot = Datas<SkillRunes>().GetSlotInfoWithSkillID(skillId);
  return slot ? int(slot->SlotStar) : GetRuneSetting(RuneSetting::MostStars);
}

// Rune and skill are stored before anything else, because ClickLock() and ClickPropty() work with
// them later. A null rune is allowed and stands for an empty slot or an empty list.
void RuneDetails::Show(const Ref<TRunesInfo>& rune, int skillId) {
  mRune = rune;
  mSkillId = skillId;
  const auto row = rune ? GetMetaData<StdRunes>(int(rune->RunesStdId)) : Row<StdRunes>();
  mGoEquip.SetActive(bool(row));
  mNoEquip.SetActive(!row);
  if (!row) return;
  mName->text = row->RunesName;
  mIcon->path = GetRunesIcon(*row);
  mFrame->spriteName = GameUtil::GoodsFrame(row->item_quality);
  mGrade->spriteName = GameUtil::GetRunesUbscriptToString(row->RunesUbscript);
  // The sign stays visible on an unlocked rune, only faint, as a lock can be set there too.
  mLockSign->color = rune->RunesIsLock ? Colour4{} : Colour4{1, 1, 1, 0.3f};
  List<Ref<TRunesProp>> properties = rune->RunesProp;
  Sort(properties, [](auto& a, auto& b) {
    // By the star from which a property counts, then by library: star 1 with library 9 comes
    // before star 2 with library 5, and that before star 2 with library 8.
    return std::tuple(a->RunesPropFromStar, a->RunesLibId) < std::tuple(b->RunesPropFromStar, b->RunesLibId);
  });
  mProps.Fill(properties.size(), [&](PrefabProp& cell, int i) { cell.Reflesh(*properties[i], SlotStars(skillId)); });
  ShowSkill(*row);
}

// What the slot has too few stars for is faint.
void RuneDetails::PrefabProp::Reflesh(const TRunesProp& property, int slotStars) {
  // With 2 stars in the slot, a property from star 2 is drawn in full and one from star 3 at half
  // strength.
  const bool counts = int(property.RunesPropFromStar) <= slotStars;
  const auto row = GetMetaData<StdRunesAttributeLibrary>(int(property.RunesLibId));
  mStar->text = Localise("ID_LevelStar", property.RunesPropFromStar);
  // Emptied first, so that a property without a library row does not keep the text of the one
  // drawn here before.
  mName->text = "";
  mValue->text = "";
  if (row) GameUtil::GetRunnesSkillPropDesc(row->propid1, property.RunesPropValue, &*mName, &*mValue);
  mRare.SetActive(row && row->IfRare == 1);
  for (const Child<Label>* label : {&mName, &mValue, &mStar}) (*label)->SetAlpha(counts ? 1 : 0.5f);
}

void RuneDetails::ShowSkill(const StdRunes& rune) {
  enum { Active = 2 };   // skill_type
  // Two skills are involved: the text and cooldown are those of the skill that the rune makes, but
  // level and rank are the highest of the skill that the slot belongs to.
  const auto chosen = GetMetaData<StdSkill>(mSkillId), made = GetMetaData<StdSkill>(rune.Formulaid);
  if (!chosen || !made) return;
  mKind->text = made->skill_type == Active ? "[58d6ec]" + Localise("ID_Skill_Accord") + "[-]"
                                           : "[63d98c]" + Localise("ID_Skill_Passivity") + "[-]";
  mCooldown->text = SkillLevelUpOrJinJieUtil::CooldownText(*made, chosen->max_level, chosen->max_rank);
  mEffect->text = ASkill::GetSkillDesc(made->id, chosen->max_level, chosen->max_rank, SlotStars(mSkillId));
}

// The sign changes when the server agrees.
void RuneDetails::ClickLock() {
  const auto skill = GetRunesSkill(mSkillId);
  // Asks for the opposite of the present state and leaves mRune unchanged.
  if (mRune && skill) SendSKILL_RUNES_LOCK(std::uint32_t(skill->id), mRune->RunesSID, !mRune->RunesIsLock);
}
void RuneDetails::ClickPropty() {
  // Passes the rune's own row, so the list is limited to the libraries of this rune.
  if (const auto row = mRune ? GetMetaData<StdRunes>(int(mRune->RunesStdId)) : Row<StdRunes>())
    Open<RunesSkillPropertyUILogic>().OpenUI(*row);
}
