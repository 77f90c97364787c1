// Chooses among officers.
#include "laboratory/officers/SupportOfficerUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/crew/officer_sheet.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "laboratory/officers/SupportOfficerAddIntimacyUILogic.h"
#include "laboratory/officers/SupportOfficerChangeNameUILogic.h"
#include "laboratory/officers/SupportOfficerSkinUILogic.h"
#include "laboratory/officers/SupportOfficerStoryUILogic.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdSupportOfficer.h"
using namespace PROTO_SUPPORT_OFFICER;

// Shows the officers that fit a type of ship and the chosen one in detail. FleshUI sets the type
// and the first choice, and a touch on a cell changes the choice; both go through
// ChooseSupportOfficer, which reloads the list and ends in ShowChosen. Server messages and changes
// of stock reload in the same way, without changing who is chosen.
const TemplateOf<SupportOfficerUILogic> kTemplate{"SupportOfficer/SupportOfficerFrame"};

// Empty both for no officer and for one the player doesn't have, so callers can test a single
// value.
static Ref<TSupportOfficerData> Own(const Row<StdSupportOfficer>& officer) {
  return officer ? Datas<SupportOfficers>().GetSupportOfficerData(officer->ID) : nullptr;
}

void SupportOfficerUILogic::PrefabSupportOfficer::Update(const Row<StdSupportOfficer>& officer, bool isChosen) {
  constexpr Colour4 kSilhouette{0, 0, 0, 1};
  const auto own = Own(officer);
  mOfficer = officer;
  mIcon->path = PathManager::GetSupportOfficerPath(Datas<SupportOfficers>().GetSupportOfficerHead(officer));
  mIcon->color = own ? Colour4() : kSilhouette;
  // The ship's mark needs an owned officer who is posted; a WarshipType of 0 means he has no post.
  mShip.SetActive(own && own->WarshipType);
  if (own) mShip->spriteName = GameUtil::GetUIShipType(int(own->WarshipType), "Y");
  mRedPoint.SetActive(Datas<SupportOfficers>().SupportOfficerCanCompose(officer));
  mSelect.SetActive(isChosen);
}

void SupportOfficerUILogic::FleshUI(int shipType, const Row<StdSupportOfficer>& officer) {
  // Set before anything is shown, because ReloadDatas builds the list from it.
  mShipType = shipType;
  const auto officers = OfficersFor(shipType);
  // A given officer wins. Without one the first of the list is taken, and an empty list leaves the
  // choice empty.
  const Row<StdSupportOfficer> chosen = officer || officers.empty() ? officer : officers[0];
  // For an officer who isn't in the list, this index equals the list's size.
  mOfficers.Choose(int(std::ranges::find(officers, chosen) - officers.begin()));
  ShowUI();
  ChooseSupportOfficer(chosen);
}
void SupportOfficerUILogic::ReloadDatas() {
  const auto officers = OfficersFor(mShipType);
  mOfficers.Fill(officers.size(),
                 [&](PrefabSupportOfficer& cell, int i) { cell.Update(officers[i], officers[i] == mOfficer); });
  ShowChosen();
}
void SupportOfficerUILogic::ChooseSupportOfficer(const Row<StdSupportOfficer>& officer) {
  // Compared before mOfficer is overwritten. Choosing the same officer again still reloads, but he
  // doesn't speak twice.
  const bool isAnother = officer != mOfficer;
  mOfficer = officer;
  ReloadDatas();
  if (isAnother && Own(officer)) OnClickVoice();
}

// Handles three cases: nobody chosen, chosen but not owned, and owned. The first leaves after
// hiding the info page, the second after filling it, and just the third reaches the stars and the
// intimacy.
void SupportOfficerUILogic::ShowChosen() {
  using namespace FunctionPreviewHelper;
  const auto own = Own(mOfficer);
  mPortrait->Show(mOfficer);
  mOwned.SetActive(bool(own));
  mNotOwned.SetActive(mOfficer && !own);
  mName->text = mOfficer ? NameOfOfficer(mOfficer) : "";
  const int level = mOfficer ? Datas<SupportOfficers>().GetSupportOfficerLevel(mOfficer) : 0;
  mLevel->text = mOfficer ? Format("{0}{1}", Localise("ID_Level"), level) : "";
  mChangeName.SetActive(own && GetIsFunctionVisible(SupportOfficer_ChangeName));
  mSkin.SetActive(mOfficer && GetIsFunctionVisible(SupportOfficer_Skin));
  mStory.SetActive(mOfficer && GetIsFunctionVisible(SupportOfficer_Story));
  mVoice.SetActive(bool(mOfficer));
  mAddIntimacy.SetActive(bool(own));
  // Comes after the buttons are switched on or off, so that the layout takes the hidden ones into
  // account.
  mButtons->Reposition();
  if (!mOfficer) return mInfo->HideUI();
  mInfo->FleshData(mOfficer, mShipType);
  if (!own) return;
  mStars.Fill(kStarPlaces, [&](OfficerStar& star, int) { star.Show(int(own->SuOfficerStar)); });
  const OfficerIntimacy intimacy = IntimacyOf(mOfficer);
  // Points beyond the last step aren't shown: 1200 points with a highest step of 1000 read
  // 1000/1000.
  mIntimacy->text = Format("{0}/{1}", std::min(intimacy.points, intimacy.Highest()), intimacy.Highest());
}

// Needs a chosen officer: the button is hidden without one, and ChooseSupportOfficer calls this
// just for an owned one. Empty sound columns are dropped first, so the draw can't land on silence.
void SupportOfficerUILogic::OnClickVoice() {
  const auto voices =
      Where(GetPropertyList<std::string>(mOfficer, "Sound"), [](auto& voice) { return !voice.empty(); });
  if (!voices.empty()) UISoundPlayer::PlayUISound(voices[std::size_t(RandomRange(0, int(voices.size())))]);
}
void SupportOfficerUILogic::OnClickAddIntimacy() { Open<SupportOfficerAddIntimacyUILogic>(mOfficer); }
void SupportOfficerUILogic::OnClickSkin() { SupportOfficerSkinUILogic::OpenUI(mOfficer); }
void SupportOfficerUILogic::OnClickStory() { Open<SupportOfficerStoryUILogic>(mOfficer); }
void SupportOfficerUILogic::OnClickChangeName() { Open<SupportOfficerChangeNameUILogic>(mOfficer); }

void SupportOfficerUILogic::Receive_CHANGE(const TSM_SUPPORT_OFFICER_CHANGE& msg) {
  // The toast speaks of the chosen officer only, and a WarshipType of 0 means that he has left his
  // ship.
  if (mOfficer && int(msg.SuOfficerStdId) == mOfficer->ID)
    ShowToast(msg.WarshipType
                  ? Localise("ID_SupportOfficer_OnShip", GameUtil::GetShipTypeNameLong(int(msg.WarshipType)))
                  : Localise("ID_SupportOfficer_TakeOff"));
  ReloadDatas();   // of whoever it is: his mark in the list has moved
}
