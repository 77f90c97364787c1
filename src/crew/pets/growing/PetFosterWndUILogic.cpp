// Fosters a pet.
#include "crew/pets/growing/PetFosterWndUILogic.h"

#include "core/lookups/player_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdPokemonStarExper.h"
#include "tables/StdSkill.h"
#include "ui/framework/objects.h"
using namespace PROTO_POKEMON;

// Feeds items to a pet for its next star and shows which skills the stars unlock. OnOpen stores
// the uid, ReloadDatas draws the face, skills, star bar and food, and the start button sends the
// chosen food. The server's answer arrives in OnReceivePokemonStarUpdate, which redraws bar and
// food and celebrates a new star. UpdatePetStar and InitFosterItemData use the pet without a test,
// so their callers must make sure first that it exists.
const TemplateOf<PetFosterWndUILogic> kTemplate{"PetFrameSub/PetFosterWnd"};

void PetFosterWndUILogic::LoadResource() {
  // The handler below may be added to onChange only once, or ShowExp would be bound twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mItems->whyNoMore = [this](std::int64_t exp) { return Pet() ? WhyNoMoreStarExp(*Pet(), exp) : ""; };
  mItems->onChange += {this, &PetFosterWndUILogic::ShowExp};
}
void PetFosterWndUILogic::OnOpen(const Any& param) {
  if (const int* uid = param.TryGet<int>()) mCurSelectPetuId = std::uint32_t(*uid);
  mItems->Forget();
  // 0 stands for no skill, so the next ReloadDatas falls back to the pet's first one.
  mCurSelectSkillId = 0;
}
void PetFosterWndUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mStarUpEffect.SetActive(false);
  // Celebrate puts its star out only after a pause, so each showing starts with all of them dark.
  for (const Node& star : mStars) star.SetActive(false);
}
Ref<TPokemonData> PetFosterWndUILogic::Pet() const { return ValueAt(Datas<Pets>().PokemonDataDic, mCurSelectPetuId); }

void PetFosterWndUILogic::ReloadDatas() {
  const auto pet = Pet();
  if (!pet) return Close();
  // Noted here so that a later update can tell a new star from mere experience.
  mLastPetStarLv = int(pet->pokemon_starlv);
  const auto skills = PetSkillsOfKind(int(pet->pokemon_stdid));
  mPetSkillItems.Fill(skills.size(), [&](PetSkillItem& cell, int i) { cell.Init(skills[i], mLastPetStarLv); });
  // A reload keeps the chosen skill as long as the pet's kind has it. Otherwise the first skill is
  // taken, or 0 if there are none.
  const bool isChosen = AnyOf(skills, [this](auto& own) { return own.skill->id == mCurSelectSkillId; });
  if (!isChosen) mCurSelectSkillId = skills.empty() ? 0 : skills[0].skill->id;
  // Uses the click handler, so that the highlight and both texts follow the selection.
  OnClickPetSkillItem(mCurSelectSkillId);
  UpdatePetStar();
  InitFosterItemData();
}
void PetFosterWndUILogic::OnClickPetSkillItem(int skill) {
  mCurSelectSkillId = skill;
  for (int i = 0; i < mPetSkillItems.Size(); ++i) mPetSkillItems[i].Select(skill);
  const auto pet = Pet();
  // Skill 0 or a missing pet clears both texts, so nothing from an earlier skill stays behind.
  if (!pet || !skill) return void(mSkillDesc->text = mSkillNextUnlock->text = "");
  mSkillDesc->text =
      Localise("ID_PetDescribe_begin1") + ASkill::GetSkillDesc(skill, GetPetSkillLevel(*pet, skill), 1, 0);
  for (const auto& own : PetSkillsOfKind(int(pet->pokemon_stdid)))
    if (own.skill->id == skill) mSkillNextUnlock->text = Localise("ID_PetFosterSkillUnlockLevel", own.unlockStar);
}
void PetFosterWndUILogic::UpdatePetStar() {
  const auto pet = Pet();
  mPetFace->Show(*pet);
  const auto steps = PetStarSteps(int(pet->pokemon_stdid));
  // The current star is also the index of the next step. With 5 steps, star 2 reads steps[2],
  // while star 5 lies past the end and has no next one.
  const bool hasNext = pet->pokemon_starlv < steps.size();
  const int need = hasNext ? steps[pet->pokemon_starlv].needExp : 0;
  // A need of 0 covers both the top star and a step without a cost: each reads as the maximum,
  // with a full bar.
  mSkillTitleLabel->text = need ? Localise("ID_PetFosterNextStarNeedExp", pet->pokemon_starexp, need)
                                : Localise("ID_PetFosterNextStarNeedExpIsMax");
  // Experience beyond the need is capped: 40 of 100 gives 0.4, 150 of 100 gives 1.
  mStarBar->Set(need ? std::min(1.f, float(pet->pokemon_starexp) / float(need)) : 1);
}

// What it may eat

void PetFosterWndUILogic::InitFosterItemData() {
  const auto food = FindMetaData<StdPokemonStarExper>(int(Pet()->pokemon_stdid));
  const auto kind = FindMetaData<StdPokemonSpe>(int(Pet()->pokemon_stdid));
  List<FosterItemData> items;
  // Reads the columns numbered from 1 until an id is negative. The id is assigned in the
  // condition, after food and kind are tested, so a missing row simply gives an empty list.
  for (int n = 1, id; food && kind && (id = NumberedColumn(food, "itemID", n)) >= 0; ++n) {
    const FosterItemData item{.Id = id, .Exp = NumberedColumn(food, "exper", n), .Exclusive = id == kind->SpecialItem};
    // Food with a count of 0 is left out, which is why an empty list can switch on mNoPetItems
    // below.
    if (item.AllCount() > 0) items.push_back(item);
  }
  // Brings the pet's special item to the front and leaves the others in table order: 11, 12, 13
  // with 13 special becomes 13, 11, 12.
  std::stable_partition(items.begin(), items.end(), [](auto& item) { return item.Exclusive; });
  mNoPetItems.SetActive(items.empty());
  mItems->Show(items);
}
void PetFosterWndUILogic::ShowExp() { mAllItemExpLabel->text = Localise("ID_FosterPetItemAllExp", mItems->Exp()); }
void PetFosterWndUILogic::OnClickStartFosterButton() {
  if (Pet()) SendToServerPokemonUpstart(mCurSelectPetuId, mItems->Chosen<TExpendItem>());
}

void PetFosterWndUILogic::OnReceivePokemonStarUpdate(const TSM_POKEMON_STAR_UPDATE& msg) {
  if (msg.pokemon_uid != mCurSelectPetuId || !Pet()) return;
  const int star = int(msg.pokemon_star);
  // The exchange stores the new star and returns the one last shown. Going from 2 to 3 celebrates;
  // 3 to 3 only moves the bar.
  if (std::exchange(mLastPetStarLv, star) != star) Celebrate(star);
  UpdatePetStar();
  // The food just eaten leaves the choice before the list is built again from the current stock.
  mItems->Forget();
  InitFosterItemData();
}
Routine PetFosterWndUILogic::Celebrate(int star) {
  constexpr int kStarUpSound = 108;
  // Star n lights the node at n - 1. A star outside 1 to 5 lights none, and the effect and sound
  // still play.
  if (star >= 1 && star <= int(std::size(mStars))) mStars[star - 1].SetActive(true);
  Replay(mStarUpEffect);
  UISoundPlayer::PlayUISound(kStarUpSound);
  co_await Seconds(0.5f);
  // Waits out the half second, so that unlocked skills follow the star effect. The star is this
  // routine's own copy, which a further update cannot change.
  for (int i = 0; i < mPetSkillItems.Size(); ++i) mPetSkillItems[i].UpdateUnLockSkill(star);
  for (const Node& one : mStars) one.SetActive(false);
}
