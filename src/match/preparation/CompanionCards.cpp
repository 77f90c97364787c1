// What the rules don't know has a card without a picture.
#include "match/preparation/CompanionCards.h"

#include "core/device/path_manager.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pet_sheet.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"

// The name needs only the first row, the picture also the second, found through membericonid. So a
// commander can have a name and no picture. Grade stays empty at stage 0, and ShowCard then hides
// its sprite.
Companion CommanderCard(std::uint32_t id, int kind, int stage, int level) {
  const auto row = FindMetaData<StdMemberProp>(kind);
  const auto looks = row ? FindMetaData<StdMember>(row->membericonid) : Row<StdMember>();
  return {.id = id,
          .name = row ? ToText(row->member_name) : "",
          .picture = looks ? PathManager::GetIconHeadPath(looks->Smallicon) : "",
          .frame = PlayerShipHelper::SetShipAndWeaponStage(stage, level, 0),
          .grade = stage > 0 ? GameUtil::GetWeaponRankSprite(stage, level) : "",
          .level = level};
}
// std_id serves both as identity and as the key of the row, so the mark goes by the sort of
// commander.
Companion CompanionFrom(const PROTO_MEMBER::TMemberProp& he) {
  return CommanderCard(he.std_id, int(he.std_id), int(he.stage), int(he.level));
}
// Uses the pet's uid, so two pets of the same sort remain separate choices.
Companion CompanionFrom(const PROTO_POKEMON::TPokemonData& pet) {
  return {.id = pet.pokemon_uid,
          .name = PetNameOf(pet),
          .picture = PathManager::GetPokemonPath(GetPokemonHeadIcon(pet)),
          .frame = pet.pokemon_israre ? "S_orange" : "S_white",
          .grade = GameUtil::GetLevelStarSprint(int(pet.pokemon_starlv), false),
          .level = int(pet.pokemon_lv)};
}

// Both members must be set before Fill, which draws through ShowCard, and that reads them.
void CompanionCards::Show(const List<Companion>& all, std::uint32_t chosen) {
  mAll = all;
  mChosen = chosen;
  mCards.Fill(mAll.size());
}
// Writes every part, empty ones too, so that nothing of a former companion stays on a cell that is
// filled again.
void CompanionCards::ShowCard(Card& card, int index) {
  const Companion& one = mAll[index];
  card.mId = one.id;
  card.mFrame->spriteName = one.frame;
  card.mGrade.SetActive(!one.grade.empty());
  card.mGrade->spriteName = one.grade;
  card.mRank.SetActive(!one.rank.empty());
  card.mRank->spriteName = one.rank;
  card.mPicture->path = one.picture;
  card.mName->text = one.name;
  card.mLevel->text = one.level ? Localise("ID_UtilityLV_1", one.level) : "";
  card.mMark.SetActive(one.id == mChosen);
}
// Refills all cards because the mark has to leave the old one as well. Nobody is told; the owner
// asks Chosen.
void CompanionCards::Choose(std::uint32_t id) {
  mChosen = id;
  mCards.Fill(mAll.size());
}
