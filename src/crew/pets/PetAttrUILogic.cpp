// Lists what a pet gives.
#include "crew/pets/PetAttrUILogic.h"

#include "core/device/path_manager.h"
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
#include "ui/common/six_star_tips.h"
#include "ui/framework/touch.h"
using namespace PROTO_POKEMON;

static constexpr Colour4 Rgb(int red, int green, int blue) {
  return {float(red) / 255, float(green) / 255, float(blue) / 255, 1};
}
constexpr Colour4 kNormal = Rgb(160, 229, 255), kSpecial = Rgb(143, 247, 211);
constexpr Colour4 kExtraGet = Rgb(232, 217, 137), kExtraNotGet = Rgb(109, 137, 149);

// A skill

void PetSkillItem::Init() { AddPressCallback(mRoot, {this, &PetSkillItem::OnPress}); }
void PetSkillItem::Init(const PetSkillUnLockData& skill, int petStar) {
  const bool isUnlocked = petStar >= skill.unlockStar;
  mSkill = skill.skill->id;
  mName->text = skill.skill->name;
  mSkillIcon->path = PathManager::GetSkillIconPath(skill.skill->icon);
  mSkillIcon->color = isUnlocked ? Colour4() : Colour4{0, 0, 0, 1};
  mLock.SetActive(!isUnlocked);
  mPetBg.SetActive(skill.isReplaced && isUnlocked);
  mDesc = Localise("ID_PetDescribe_begin2") + ASkill::GetSkillDesc(mSkill, skill.skill->max_level, 1, 0);
  if (!isUnlocked) mDesc += "\n" + Localise("ID_PetFosterSkillUnlockLevel", skill.unlockStar);
}
void PetSkillItem::OnClick() { Owner<PetAttrUILogic>().OnClickPetSkillItem(mSkill); }
void PetSkillItem::OnPress(SceneObject& pressed, bool isPressed) {
  if (isPressed) ShowSixStarShipSkillTip({.Title = mName->text, .Desc = mDesc, .mType = Tip_Auto}, &pressed);
}

// A property

void PetRandomAttrItem::UpdateInfo(const TPropInfo& prop) {
  const PetPropText text = PetPropTextOf(prop);
  const bool isExtra = prop.proptype == EnPropType_Extra, isEarned = prop.aptitudevalue != 0;
  mPropertyLabel->text = text.name, mValueLabel->text = text.value;
  mPropertyLabel->color = mValueLabel->color =
      isExtra ? (isEarned ? kExtraGet : kExtraNotGet) : (text.isRare ? kSpecial : kNormal);
  mIcon.SetActive(!isExtra), mProgressBar.SetActive(!isExtra), mIconExtra.SetActive(isExtra);
  mIconExtra->color = isEarned ? kExtraGet : kExtraNotGet;
  mAllground->fillAmount = text.share;
}

// The view

void PetAttrUILogic::Show(const TPokemonData& pet) {
  const auto skills = PetSkillsOf(pet);
  if (std::exchange(mCurSelectPetuId, pet.pokemon_uid) != pet.pokemon_uid ||
      std::none_of(skills.begin(), skills.end(), [&](auto& one) { return one.skill->id == mCurSelectSkillId; }))
    mCurSelectSkillId = skills.empty() ? 0 : skills[0].skill->id;
  mPetSkillItems.Fill(skills.size(), [&](PetSkillItem& cell, int i) { cell.Init(skills[i], int(pet.pokemon_starlv)); });
  OnClickPetSkillItem(mCurSelectSkillId);
  const auto intimacy = GetMetaData<StdPokemonIntimacy>(1, false);
  mIntimacyValue->text = intimacy ? Format("{0}/{1}", pet.warship_intimacy, intimacy->limithigh) : "";
  mBaseAttrValue->text = PetBaseValues(pet);
  ShowProperties(pet);
}
void PetAttrUILogic::OnClickPetSkillItem(int skill) {
  mCurSelectSkillId = skill;
  for (int i = 0; i < mPetSkillItems.Size(); ++i) mPetSkillItems[i].Select(skill);
  const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, mCurSelectPetuId);
  mSkillDesc->text = pet && skill ? Localise("ID_PetDescribe_begin1") +
                                        ASkill::GetSkillDesc(skill, GetPetSkillLevel(*pet, skill), 1, 0)
                                  : "";
}

void PetAttrUILogic::ShowProperties(const TPokemonData& pet) {
  PetProps props = GetProps(pet, {EnPropType_None, EnPropType_Refine});
  if (const auto extra = GetExtraProp(pet)) props.push_back(extra);
  Sort(props, [](auto& a, auto& b) { return SortProps(*a, *b) < 0; });
  mPropertys.Fill(props.size(), [&](PetRandomAttrItem& cell, int i) { cell.UpdateInfo(*props[i]); });
  const auto kind = GetMetaData<StdPokemonSpe>(int(pet.pokemon_stdid), false);
  const auto card = kind ? GetMetaData<StdPokemonItem>(kind->itemid, false) : Row<StdPokemonItem>();
  mRefine.SetActive(card && card->IsWashing == 1);
  const auto skin =
      pet.pokemon_skinid ? GetMetaData<StdPokemonSkinBase>(int(pet.pokemon_skinid), false) : Row<StdPokemonSkinBase>();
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
