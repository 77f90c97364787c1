// Offers what page_buttons.h allows, and leads there.
#include "ships/page/ShipTools.h"

#include "core/doors/dialogs.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warship_task_data.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/ships/player_share.h"
#include "handlers/ships/ship_programme.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/page/page_buttons.h"
#include "ships/workshop/CultivateUILogic.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdWarship.h"
#include "tables/StdZoom.h"
#include "ui/common/feature_locks.h"
#include "ui/sharing/SNSShareUILogic.h"
#include "ui/sharing/share_for_gift.h"

constexpr float kSharePause = 10;   // seconds between two shares

// Asked anew at each click, so a button acts on the ship that is previewed then and not on the one
// last drawn.
Ref<AWarship> ShipTools::Ship() const { return Owner<ShipResearchBaseUILogic>().PreviewShipData(); }

static bool HasFinishedTask(const AWarship& ship) {
  constexpr std::uint32_t kFinished = 1;
  // The first finished task of this ship decides. For a ship whose Elitewarship is 1 the answer is
  // no even then.
  for (const auto& [id, task] : Datas<ShipTasks>().WarShipTaskDatas)
    if (task->WarShipID == ship.StdWarshipID() && task->TaskMessage &&
        std::uint32_t(task->TaskMessage->status) == kFinished)
      return ship.Warship->Elitewarship != 1;
  return false;
}

// The ship needs her table row, which is read unchecked below. IsOffered decides on the seven
// buttons in the table; the others have rules of their own.
void ShipTools::Show(const AWarship& ship, bool isAnothers) {
  using enum ShipCommand;
  const std::pair<ShipCommand, const Click*> buttons[] = {{Compare, &mShipContrastBtn}, {Increase, &mShipInverseBtn},
                                                          {Leap, &mShipZoomBtn},        {TryDrive, &mTryDriveButton},
                                                          {Tasks, &mWarShipTaskButton}, {Share, &mShareButton},
                                                          {BreakUp, &mShipBreakButton}};
  for (const auto& [command, button] : buttons) button->SetActive(IsOffered(command, ship, isAnothers));
  mCultivateButton.SetActive(!isAnothers);
  mWarShipTaskRedPoint.SetActive(HasFinishedTask(ship));
  mSNSShareButton.SetActive(CanShareShip());
  const auto zoom = FindMetaData<StdZoom>(int(ship.StdWarshipID()));
  // At the highest zoom level only the caption changes; whether the button is there was settled by
  // IsOffered above.
  const bool isLargest = zoom && ShipAdvancement::GetZoomLv(ship) >= zoom->LevelMax;
  mShipZoomBtn.SetText(Localise(isLargest ? "ID_ZoomMax_qianghua" : "ID_ShipZoom_Title"));
  const bool isSix = ship.GetStdWarship()->level >= kSixStars;
  // Drawing a ship below six stars forgets the way back, so an old id can't turn up later on an
  // unrelated six-star ship.
  if (!isSix) lastWarShipID = 0;
  // A six-star ship has the button only if the player came to her from her five-star ship. Any
  // other ship has it if a six-star ship is found for her id.
  mGaiJianButton.SetActive(isSix ? lastWarShipID > 0 : bool(GetSixShipIdByFiveShipId(int(ship.StdWarshipID()))));
  mGaiJianButton.SetText(Localise(isSix ? "ID_GaiJian_1" : "ID_GaiJian"));
  // Done last, when it is settled which buttons are active, so that hidden ones leave no gaps.
  mGrid->Reposition();
}

// With a share at 100 seconds and the clock at 104, 6 seconds are left. The start value of -1000
// lets the player share at once, as the result never falls below 0.
float ShipTools::PauseLeft() const { return std::max(0.f, kSharePause - float(gClock.seconds - mSharedAt)); }
void ShipTools::Update() {
  const float left = PauseLeft();
  // The cover shrinks with the pause: 6 seconds left fill 0.6 of it. The number disappears at 0.01
  // seconds, before it would read 0.0.
  mShareBg->fillAmount = left / kSharePause;
  mShareCDValue->text = left > 0.01f ? FormatTexts("{0:0.0}", {left}) : "";
}

void ShipTools::OnClickViewWarship() { Owner<ShipResearchMainUILogic>().SetAlone(true); }
void ShipTools::OnClickCultivateButton() { CultivateUILogic::Open(Ship()); }
void ShipTools::OnClickShipContrastButton() { OpenByName("ShipContrastUILogic", Ship()); }
void ShipTools::OnClickShipInverseButton() { OpenByName("WarshipIncreaseUILogic", Ship()->StdWarshipID()); }
void ShipTools::OnClickShipZoomButton() { OpenByName("ShipZoomUILogic", Ship()); }
void ShipTools::OnClickTryDrive() { OpenByName("TryDriveUILogic", int(Ship()->StdWarshipID())); }
void ShipTools::OnClickWarShipTaskBtn() { OpenShipProgramme(Ship()->StdWarshipID()); }
void ShipTools::OnClickShipBreak() { Owner<ShipResearchMainUILogic>().AskToBreak(); }

// To the ship of six stars that she can become, and back.
void ShipTools::OnClickGaiJian() {
  const Ref<AWarship> ship = Ship();
  const bool isSix = ship->GetStdWarship()->level >= kSixStars;
  // A six-star ship leads back to the remembered id, any other ship on to her six-star form. If no
  // target is found, nothing changes, the remembered id included.
  const Ref<AWarship> target = isSix ? GetAwarShip(lastWarShipID) : GetSixShip(ship);
  if (!target) return;
  const int last = isSix ? 0 : int(ship->StdWarshipID());
  // Set before the page changes ships, because Show reads it to decide on the button. Going from
  // ship 501 stores 501; coming back stores 0.
  lastWarShipID = last;
  Owner<ShipResearchBaseUILogic>().ShowShip(target);
}

bool CanShareShip() { return SocialNetwork::CanShare() || SNSShareUILogic::GetShareSDKOpen(); }
void ShareShip() {
  // Sharing for a gift goes first; the picture of the screen is used only where that isn't
  // available.
  if (SocialNetwork::CanShare()) return ShareForGift(SocialNetwork::WarshipInfo);
  SNSShareUILogic::CaptureScreenAndShowShare(SNSShareUILogic::WARSHIPSTRENTHEN);
}
void ShipTools::OnClickShareButton() {
  // During the pause a click does nothing; the countdown on the button tells why.
  if (PauseLeft() > 0) return;
  // The id is taken before the dialog opens, so the ship that was on show at the click is shared,
  // whatever the page shows at the answer.
  const std::uint32_t id = Ship()->StdWarshipID();
  ShowDialog(DialogData(Localise("ID_Fenxiang_queren"), Localise("ID_OK"),
                        {this,
                         [this, id] {
                           SendToServerOneKeyShare(PROTO_PLAYERSHARE::E_ShareType_Warship, id);
                           // The pause starts when the player confirms, so cancelling costs no
                           // waiting.
                           mSharedAt = gClock.seconds;
                         }},
                        Localise("ID_Cancel")));
}
