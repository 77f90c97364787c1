// Draws the hub's map from the store.
#include "laboratory/maps/TrainingMapUILogic.h"

#include "core/text/colours.h"
#include "data/global/laboratory/texts.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "laboratory/BattleLabMainUILogic.h"
#include "tables/StdLaboratoryTrainingChart.h"

// ReloadDatas takes the current map from the laboratory screen that owns this one and shows or
// hides each part by whether there is one. With a map, ShowEffects goes on to fill the properties,
// the skill and the passives. The flag isShowPro chooses between the picture and the longer list,
// and the click that flips it runs ReloadDatas again. The other clicks hand over to the owner.
// PictureOf makes the path of a map's texture, with a fixed one for a row that names none.
std::string PictureOf(const StdLaboratoryTrainingChart& map) {
  return Format("Gui/Textures/512/TrainingMap/{0}", map.BigRes.empty() ? "zz_xunLianTu01" : map.BigRes);
}

void TrainingMapUILogic::ReloadDatas() {
  const auto& map = Owner<BattleLabMainUILogic>().Map();
  // A map without a table row counts as none, so after the return below both map and row can be
  // used.
  const auto row = map ? map->GetCfg() : Row<StdLaboratoryTrainingChart>();
  const bool isChosen = bool(row);
  mPicture.SetActive(isChosen && !isShowPro);
  mAdd.SetActive(!isChosen);
  mChange.SetActive(isChosen);
  mHandle.SetActive(isChosen);
  mList.SetActive(isChosen);
  mName.SetActive(isChosen);
  mRank.SetActive(isChosen);
  mNews.SetActive(isChosen && CanImprove(*map));
  mLevel->normalSprite = isChosen ? "primary" : "secondary";   // first there must be a map
  if (!isChosen) return;
  mName->text = Localise(row->Name);
  mRank->text = Localise("ID_TrainingMapRank", map->rank);
  mPicture->path = PictureOf(*row);
  ShowEffects();
}

void TrainingMapUILogic::EffectLine::Show(const std::string& text, bool isActive) {
  mText->text = text;
  mText->color = isActive ? ColourOf(255, 255, 255) : ColourOf(173, 173, 173);
  mText->Fit();
}
// The map is dereferenced unchecked, so this may run only after ReloadDatas has found one.
void TrainingMapUILogic::ShowEffects() {
  enum { Properties, Skills, Passives };
  const TrainingMapUnit& map = *Owner<BattleLabMainUILogic>().Map();
  const auto properties = map.GetTalentSkillAndPro(Properties), passives = map.GetTalentSkillAndPro(Passives);
  mProperties.Fill(properties.size(), [&](EffectLine& line, int i) {
    line.Show(LaboratoryTexts::TalentLine(properties[i]), properties[i].active);
  });
  const TalentPro skill = map.Skill();
  mSkillTitle.SetActive(isShowPro);
  mSkill.SetActive(isShowPro);
  mSkill->Show(ASkill::GetSkillDesc(skill.id, skill.value, map.rank, 0), skill.active);
  mPassiveTitle.SetActive(isShowPro && !passives.empty());
  mPassives.SetActive(isShowPro && !passives.empty());
  mPassives.Fill(passives.size(), [&](EffectLine& line, int i) {
    // A passive whose value is 0 is described as if it were 1.
    line.Show(ASkill::GetSkillDesc(passives[i].id, std::max(passives[i].value, 1), 1, 0), passives[i].active);
  });
  mArrow->SetAngles({0, 0, isShowPro ? 180.f : 0.f});
  mTable->Reposition();
  const auto scroll = mList->Get<ScrollView>();
  constexpr float kLow = 190, kHigh = 438;   // of the list; it grows upwards
  auto& region = scroll->GetPanel().baseClipRegion;
  region.w = isShowPro ? kHigh : kLow;
  // The middle moves up by half of what the height gains, so the lower edge stays: (438 - 190) / 2
  // = 124, and 124 - 219 = 0 - 95.
  region.y = (region.w - kLow) / 2;
  scroll->ResetPosition();
}

void TrainingMapUILogic::OnProShowClick() {
  isShowPro = !isShowPro;
  ReloadDatas();
}
void TrainingMapUILogic::OnSelectClick() { Owner<BattleLabMainUILogic>().ShowBag(false); }
void TrainingMapUILogic::OnBagClick() { Owner<BattleLabMainUILogic>().ShowBag(true); }
void TrainingMapUILogic::OnTrainingMapClick() {
  auto& laboratory = Owner<BattleLabMainUILogic>();
  laboratory.Map() ? laboratory.ShowLevel() : laboratory.ShowBag(false);
}
