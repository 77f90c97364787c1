// Whoever is asked in a turn marks a ship and confirms it. The server checks once more, and tells everybody.
#include "match/esports/BanPickSelectUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "handlers/matches/esports.h"
#include "match/esports/MatchBattleRoomUILogic.h"
#include "match/esports/loans.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESportsWarship.h"
#include "tables/StdWarship.h"
#include "ui/lists/reading.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Draws the middle of the room from the match status and turns clicks into requests to the server.
// Show() chooses between seats and ships. For ships it loads the rows of the chosen type, keeps or
// renews the mark, and sets up the button from the latest turn. A click on a ship just moves
// mCurSelectedWarshipId; ClickBanPick() then checks that mark and sends it as a ban or, through
// Pick(), as a choice for a seat. The code here writes neither the room nor the turns itself, so
// results appear when Show() runs again on new data.
static EsportsBanPick& Turns() { return Datas<EsportsBanPick>(); }
static std::string SelfId() { return Datas<Player>().RoleId(); }
// Two lookups: the lent ship's row leads by WarshipStdid to the ship's own row, which has the
// type. If either is missing the answer is 0.
static int TypeOf(std::uint32_t ship) {   // 0: there is no such ship
  const auto row = LentShipRow(ship);
  const auto kind = row ? FindMetaData<StdWarship>(row->WarshipStdid) : Row<StdWarship>();
  return kind ? kind->type : 0;
}
// Reaching the limit already counts as full: with a limit of 2 and 2 picked, a third is refused.
static bool IsTypeFull(int type) { return GetEsportsSelectdShipNum(type) >= GetEsportsShipLimit(type); }
// A pick by either team takes the ship from both.
static bool IsPicked(std::uint32_t ship) {
  return IsEsportsWarhipPicked(ESportsCamp_Blue, ship) || IsEsportsWarhipPicked(ESportsCamp_Red, ship);
}

// A player who looks on during the bans, and anybody in a later status, gets neither part.
void BanPickSelectUILogic::Show() {
  const int status = MatchStatus();
  const bool isIdle = status <= ESportsStatus_Idle, isChoosing = status == ESportStatus_BP && !LooksOn();
  mSeats.SetActive(isIdle);
  mShips.SetActive(isChoosing);
  if (isIdle) {
    // The mark is dropped while the room is idle, so that the next choosing doesn't start with a
    // ship from an earlier one.
    mCurSelectedWarshipId = 0;
    ShowSeats();
  }
  if (isChoosing) ShowShips();
}

static bool IsGone(std::uint32_t ship) { return IsEsportsShipBaned(ship) || IsPicked(ship); }

// Before the match

void BanPickSelectUILogic::ShowSeats() {
  // Without a member of his own the player counts as having no camp, and the tests for self below
  // hide the buttons for joining and leaving.
  const auto self = MatchSelf();
  const int camp = self ? int(self->CampID) : int(ESportsCamp_NULL);
  const bool isFighter = camp == ESportsCamp_Red || camp == ESportsCamp_Blue;
  mTeamButtons.SetActive(self && (camp == ESportsCamp_NULL || camp == ESportsCamp_Spare));
  // Whoever can't join a team can leave his place, except a fighter who has said that he is ready:
  // he must take that back first. A referee or a watcher isn't held by it.
  mButtonLeave.SetActive(!mTeamButtons.IsActive() && self && !(isFighter && self->IsReady));
  mButtonStart.SetActive(IsEsporsMemeberHasAuthority(SelfId(), StartGame));
  ShowReady(self && self->IsReady, isFighter);
}
static bool AreAllReady() {   // both teams are there, and wait for the start
  for (const int camp : {ESportsCamp_Red, ESportsCamp_Blue}) {
    const auto members = Datas<EsportsRooms>().GetEsportsRoomMembers(camp);
    // An empty team has to be tested apart, since all_of() is true for an empty list and the start
    // would look possible with nobody there.
    if (members.empty() || !std::ranges::all_of(members, [](auto& member) { return member->IsReady; })) return false;
  }
  return true;
}
void BanPickSelectUILogic::ShowReady(bool isReady, bool isFighter) {   // only what comes next is golden
  mButtonReady.SetActive(isFighter);
  mButtonReady.SetText(Localise(isReady ? "ID_StdESportsLanguage_023" : "ID_StdESportsLanguage_022"));
  mButtonReady->normalSprite = isReady ? "sshi_btn06" : "sshi_btn05";
  // The teams change just the look of this button. OnClickStart() sends the request whether they
  // are ready or not.
  mButtonStart->normalSprite = AreAllReady() ? "sshi_btn05" : "sshi_btn06";
}
// Leaving a team comes through here too, with ESportsCamp_Spare as the camp.
void BanPickSelectUILogic::TakeSeat(int camp) { SendServerEsprotRoomPos(camp, GetEsportsMemeberEmptyPos(camp)); }
void BanPickSelectUILogic::OnClickReady() {
  // What is sent is the reverse of what the room says now, so one button both declares him ready
  // and takes it back.
  if (const auto self = MatchSelf()) SendServerEsportReady(!self->IsReady);
}
void BanPickSelectUILogic::OnClickStart() { SendServerEsportsStart(); }

// Ships

void BanPickSelectUILogic::ShowShips() {
  mWarshipDatas = GetEsportsWarshipByShipType(mCurSelectedWarship);
  // The key is banned or not, then the type: a free ship of type 3 gives (0, 3) and comes before a
  // banned one of type 1 with (1, 1). Picked ships aren't part of the key and stay among the free
  // ones.
  if (MatchRoom()->ES_Base->ES_Mode == ESportsMode_Season)   // there the free ones come first
    Sort(mWarshipDatas, [](auto& one, auto& other) {
      const auto place = [](auto& ship) {
        return std::pair(IsEsportsShipBaned(std::uint32_t(ship->id)), TypeOf(std::uint32_t(ship->id)));
      };
      return place(one) < place(other);
    });
  // Worked out before MarkFirst() changes the mark, because ListShips() has to know whether the
  // earlier mark still stands or was just replaced.
  const bool isMarked = mCurSelectedWarshipId && !IsGone(mCurSelectedWarshipId);
  if (!isMarked) MarkFirst();
  ShowTypes();
  ListShips(isMarked);
  UpdateBanPickButtonState();
}
void BanPickSelectUILogic::ListShips(bool isMarkedByHim) {   // else the mark must be seen before it is confirmed
  const auto idOf = [](auto& ship) { return std::uint32_t(ship->id); };
  // With nothing marked the search runs to the end, and the index equals the number of ships,
  // which no cell has.
  const auto marked = std::ranges::find(mWarshipDatas, mCurSelectedWarshipId, idOf);
  mPickShipItems.Choose(int(marked - mWarshipDatas.begin()), isMarkedByHim);
  mPickShipItems.Fill(mWarshipDatas.size());
}
void BanPickSelectUILogic::MarkFirst() {   // of those that can still be had
  mCurSelectedWarshipId = 0;
  // SelectedWarship() may refuse a ship whose type is full; the mark then stays 0 and the loop
  // tries the next. If the first is banned and the second is of a full type, the third is marked.
  // If none will do, the mark remains 0. The false keeps this silent and leaves the drawing to
  // ShowShips().
  for (const auto& ship : mWarshipDatas)
    if (!mCurSelectedWarshipId && !IsGone(std::uint32_t(ship->id))) SelectedWarship(std::uint32_t(ship->id), false);
}
void BanPickSelectUILogic::ShowTypes() {
  static constexpr const char* kTypes[] = {"sshi_jian02", "sshi_jian07", "sshi_jian04",
                                           "sshi_jian03", "sshi_jian06", "sshi_jian05"};   // by EWarShipType
  const int camp = GetEsportsMemeberCamp(SelfId());
  const bool isFighter = camp == ESportsCamp_Red || camp == ESportsCamp_Blue;
  mPickShipTypes.Fill(std::size(kTypes), [&](BanPickShipType& tab, int type) {
    const bool isChosen = type == mCurSelectedWarship;
    // The picture of a tab that isn't chosen has the same name with an "a" behind it, as in
    // "sshi_jian07a".
    tab.mType->spriteName = isChosen ? kTypes[type] : std::string(kTypes[type]) + "a";
    tab.mSelected.SetActive(isChosen);
    // A fighter reads how many of the type are picked and how many may be, such as 2/3. Tab 0
    // stands for all types and has no limit to show.
    tab.mShipLimit->text =
        isFighter && type ? Format("{0}/{1}", GetEsportsSelectdShipNum(type), GetEsportsShipLimit(type)) : "";
    tab.mShipLimit->color = isChosen ? Colour4{0.03f, 0.07f, 0.11f, 1} : Colour4{0.8f, 0.8f, 0.8f, 1};
  });
}
void BanPickSelectUILogic::ShowShip(MatchPickShipItem& cell, int index) {
  const auto& row = *mWarshipDatas[index];
  cell.mShip = std::uint32_t(row.id);
  if (const auto ship = LentShip(cell.mShip)) cell.mMacthShipItem->Show(*ship);
  cell.mSelected.SetActive(cell.mShip == mCurSelectedWarshipId);
  cell.mShipStateBan.SetActive(IsEsportsShipBaned(cell.mShip));
  cell.mShipStateSelected.SetActive(IsPicked(cell.mShip));
  // Whatever isn't picked by red gets the blue sign here. That does no harm for a ship nobody
  // picked, as the line above has hidden the sign.
  cell.mShipStateSelected->spriteName = IsEsportsWarhipPicked(ESportsCamp_Red, cell.mShip) ? "sshi_hongx" : "sshi_lanx";
}
void BanPickSelectUILogic::SelectedWarshipType(int type) {
  // A second click on the same tab keeps the mark and the place in the list.
  if (type == mCurSelectedWarship) return;
  mCurSelectedWarship = type;
  // The old mark may be missing from the new list. With 0, ShowShips() looks for a fresh one.
  mCurSelectedWarshipId = 0;
  ReadFromStart(*mRoot);
  ShowShips();
}
// The limit of a type counts only while the player is asked to pick, so a ship of a full type can
// still be marked for a ban. A refused ship leaves the earlier mark as it was. Banned and picked
// ships aren't refused here but in ClickBanPick().
void BanPickSelectUILogic::SelectedWarship(std::uint32_t ship, bool isTouch) {
  const auto turn = Turns().GetLastEsportBPInfo();
  const bool isPicking = turn && turn->BP_Type == EBPType_Pick && Turns().IsEsportsMemberBping(turn->BP_Turn, SelfId());
  if (isPicking && IsTypeFull(TypeOf(ship))) {
    if (isTouch) ShowToast(Localise("ID_Esports_ShipLimitNum"));
    return;
  }
  mCurSelectedWarshipId = ship;
  if (isTouch) ListShips(true);
}

// Whose turn it is

static Ref<stCampBP> OwnPart(const TSCM_ESPORTS_BP_TURN& turn) {   // what the turn asks of the player
  // Position 0 in a part means the whole camp: red with 0 fits each red fighter, red with 3 just
  // the one in seat 3. The first part that fits wins; null means the turn asks nothing of him by
  // camp.
  const auto self = MatchSelf();
  for (const auto& part : turn.CampBP)
    if (self && int(part->operaterCampID) == self->CampID &&
        (part->operaterCampPos == 0 || part->operaterCampPos == self->CampPos))
      return part;
  return nullptr;
}
// Camp 0 together with position 0 addresses everybody. OwnPart() compares with the player's own
// camp, so this needs a test of its own.
static bool IsForEveryone(const TSCM_ESPORTS_BP_TURN& turn) {
  return std::ranges::any_of(turn.CampBP,
                             [](auto& part) { return part->operaterCampID == 0 && part->operaterCampPos == 0; });
}

void BanPickSelectUILogic::UpdateBanPickButtonState() {
  const auto turn = Turns().GetLastEsportBPInfo();
  const bool acts = turn && Turns().IsEsportsMemberBping(turn->BP_Turn, SelfId());
  // Cleared first, since only a pick writes a text here and an older one would otherwise stay
  // through a ban.
  mPickDescLabel->text = "";
  mBanPickBtn.SetActive(acts);
  if (!acts) return;
  if (turn->BP_Type == EBPType_Pick) return ShowPick(*turn);
  const auto ban = Turns().GetEsportBanInfo(turn->BP_Turn);
  // Once the ban of this turn names a ship, the button goes, even though the turn is still his.
  mBanPickBtn.SetActive(!ban || !ban->Ban_WarshipStdid);
  mBanPickBtn.SetText(Localise("ID_StdESportsLanguage_026"));
}
// Needs the player to be a member of the room. UpdateBanPickButtonState() comes here only after
// the turn was found to ask him.
void BanPickSelectUILogic::ShowPick(const Turn& turn) {
  const auto self = MatchSelf();
  const auto own = OwnPart(turn);
  const bool isForOne = Turns().GetEsportsMemberBpMemberCount(turn.BP_Turn, SelfId()) == 1;
  // Both must hold: he has a ship and his part of the turn is done. Until then the button stays.
  const bool isOver = self->ESWarshipStdid && Turns().IsEsportMemeberPickShipOver(turn.BP_Turn, SelfId());
  mBanPickBtn.SetActive(!isOver);
  if (isOver) return;
  mBanPickBtn.SetText(Localise(isForOne ? "ID_StdESportsLanguage_010" : "ID_StdESportsLanguage_027"));
  // A turn that asks one member, or one with no part for his camp, speaks of 1 ship; otherwise the
  // part's own number is told, such as 2 for a pair.
  const std::uint32_t count = isForOne || !own ? 1 : own->operaterNeedCount;
  mPickDescLabel->text = Localise("ID_ESBPmiaoshu", ToText(self->Role->RoleName), count);
}

void BanPickSelectUILogic::ClickBanPick() {
  const auto turn = Turns().GetLastEsportBPInfo();
  const std::uint32_t ship = mCurSelectedWarshipId;
  if (!turn) return;
  const bool isBan = turn->BP_Type == EBPType_Ban;   // it needs a ship: those in view may all be gone
  if (ship && IsEsportsShipBaned(ship)) return ShowErrorMsg(PROTO_ERROR::eError_ESports_BP_WarshipAlreadyBan);
  // In a ban, no mark at all gets the same message as a picked ship. In a pick, 0 passes this line
  // and the next two and goes on to Pick().
  if (ship ? IsPicked(ship) : isBan) return ShowErrorMsg(PROTO_ERROR::eError_ESports_BP_WarshipAlreadyPick);
  if (isBan) return SendServerEsportBanShip(turn->BP_Turn, ship);
  // The limit binds picks alone, which is why a ban has already been sent by now.
  if (ship && IsTypeFull(TypeOf(ship))) return ShowToast(Localise("ID_Esports_ShipLimitNum"));
  Pick(*turn);
}
void BanPickSelectUILogic::Pick(const Turn& turn) {
  const auto self = MatchSelf();
  const auto own = OwnPart(turn);
  // Nothing is sent for somebody whom the turn addresses neither by camp nor together with
  // everybody.
  if (!self || (!own && !IsForEveryone(turn))) return;
  const auto pickFor = [&](int camp, std::uint32_t pos) {
    SendServerEsprotSelectShip(turn.BP_Turn, camp, pos, mCurSelectedWarshipId);
  };
  // Must come before the part is read: in a turn for everyone there may be no own part, and own is
  // then null.
  if (IsForEveryone(turn)) return pickFor(self->CampID, self->CampPos);
  const auto& targets = own->TargetPos_list;
  // A single target is a seat number, or 0 for the player himself. A list of just 3 picks for seat
  // 3 of the part's camp, a list of just 0 for his own seat.
  if (targets.size() == 1 && targets[0]) return pickFor(int(own->operaterCampID), targets[0]);
  if (targets.size() == 1) return pickFor(self->CampID, self->CampPos);
  // Several targets, or none named, leave the decision to him: the panel of the room asks whom the
  // ship is for.
  Owner<MatchBattleRoomUILogic>().ShowChosePanel(mCurSelectedWarshipId);
}
