// Passes levels, stars and properties on.
#include "crew/pets/growing/PetInheritWndUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "crew/pets/growing/PetSelectInheritUILogic.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_POKEMON.h"
using namespace PROTO_POKEMON;

// Hands one pet's growth to another, with the receiver in one cell and the giver in the other. The
// receiver comes with OnOpen and the giver through SetNextSelectPetuId. The start button asks for
// confirmation, Send passes both uids to the server, and the server's message starts Transfer,
// which plays the change. Both cells are drawn from the two uids, where 0 means that nobody is
// chosen.
const TemplateOf<PetInheritWndUILogic> kTemplate{"PetFrameSub/PetInheritWnd"};

static Ref<TPokemonData> Pet(std::uint32_t uid) { return ValueAt(Datas<Pets>().PokemonDataDic, uid); }

void PetInheritWndUILogic::PetInheritInfo::UpdateInfo(std::uint32_t uid) {
  const auto pet = Pet(uid);
  // One of the two is shown and the other hidden; a uid without a pet gives the empty place.
  mPetInfo.SetActive(bool(pet));
  mPetIsNull.SetActive(!pet);
  if (pet) mPetInfo->Show(*pet);
}

void PetInheritWndUILogic::OnOpen(const Any& param) {
  // A new receiver drops the giver, who was chosen for the one before. Opening without an id keeps
  // both.
  if (const int* uid = param.TryGet<int>()) {
    mCurSelectPetuId = std::uint32_t(*uid);
    mNextSelectPetuId = 0;
  }
}
void PetInheritWndUILogic::HideUI() {
  // Transfer goes on writing to the widgets frame by frame, so it is stopped before the screen is
  // hidden. The next ReloadDatas clears what it left half done.
  if (mTransfer) {
    mTransfer->Stop();
    mTransfer.reset();
  }
  Screen::HideUI();
}
void PetInheritWndUILogic::ReloadDatas() {
  InitAni();
  mCurSelectPet->UpdateInfo(mCurSelectPetuId);
  // Goes through the setter, so that the giver's cell and the start button follow from the one
  // uid.
  SetNextSelectPetuId(mNextSelectPetuId);
}
void PetInheritWndUILogic::SetNextSelectPetuId(std::uint32_t uid) {
  mNextSelectPetuId = uid;
  mNextSelectPet->UpdateInfo(uid);
  mStartInheritButton->isEnabled = uid != 0;
  // A new giver wipes the finished look of an earlier transfer; taking the giver away leaves it
  // alone.
  if (uid) InitAni();
}
void PetInheritWndUILogic::InitAni() {
  mCurPetDesc->text = Localise("ID_PetInheritCurPetDesc");
  mStartInheritButton.SetText(Localise("ID_StartInheritButton"));
  mInheritAni->fillAmount = 0;
  mFull.SetActive(false);
  mEffect.SetActive(false);
  // Transfer fades the giver's side out, so one that was stopped halfway would otherwise leave it
  // faint.
  SetAlphaOf(*mNextPet, 1);
}

void PetInheritWndUILogic::OnClickNextPet() {
  if (!Pet(mCurSelectPetuId)) return;
  // Tested before opening, so the player gets a reason instead of an empty list to choose from.
  if (PetSelectInheritUILogic::GiversFor(mCurSelectPetuId).empty())
    return ShowToast(Localise("ID_PetInheritNotFindPets"), Refusal);
  Open<PetSelectInheritUILogic>(mCurSelectPetuId);
}
void PetInheritWndUILogic::OnClickStartInheritButton() {
  const auto receiver = Pet(mCurSelectPetuId), giver = Pet(mNextSelectPetuId);
  if (!receiver || !giver) return;
  // Being behind in either star or level is enough for the other question: a giver with star 4 and
  // level 10 counts as worse than a receiver with star 3 and level 20.
  const bool isWorse = giver->pokemon_starlv < receiver->pokemon_starlv || giver->pokemon_lv < receiver->pokemon_lv;
  ShowDialog(DialogData(Localise(isWorse ? "ID_PetInheritWndDesc1" : "ID_PetInheritWndDesc"), Localise("ID_OK"),
                        {this, &PetInheritWndUILogic::Send}, Localise("ID_Cancel")));
}
// The giver goes first and the receiver second. Called only once the dialog is confirmed.
void PetInheritWndUILogic::Send() { SendToServerPokemonInherit(mNextSelectPetuId, mCurSelectPetuId); }

void PetInheritWndUILogic::OnReceivePokemonInherit(const TSM_POKEMON_INHERIT& msg) {
  // A message without data, or one about another receiver, changes nothing here.
  if (!msg.to_pokemon_data || msg.to_pokemon_data->pokemon_uid != mCurSelectPetuId) return;
  mNextSelectPetuId = 0;   // it has given, even if the captain turns away before all has flowed over
  mStartInheritButton->isEnabled = false;
  mStartInheritButton.SetText(Localise("ID_StartInheritFinish"));
  // Held in a member so that HideUI can stop it.
  mTransfer = Transfer();
}
// The receiver keeps its old figures until all has flowed over.
Routine PetInheritWndUILogic::Transfer() {
  constexpr float kFlows = 0.67f, kFades = 0.4f;
  constexpr int kDone = 109;
  const double begun = gClock.seconds;
  // Progress comes from the clock and not from a count of frames, so the flow takes as long at any
  // frame rate: 0.335 of 0.67 seconds fills half.
  while (gClock.seconds - begun < kFlows) {
    mInheritAni->fillAmount = float(gClock.seconds - begun) / kFlows;
    co_await NextFrame();
  }
  // The loop ends before it writes a full 1, so the last bit is filled here.
  mInheritAni->fillAmount = 1;
  mFull.SetActive(true);
  TweenAlpha::Begin(*mNextPet, kFades, 0);
  co_await Seconds(kFades);
  // The giver's cell is emptied while it is faded out, then made visible again to show the empty
  // place.
  mNextSelectPet->UpdateInfo(0);
  SetAlphaOf(*mNextPet, 1);
  mInheritAni->fillAmount = 0;
  mFull.SetActive(false);
  mEffect.SetActive(true);
  mCurSelectPet->UpdateInfo(mCurSelectPetuId);
  mCurPetDesc->text = Localise("ID_PetInheritCurPetDesc1");
  UISoundPlayer::PlayUISound(kDone);
}
