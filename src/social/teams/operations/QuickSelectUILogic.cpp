// All three are sent together; the server decides what a missing one means.
#include "social/teams/operations/QuickSelectUILogic.h"

#include "core/doors/dialogs.h"
#include "data/global/carnival/week_pve.h"
#include "data/global/crew/members.h"
#include "data/global/pets/pets.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"

// Lets the player pick a ship, a commander and a pet under three tags and sends the picks
// together. The ship part, with mPveId and the limit row, comes from the base class; this class
// adds the two companion lists and the week's record of who has already fought. OnOpen fills the
// lists, OnTag only switches between tabs that are already filled, and OnClickSureOk reads the
// choice from all three.
static const TemplateOf<QuickSelectUILogic> kTemplate{"QuickSelect/QuickSelectFrame"};

void QuickSelectUILogic::OnOpen(const Any& param) {
  static constexpr const char* kTags[] = {"ID_QuickSelect_Ship", "ID_QuickSelect_Commander", "ID_QuickSelect_Pet"};
  // The base takes mPveId from the parameter, and ShowCompanions looks up the used companions by
  // it, so this call comes first.
  SocialPveTeamSelectShipFrame::OnOpen(param);
  mTags.SetCurTagIndex(0);
  mTags.Fill(std::size(kTags), [](LabelledTag& tag, int i) { tag.mLabel->text = Localise(kTags[i]); });
  OnTag(0);
  ShowCompanions();
}
// The index means the same in kTags, kTitles and mTabs: 0 ship, 1 commander, 2 pet. A new tag
// needs its place in all three.
void QuickSelectUILogic::OnTag(int index) {
  static constexpr const char* kTitles[] = {"ID_Room_ShipSelectTitle", "ID_QuickSelect_CommanderTitle",
                                            "ID_QuickSelect_PetTitle"};
  mTitle->text = Localise(kTitles[index]);
  for (int i = 0; i < int(std::size(mTabs)); ++i) mTabs[i].SetActive(i == index);
}
void QuickSelectUILogic::ShowCompanions() {
  const auto& week = Datas<WeekPve>();
  const auto usedCommanders = week.GetWeekPveInfoUsedCommanders(mPveId),
             usedPets = week.GetWeekPveInfoUsedPokemons(mPveId);
  List<Companion> commanders, pets;
  // Commanders are ruled out by std_id, pets further down by pokemon_uid; the two lists of used
  // ones hold different kinds of id.
  for (const auto& he : Datas<Members>().GetCommanderList())
    if (!usedCommanders.Contains(he->std_id)) commanders.push_back(CompanionFrom(*he));
  List<Ref<PROTO_POKEMON::TPokemonData>> owned;
  for (const auto& [id, pet] : Datas<Pets>().PokemonDataDic) owned.push_back(pet);
  // Stars count before level, highest first: a pet with 3 stars at level 10 stands before one with
  // 2 stars at level 50.
  Sort(owned, [](auto& one, auto& other) {
    return std::pair(one->pokemon_starlv, one->pokemon_lv) > std::pair(other->pokemon_starlv, other->pokemon_lv);
  });
  for (const auto& pet : owned)
    if (!usedPets.Contains(pet->pokemon_uid)) pets.push_back(CompanionFrom(*pet));
  mCommanders->Show(commanders, 0);
  mPets->Show(pets, 0);
  mNobody[0].SetActive(commanders.empty());
  mNobody[1].SetActive(pets.empty());
}

// True means that the ship can't be chosen. Without a limit row no ship is ruled out, and the
// week's record isn't asked either.
bool QuickSelectUILogic::IsLimitShip(const AWarship& ship) const {
  if (!mStdGlobalPVEShipLimit) return false;
  return !Datas<WeekPve>().WeekPveCanUseShip(mPveId, ship.StdWarshipID()) ||
         SocialPveTeamSelectShipFrame::IsLimitShip(ship);
}

void QuickSelectUILogic::OnClickSureOk() {
  const std::uint32_t ship = mDefaultShip ? mDefaultShip->StdWarshipID() : 0, commander = mCommanders->Chosen(),
                      pet = mPets->Chosen();
  // The three ids are copied at the click, so what is sent after the question is what was chosen
  // when it was asked. A missing one goes out as 0.
  const auto send = [this, ship, commander, pet] {
    SendToServerSocialTeamChangeWarship(ship, 0);
    SendToServerTEAM_CHANGE_COMMANDER(commander);
    SendToServerTEAM_CHANGE_POKEMONUID(pet);
    Close();
  };
  if (ship && commander && pet) return send();
  ShowDialog(DialogData(Localise("ID_QuickSelect_OKDesc"), Localise("ID_OK"), send, Localise("ID_Cancel")));
}
