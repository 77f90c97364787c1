// Lists what a pet gives.
#include "crew/pets/PetAttrUILogic.h"

#include "crew/pets/PetAttrPreviewUILogic.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdPokemonIntimacy.h"
#include "tables/StdPokemonItem.h"
#include "tables/StdPokemonSkinBase.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdSkill.h"
using namespace PROTO_POKEMON;

// Fills the screen from one pet: skills, intimacy, base values, then properties and skin. Show
// also keeps the pet's uid and a selected skill, and the click handlers look the pet up again by
// that uid in PokemonDataDic, so they depend on Show having run. The description of a skill is
// written in OnClickPetSkillItem alone, which Show calls itself.
void PetAttrUILogic::Show(const TPokemonData& pet) {
  const auto skills = PetSkillsOf(pet);
  // The exchange stores the new uid and yields the old one, so a different pet starts at its first
  // skill. The same pet shown again, say after an update, keeps the chosen skill while it is still
  // in the list. Without skills the id is 0.
  if (std::exchange(mCurSelectPetuId, pet.pokemon_uid) != pet.pokemon_uid ||
      std::none_of(skills.begin(), skills.end(), [&](auto& one) { return one.skill->id == mCurSelectSkillId; }))
    mCurSelectSkillId = skills.empty() ? 0 : skills[0].skill->id;
  mPetSkillItems.Fill(skills.size(), [&](PetSkillItem& cell, int i) { cell.Init(skills[i], int(pet.pokemon_starlv)); });
  // Has to follow Fill, because it marks the selected one among the cells just filled.
  OnClickPetSkillItem(mCurSelectSkillId);
  const auto intimacy = FindMetaData<StdPokemonIntimacy>(1);
  mIntimacyValue->text = intimacy ? Format("{0}/{1}", pet.warship_intimacy, intimacy->limithigh) : "";
  mBaseAttrValue->text = PetBaseValues(pet);
  ShowProperties(pet);
}
void PetAttrUILogic::OnClickPetSkillItem(int skill) {
  mCurSelectSkillId = skill;
  for (int i = 0; i < mPetSkillItems.Size(); ++i) mPetSkillItems[i].Select(skill);
  // Looked up afresh, so the skill level is that of the stored data. A pet that is gone, or skill
  // 0, leaves the description blank.
  const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, mCurSelectPetuId);
  mSkillDesc->text = pet && skill ? Localise("ID_PetDescribe_begin1") +
                                        ASkill::GetSkillDesc(skill, GetPetSkillLevel(*pet, skill), 1, 0)
                                  : "";
}

void PetAttrUILogic::ShowProperties(const TPokemonData& pet) {
  PetProps props = PetPropsShown(pet);
  // Adds the extra property while its aptitudevalue is still 0, before the sort so that it takes
  // its proper place among the others.
  if (const auto extra = GetExtraProp(pet); extra && mShowsUnearned && !extra->aptitudevalue) props.push_back(extra);
  Sort(props, [](auto& a, auto& b) { return SortProps(*a, *b) < 0; });
  mPropertys.Fill(props.size(), [&](PetRandomAttrItem& cell, int i) { cell.UpdateInfo(*props[i]); });
  const auto kind = FindMetaData<StdPokemonSpe>(int(pet.pokemon_stdid));
  const auto card = kind ? FindMetaData<StdPokemonItem>(kind->itemid) : Row<StdPokemonItem>();
  mRefine.SetActive(card && card->IsWashing == 1);
  const auto skin =
      pet.pokemon_skinid ? FindMetaData<StdPokemonSkinBase>(int(pet.pokemon_skinid)) : Row<StdPokemonSkinBase>();
  // Without a skin there are no lines, and the node around them is hidden as well.
  List<std::string> lines = skin ? GameUtil::GetSkillBufferAttributeList(skin->Skill) : List<std::string>();
  if (skin && !skin->Describe.empty()) lines.push_back(Localise(skin->Describe));
  mSkinAttr.SetActive(bool(skin));
  mSkinLines.Fill(lines.size(), [&](PrefabSkinPropertyItem& line, int i) { line.mText->text = lines[i]; });
}

void PetAttrUILogic::OnClickAttrPre() {
  if (const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, mCurSelectPetuId))
    Open<PetAttrPreviewUILogic>(int(pet->pokemon_stdid));
}
void PetAttrUILogic::OnClickRefine() { OpenByName("PetAttrRefineUILogic", int(mCurSelectPetuId)); }
