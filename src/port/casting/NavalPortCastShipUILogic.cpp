// Everything follows from the record that is shown: the player's own, or that of somebody whom he looks at.
#include "port/casting/NavalPortCastShipUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/jumps.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "core/text/calendar.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "port/casting/BarrageUILogic.h"
#include "port/casting/NavalPortCastShipCollectUILogic.h"
#include "port/casting/NavalPortCastShipSailUILogic.h"
#include "port/casting/NavalPortCastShipSelectMaterialUILogic.h"
#include "port/casting/cast_lists.h"
#include "port/casting/cast_rewards.h"
#include "tables/StdCastPreWarship.h"
#include "tables/StdCastship.h"
#include "tables/StdCastshipType.h"
#include "tables/StdCastsys.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/framework/objects.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Shows one great ship at a time, the player's own or somebody else's, and offers the steps of
// casting her. LookAt sets which ship and owner are meant, AskForShown requests their data, and
// ReloadDatas draws the screen from Shown(), which may be null. Clicks that change a casting send
// a request, and the handlers at the end draw the news when it comes. While mBeginning runs its
// animation ReloadDatas holds back, so LookAt and HideUI end it first through EndBeginning.
const TemplateOf<NavalPortCastShipUILogic> kTemplate{"NavalPortCastshipFrame"};

NavalPortCastShipUILogic::NavalPortCastShipUILogic() = default;
NavalPortCastShipUILogic::~NavalPortCastShipUILogic() = default;

// What is shown

Row<StdCastship> NavalPortCastShipUILogic::ShipRow() const { return FindMetaData<StdCastship>(mCurSelectShipId); }
// Null if the player has no record of this ship, or if the other's hasn't come yet.
// OtherCastShipInfo holds a single record, so role and ship must both match; otherwise the ship
// looked at before would appear under the new owner.
CastShipRecord NavalPortCastShipUILogic::Shown() const {
  const auto& ships = Datas<CastShips>();
  const auto id = std::uint32_t(mCurSelectShipId);
  if (mbIsMeOrOtherPlayer) return ValueAt(ships.CastShipSelfShipDic, id);
  return ships.IsLookedAt(mCurSelectRankRoleId, id) ? ships.OtherCastShipInfo->Castship : nullptr;
}
// A missing record counts as ECastshipStatus_NULL. Code below relies on that being lower than
// ECastshipStatus_Casting: from Casting upwards it reads the record without a check.
int NavalPortCastShipUILogic::Status() const {
  const auto ship = Shown();
  return ship ? int(ship->Castship_Status) : ECastshipStatus_NULL;
}
bool NavalPortCastShipUILogic::IsFollowed() const {
  return Datas<CastShips>().bIsCastShipMyMasters(mCurSelectRankRoleId, mCurSelectShipId);
}

void NavalPortCastShipUILogic::OnOpen(const Any&) {
  // Far enough back for AskForHelp to answer at once: its 60 seconds are over at -940. Opening the
  // screen again also ends a pause that was still running.
  mHelpAskedAt = -1000;
  ChooseFirstShip();
}
void NavalPortCastShipUILogic::ShowUI(const Any& param) {
  mBerth.Come();
  Screen::ShowUI(param);
  SendToServerCastShipSelfCarerList();
  AskForShown();
}
// The animation is stopped first; it would otherwise run on and reload a hidden screen when its
// time is up.
void NavalPortCastShipUILogic::HideUI() {
  EndBeginning();
  mBerth.Leave();
  Screen::HideUI();
}
void NavalPortCastShipUILogic::ChooseFirstShip() {   // the one that is cast, or that the rules offer, or the last one
  const auto casting = Datas<CastShips>().GetMyCastingShip(ECastshipStatus_Casting);
  int id = casting ? int(casting->CastshipStdID) : mCurSelectShipId;
  // The loop doesn't stop at a hit, so of several rows with defaultopen the last one counts.
  for (const auto& row : EveryRow<StdCastship>())
    if (!casting && row->defaultopen == 1) id = row->Id;
  LookAt(id, "");
  // Opens the group of the chosen ship in the tree, which LookAt leaves alone. For an unknown id
  // the group stays as it was.
  if (const auto row = ShipRow()) mCurSelectShipGroup = row->Type;
}
// An empty owner means the player himself. His role id is filled in, so that messages can be
// addressed by mCurSelectRankRoleId in both cases. mPartsShown returns to 0, because the parts
// counted so far belong to the ship shown before and could set off the unlock effect in
// ShowShipModel.
void NavalPortCastShipUILogic::LookAt(int castShipId, const std::string& owner) {
  EndBeginning();
  mCurSelectShipId = castShipId;
  mbIsMeOrOtherPlayer = owner.empty();
  mCurSelectRankRoleId = owner.empty() ? Datas<Player>().RoleId() : owner;
  mPartsShown = 0;
}
// The player's own ship is asked for only if there is a record of her, another's in either case.
// Messages are left out while their switch is off; OnBarrageSwitch asks for them when it is turned
// on.
void NavalPortCastShipUILogic::AskForShown() {
  const auto id = std::uint32_t(mCurSelectShipId);
  if (!mbIsMeOrOtherPlayer)
    SendToServerCastShipOtherShipInfo(mCurSelectRankRoleId, id);
  else if (Shown())
    SendToServerCastShipSelfShipInfo(id);
  if (Datas<CastShips>().BarrageSwitch) SendToServerCastShipMessageList(mCurSelectRankRoleId, id);
}

void NavalPortCastShipUILogic::ReloadDatas() {
  // Drawing now would hide the plan while it is still moving. The news isn't lost, as
  // PlaymDesignPicture reloads when it is done.
  if (mBeginning && !mBeginning->IsOver()) return;   // it ends with this
  ShowTree();
  ShowState();
  mMyTagChoose.SetActive(mbIsMeOrOtherPlayer);
  mOtherTagChosse.SetActive(!mbIsMeOrOtherPlayer);
  mMySimpleInfo.SetActive(mbIsMeOrOtherPlayer);
  mOtherCastShip->SetRootActive(!mbIsMeOrOtherPlayer);
  if (mbIsMeOrOtherPlayer)
    UpdateMyFansInfo();
  else
    mOtherCastShip->Update();
  UpdatefollowButtonState();
  ShowAwards();
  UpdateBattageSwitchState();
}
void NavalPortCastShipUILogic::OnUpdate() {
  Screen::OnUpdate();
  mBerth.Sway();
  // The countdowns run on without any news from the server, so their texts are written here and
  // not in ReloadDatas.
  UpdateCastShipStateDesc();
  if (mbIsMeOrOtherPlayer && Status() == ECastshipStatus_Casting) mCasting->UpdateRandomParticle();
}

// The ships

void NavalPortCastShipUILogic::ShowTree() {
  auto types = SortedBy(&StdCastshipType::Id, EveryRow<StdCastshipType>());
  // The type with the highest Id stands at the top.
  std::ranges::reverse(types);
  mTree.Fill(types.size(), [&](CastShipTreeGroup& group, int i) { group.Show(types[i]->Id); });
}
void NavalPortCastShipUILogic::CastShipTreeGroup::Show(int type) {
  const auto row = GetMetaData<StdCastshipType>(type);
  const bool isOpen = type == Owner<NavalPortCastShipUILogic>().mCurSelectShipGroup;
  mTypeId = type;
  mNameLabel->text = ToText(row->Name);
  constexpr int kSpecial = 6;   // and all kinds after it
  mShipType->spriteName = PlayerShipHelper::GetShipType(std::min(row->Type, kSpecial));
  mTreeGroupBG->spriteName = isOpen ? "rowface/own" : "rowface";
  mShips.Object().SetActive(isOpen);
  // A closed group gets an empty list, so its ships aren't looked up until ShowTree runs with it
  // open.
  const auto ships = isOpen ? RowsWhere(&StdCastship::Type, type) : List<Row<StdCastship>>();
  mShips.Fill(ships.size(), [&](CastShipTreeItem& item, int i) { item.Show(ships[i]->Id); });
}
void NavalPortCastShipUILogic::CastShipTreeItem::Show(int id) {
  mId = id;
  const auto row = GetMetaData<StdCastship>(id);
  const auto warship = FindMetaData<StdWarship>(row->CastendWarshipId);
  // The player's own record counts here, even while somebody else's ship is on the screen. Any
  // status beyond Casting colours the name, so a ship that waits for her launch is marked like one
  // that has had it.
  const auto own = ValueAt(Datas<CastShips>().CastShipSelfShipDic, std::uint32_t(id));
  const bool isDone = own && own->Castship_Status > ECastshipStatus_Casting;
  mLabel->text = Format(isDone ? "[ffdf70]{0}[-]" : "{0}", warship ? ToText(warship->name) : "");
  mSelect.SetActive(id == Owner<NavalPortCastShipUILogic>().mCurSelectShipId);
  mWorking.SetActive(own && own->Castship_Status == ECastshipStatus_Casting);
}
// Changes only the tree. The chosen ship stays, even if her group is now closed.
void NavalPortCastShipUILogic::OnClickSelectGroup(int type) {
  mCurSelectShipGroup = type;
  ShowTree();
}
// The tree leads to the player's own ships: choosing another one here also turns away from
// somebody else's. A click on the ship that is already chosen changes nothing, and the way back to
// one's own is then OnMyTagItem.
void NavalPortCastShipUILogic::OnClickSelectItem(int id) {
  if (id == mCurSelectShipId) return;
  LookAt(id, "");
  AskForShown();
  ReloadDatas();
}

// The chosen one

void NavalPortCastShipUILogic::ShowState() {
  const auto ship = Shown();
  const int status = Status();
  // Relies on the order of the statuses. Below Casting the plan is shown, at Casting the systems,
  // and above it the finished state, so that exactly one of the three parts is visible.
  const bool isBegun = status >= ECastshipStatus_Casting, isCast = status == ECastshipStatus_Casting;
  mNotStart.SetActive(!isBegun);
  mCasting->SetRootActive(isCast);
  mCastFinish.SetActive(isBegun && !isCast);
  mMyCasting.SetActive(mbIsMeOrOtherPlayer);
  mRewardButton.SetActive(!mbIsMeOrOtherPlayer);
  mCancelCastButton.SetActive(mbIsMeOrOtherPlayer && isCast);
  mCastFinishLabel->text = Localise(mbIsMeOrOtherPlayer ? "ID_WishCastFinish" : "ID_OtherWishCastFinish");
  if (isCast) mCasting->Show(ship);
  if (!isBegun) UpdateNotStartCastData();
  ShowShipModel();
}
static bool HasCast(const StdCastship& row) {   // or got her elsewhere
  const auto warship = FindMetaData<StdWarship>(row.CastendWarshipId);
  return warship && Datas<Warships>().HasShipOf(warship->item_id);
}
void NavalPortCastShipUILogic::UpdateNotStartCastData() {
  const auto row = ShipRow();
  if (!row) return;
  const auto condition = FindMetaData<StdCastPreWarship>(row->PreWarshipId);
  const auto warship = FindMetaData<StdWarship>(row->CastendWarshipId);
  // Having the ship already outweighs the condition: isMet is then false, and the button and the
  // plan get their dull look although the required ship may be there.
  const bool isOwn = HasCast(*row), isMet = !isOwn && bHaveShipByStartingCondition(row->PreWarshipId);
  mCastshipStartingCondition->text = condition ? ToText(condition->Desc) : "";
  // warship is read without a check in the first case, because HasCast is true only if its row was
  // found.
  mCastshipState->text = isOwn       ? Localise("ID_RepeatGetShip", warship->name)
                         : condition ? Localise(isMet ? "ID_CastshipAlreadyHave" : "ID_CastshipNotHave")
                                     : "";
  mOtherPlayerCastState->text = mbIsMeOrOtherPlayer || !Shown() ? "" : Localise("ID_CurPlayCastShipInfoReset");
  for (const Child<Label>* own : {&mCastshipStartingCondition, &mCastshipState}) own->SetActive(mbIsMeOrOtherPlayer);
  mStartButton.SetActive(mbIsMeOrOtherPlayer);
  mStartButton->normalSprite = isMet ? "按钮_黄3" : "按钮_黄5";
  mDesignPicture->path = PathManager::GetCastShipSystemIcon(row->DesignPicture);
  mDesignPicture->color = isMet ? Colour4{} : Colour4{0.5f, 0.5f, 0.5f, 1};
}
void NavalPortCastShipUILogic::ShowShipModel() {
  const auto row = ShipRow();
  // Before the casting begins there are no parts to show, so the berth stays empty.
  if (!row || Status() < ECastshipStatus_Casting) return mBerth.HideShip();
  const List<std::string> parts = CastShipUnLockModelNames(Shown(), 0);
  mBerth.ShowShip(*row, parts);
  // The effect is for parts that join others already on view: going from 3 to 4 plays it. From 0
  // to 3 is the first drawing after LookAt, and 4 to 4 a plain reload, so neither does.
  const std::size_t before = std::exchange(mPartsShown, parts.size());
  Replay(mUnLockSubassembly, mbIsMeOrOtherPlayer && before && before < parts.size());
}

static std::string InWords(std::int64_t seconds) { return GameUtil::FormatVavUzTimerString(seconds); }
// Zero or less means that there is nothing to wait for. A text without all six numbers gives -1,
// so a bare date, which yields three, is treated like a start that has passed.
static std::int64_t SecondsUntilStart(const StdCastship& row) {
  DateTime start;
  const std::string& text = row.SelfCostStartTime;   // "2026-01-01 00:00:00"
  if (std::sscanf(text.c_str(), "%d-%d-%d %d:%d:%d", &start.year, &start.month, &start.day, &start.hour, &start.minute,
                  &start.second) != 6)
    return -1;
  return UnixSecondsOf(start) - CurServerTime();
}
void NavalPortCastShipUILogic::UpdateCastShipStateDesc() {
  const auto ship = Shown();
  const auto row = ShipRow();
  const int status = Status();
  // All three start empty, so a line that no case fills is cleared and doesn't keep the words of
  // the last ship.
  std::string first, second, launch;
  if (!mbIsMeOrOtherPlayer) {
    const auto master = Datas<CastShips>().GetMyMasterInfo(mCurSelectRankRoleId, mCurSelectShipId);
    if (master) first = Localise("ID_CastShipMyHelpValue", master->SelfHelpCastValue);
    if (ship) second = Localise("ID_CastShipMasterNumber", ship->Show_Fans_Count);
  } else if (status <= ECastshipStatus_Casting) {
    // While the start is still ahead its countdown takes the line. The damped value follows only
    // afterwards and only at Casting, a status that also means that ship isn't null.
    const std::int64_t left = row ? SecondsUntilStart(*row) : -1;
    if (left > 0)
      first = Localise("ID_CastShipRealCastingTime", InWords(left));
    else if (status == ECastshipStatus_Casting && ship->Damped_CastValue_Total)
      first = Localise("ID_CastShipTodayDampedCastValue", ship->Damped_CastValue_Total);
  } else if (status == ECastshipStatus_Castend) {
    if (!ship->DownWaterTime) first = Localise("ID_CastShipPleaseSetEnterWaterTime");
    // Once the time is reached the line goes empty, until a new status brings the next text.
    const std::int64_t left = ship->DownWaterTime - CurServerTime();
    if (ship->DownWaterTime && left > 0) launch = Localise("ID_CastShipDownWaterCastingTime", InWords(left));
  } else if (status == ECastshipStatus_DownWater) {
    first = Localise("ID_CastShipSetEnterWaterTimeAfterDesc");
  }
  // DownWaterTime is 0 until a launch is set, so the button disappears as soon as there is one.
  mSetEnterWaterTime.SetActive(mbIsMeOrOtherPlayer && status == ECastshipStatus_Castend && !ship->DownWaterTime);
  mCurCastShipStateDesc1->text = first;
  mCurCastShipStateDesc2->text = second;
  mNomalEnterWaterTimeValue->text = launch;
}

void NavalPortCastShipUILogic::UpdateMyFansInfo() {
  const auto ship = Shown();
  const auto row = ShipRow();
  const bool isCast = Status() == ECastshipStatus_Casting;
  // ship is read without a check: a missing record gives ECastshipStatus_NULL, which therefore
  // must not rank above ECastshipStatus_Castreset.
  mStartTimeValue->text = Status() > ECastshipStatus_Castreset ? ToText(LocalTime(ship->CastTime_Open), "yyyy/MM/dd")
                                                               : Localise("ID_CastShipNotOpenedTimeShow");
  mFansNum->text = ToText(ship ? ship->Show_Fans_Count : 0);
  mTodayValueRow.SetActive(isCast);
  mTodayValueDesc.SetActive(isCast && row);
  if (!isCast || !row) return;
  // Reaching the minimum exactly is enough: with 100 required, 100 passes and 99 doesn't.
  const bool isEnough = int(ship->Damped_CastValue_Cycle) >= row->DamepedDayCastValueMin;
  mTodayValue->text = Localise(isEnough ? "ID_CastDamepedDayMinValueFinsh" : "ID_CastDamepedDayMinValueNotFinsh",
                               ship->Damped_CastValue_Cycle);
  mTodayValueDesc->text = Localise("ID_CastShipTodayValueDesc", row->DamepedDayCastValueMin, row->DampedValue);
}
void NavalPortCastShipUILogic::ShowAwards() {
  const bool isDue = Datas<CastShips>().CastShipCanGetStageAward(std::uint32_t(mCurSelectShipId));
  mAwardIcon->SetEnabled(isDue);
  // Without this the icon would stay at whatever angle it had when it was switched off.
  if (!isDue) mAwardIcon.Object().SetAngles({0, 0, 0});
}

// Steps of the player's own casting

void NavalPortCastShipUILogic::OnClickSelectSystem(std::uint32_t id) {
  const auto ship = Shown();
  const auto row = FindMetaData<StdCastsys>(int(id));
  const auto info = GetCastShipCastingSysInfo(id, ship);
  if (!row || !ship) return;
  if (info && info->Castsys_Status == ECastsysStatus_Castend)
    return ShowToast(Localise("ID_CurCastShipSysAlreadyOver"));
  // What counts of all gifts, less what was damped: 500 of one's own, 300 from fans and 50 damped
  // leave 750. A system without a record stands at 0.
  const int net = info ? int(info->CastValue_Self + info->CastValue_Fans - info->Damped_CastValue) : 0;
  if (mbIsMeOrOtherPlayer) {
    // The system is full already, for example 750 of 750, so there is nothing to choose: an empty
    // list is sent instead of opening the material screen.
    if (info && net >= row->CastValueAll) return SendToServerCastShipSelfCasting(ship->CastshipStdID, id, {});
    return void(Open<NavalPortCastShipSelectMaterialUILogic>(CastTarget{"", ship, id}));
  }
  // From here on it is somebody else's ship. She must be followed, the system must take help from
  // fans at all, and their share must not be full. That last test uses CastValue_Fans as given,
  // without taking off the damped part.
  if (!IsFollowed()) return ShowToast(Localise("ID_YouDidNotPayAttentionToHer"));
  if (row->CastValueFans < 1) return ShowToast(Localise("ID_CurCastShipSysCanNotMasterCasting"), Refusal);
  if (info && int(info->CastValue_Fans) >= row->CastValueFans)
    return ShowToast(Localise("ID_CurCastShipSysCanNotCastFansAlreadyfull"));
  Open<NavalPortCastShipSelectMaterialUILogic>(CastTarget{mCurSelectRankRoleId, ship, id});
}
void NavalPortCastShipUILogic::OnStartButton() {
  constexpr double kPause = 0.5;   // seconds before it answers again
  // Keeps a double click from sending twice: after a click at 10.0 one at 10.2 is dropped, and one
  // at 10.5 goes out.
  if (!mbIsMeOrOtherPlayer || !mCurSelectShipId || gClock.seconds < mStartedAt + kPause) return;
  mStartedAt = gClock.seconds;
  SendToServerCastShipSelfShipOpen(std::uint32_t(mCurSelectShipId));
}
void NavalPortCastShipUILogic::OnCancelCastButton() {
  const auto row = ShipRow();
  const auto ship = Shown();
  if (!mbIsMeOrOtherPlayer || !row || !ship) return;
  // A refund needs all three. A CalibrateValue of 0 would divide by zero below, and without a
  // weight or an item there is nothing to return, so such a casting can't be cancelled here.
  if (row->RePayWeight < 1 || row->ReturnItem < 1 || row->CalibrateValue < 1)
    return ShowToast(Localise("ID_CastShipCancelTips"));
  std::int64_t paid = 0;
  // Only the player's own gifts are paid back, not those of his fans.
  for (const auto& system : ship->Castsys) paid += system->CastValue_Self;
  // With 3000 paid, a weight of 8000 and a CalibrateValue of 10 it is 24'000'000 / 100'000 = 240.
  // Multiplying first keeps small sums from being cut to 0 too early; what is left over at the end
  // is dropped.
  const std::int64_t back = paid * row->RePayWeight / (std::int64_t(row->CalibrateValue) * 10'000);
  const auto item = FindMetaData<StdItem_Stuff>(row->ReturnItem);
  // The weight is in ten-thousandths, so 8000 is named as 80 in the question.
  const std::string question =
      Localise("ID_CastShipCancelCastProtect", row->RePayWeight / 100, item ? ToText(item->item_name) : "", back);
  // The id is copied, so the answer still concerns this ship if another one is chosen while the
  // dialog is open.
  ShowCountDownDialog(DialogData(
      question, Localise("ID_OK"), [id = ship->CastshipStdID] { SendToServerCastShipSelfShipClose(id); },
      Localise("ID_Cancel")));
}
void NavalPortCastShipUILogic::OnSetEnterWaterTime() {
  if (mbIsMeOrOtherPlayer) Open<NavalPortCastShipSailUILogic>(mCurSelectShipId);
}

// Others

void NavalPortCastShipUILogic::OnMyTagItem() {
  if (mbIsMeOrOtherPlayer) return;
  LookAt(mCurSelectShipId, "");
  AskForShown();
  ReloadDatas();
}
// Turns to the first of the player's masters for this ship. If he has none, the role is left empty
// as a sign that nobody is chosen, and OnOwnersKnown fills it from the ranking.
void NavalPortCastShipUILogic::OnOtherTagItem() {
  if (!mbIsMeOrOtherPlayer || !mCurSelectShipId) return;
  const auto master = Datas<CastShips>().GetFirstMyMaster(mCurSelectShipId);
  LookAt(mCurSelectShipId, master ? ToText(master->Role_Info->RoleID) : "");
  // LookAt takes an empty owner for the player himself, so without a master the flag has to be put
  // right afterwards. For the same reason the role that it filled in is cleared below.
  mbIsMeOrOtherPlayer = false;
  if (master)
    AskForShown();
  else
    mCurSelectRankRoleId.clear();   // until the ranking comes
  ReloadDatas();
  mOtherCastShip->Show(mCurSelectShipId);
}
// Steps in only while nobody is chosen; a ranking that comes late must not replace the owner whom
// the player is looking at.
void NavalPortCastShipUILogic::OnOwnersKnown() {
  if (mCurSelectRankRoleId.empty()) OnClickSelectRankCastShipItem(mOtherCastShip->FirstOwner());
}
void NavalPortCastShipUILogic::OnClickSelectRankCastShipItem(const std::string& role) {
  // The role is empty if the ranking has no first owner; there is nobody to ask for then.
  if (role.empty() || role == mCurSelectRankRoleId) return;
  LookAt(mCurSelectShipId, role);
  AskForShown();
  // Only the list and the follow button can be drawn at once. The ship herself needs the record
  // that has just been asked for.
  mOtherCastShip->Update();
  UpdatefollowButtonState();
}

// One button with two jobs. On one's own ship it calls for help and is there only while she is
// cast; on another's it follows or stops following. It is hidden while no owner is chosen, and
// when the owner picked from the ranking is the player himself.
void NavalPortCastShipUILogic::UpdatefollowButtonState() {
  const bool isOwn = mCurSelectRankRoleId == Datas<Player>().RoleId();
  mFollowButton.SetActive(mbIsMeOrOtherPlayer ? Status() == ECastshipStatus_Casting
                                              : !isOwn && !mCurSelectRankRoleId.empty());
  mFollowButton.SetText(Localise(mbIsMeOrOtherPlayer ? "ID_CastShipSendFollow"
                                 : IsFollowed()      ? "ID_CastShipCancelFollow"
                                                     : "ID_CastShipAddFollow"));
}
void NavalPortCastShipUILogic::OnFollowButton() {
  if (mbIsMeOrOtherPlayer) return AskForHelp();
  const std::string owner = mCurSelectRankRoleId;
  const auto id = std::uint32_t(mCurSelectShipId);
  if (!IsFollowed()) return SendToServerCastShipSelfCarerShipAppend(owner, id);
  // Holds copies of owner and id, so that a late answer in the dialog doesn't drop another ship.
  // Only during the casting is the question asked; otherwise the request goes out at once.
  const auto leave = [=] { SendToServerCastShipSelfCarerShipRemove(owner, id); };
  if (Status() != ECastshipStatus_Casting) return leave();
  ShowDialog(
      DialogData(Localise("ID_CastShipRemoveMasterFollowTips"), Localise("ID_OK"), leave, Localise("ID_Cancel")));
}
void NavalPortCastShipUILogic::AskForHelp() {
  constexpr double kPause = 60;   // seconds
  // One pause serves all ships: a call at 100 seconds blocks the next until 160, whichever ship it
  // is for.
  if (gClock.seconds < mHelpAskedAt + kPause) return ShowToast(Localise("ID_CastShipSelfCateSeekWaitingTime"), Refusal);
  mHelpAskedAt = gClock.seconds;
  SendToServerCastShipSelfCateSeek(std::uint32_t(mCurSelectShipId));
}

// Words that fly over the ship

void NavalPortCastShipUILogic::UpdateBattageSwitchState() {
  constexpr float kAside = 14;
  const bool isOn = Datas<CastShips>().BarrageSwitch;
  mBarrageSwitchBG->spriteName = isOn ? "switchOn" : "switch";
  mSwitch->position.x = isOn ? kAside : -kAside;
  mBarrageOnOff->text = Localise(isOn ? "ID_CastShipBarrageOn" : "ID_CastShipBarrageOff");
  mSendBarrageButton.SetActive(isOn);
  if (isOn && !mBarrage->IsVisible()) mBarrage->ShowUI();
  // IsMade is asked before the layer is touched, as there may be none yet if the switch has been
  // off so far.
  if (!isOn && mBarrage.IsMade() && mBarrage->IsVisible()) mBarrage->HideUI();
}
void NavalPortCastShipUILogic::OnBarrageSwitch() {
  // A reference to the shared data, so the setting itself is turned and AskForShown follows it for
  // the next ship.
  bool& isOn = Datas<CastShips>().BarrageSwitch;
  isOn = !isOn;
  if (isOn) SendToServerCastShipMessageList(mCurSelectRankRoleId, std::uint32_t(mCurSelectShipId));
  UpdateBattageSwitchState();
}
void NavalPortCastShipUILogic::OnSendBarrageButton() {
  // The words go to the owner and ship that were chosen when the input was opened.
  // AddBarrageTempData puts them on the layer at once, without waiting for the server.
  AskForText([this, owner = mCurSelectRankRoleId, id = std::uint32_t(mCurSelectShipId)](const std::string& text) {
    SendToServerCastShipMessageSend(owner, id, text);
    AddBarrageTempData(text);
  });
}
void NavalPortCastShipUILogic::AddBarrageTempData(const std::string& text) {
  if (mBarrage.IsMade() && mBarrage->IsVisible()) mBarrage->AddTempData(text);
}

// What opens over it

void NavalPortCastShipUILogic::OnHelpButton() { ShowHelp("ID_CastShipHelpDesc"); }
void NavalPortCastShipUILogic::OnRankButton() { OpenQuickUI(QuickUI_CastShipFinishRank, ToText(mCurSelectShipId)); }
void NavalPortCastShipUILogic::OnRewardButton() { Open<NavalPortCastShipRewardUILogic>(mCurSelectShipId); }
void NavalPortCastShipUILogic::OnStageAward() { Open<NavalPortCastShipStageReward>(mCurSelectShipId); }
void NavalPortCastShipUILogic::OnFansButton() {
  if (Shown()) Open<NavalPortCastShipMyFans>(mCurSelectShipId);
}
void NavalPortCastShipUILogic::OnMyCollectionButton() { Open<NavalPortCastShipCollectUILogic>(); }
void NavalPortCastShipUILogic::OnFinishRankButton() { Open<NavalPortCastShipEnterWaterRank>(); }

// News

Routine NavalPortCastShipUILogic::PlaymDesignPicture() {
  constexpr float kRest = 0.3f;   // seconds between the plan's way and what comes out of it
  EndBeginning();                 // servers may tell of it twice
  mTuoWei.SetActive(true);
  mDesignPictureTweenScale->from = glm::vec3(1);
  mDesignPictureTweenScale->to = {0.1f, 0.1f, 0};
  mTuoWeitweenPosition->from = {-47, -12, 0};
  mTuoWeitweenPosition->to = {-508, -284, 0};
  for (Tweener* tween :
       {static_cast<Tweener*>(&*mDesignPictureTweenScale), static_cast<Tweener*>(&*mTuoWeitweenPosition)}) {
    // An earlier run has left both tweeners at its end, so they are set back before they play.
    tween->ResetToBeginning();
    tween->PlayForward();
  }
  // Shrinking and moving run side by side, but the wait goes by the move alone: if it takes 1
  // second, the rest follows after 1.3.
  co_await Seconds(mTuoWeitweenPosition->duration + kRest);
  // Has to come before ReloadDatas, which does nothing while the beginning runs. The reload then
  // makes the systems visible, and only after that can their own effect play.
  EndBeginning();
  ReloadDatas();
  mCasting->PlayCastShipSysZhanKai();
}
// Does nothing if no beginning runs, so callers needn't ask first. Otherwise it stops the routine
// before dropping it and undoes what the tweeners changed: the plan returns to full size and to
// the place from which it set out.
void NavalPortCastShipUILogic::EndBeginning() {   // also halfway: the next ship's plan has its full size
  if (!mBeginning) return;
  mBeginning->Stop();
  mBeginning.reset();
  mDesignPictureTweenScale->SetEnabled(false);
  mTuoWeitweenPosition->SetEnabled(false);
  mTuoWei.SetActive(false);
  mDesignPicture.Object().scale = glm::vec3(1);
  mTuoWeitweenPosition.Object().position = mTuoWeitweenPosition->from;
}
void NavalPortCastShipUILogic::OnCastShipSelfShipInfo(int change) {
  // The animation takes the place of the reload, which would switch to the systems at once.
  if (change == CastShips::Change_Begun && mbIsMeOrOtherPlayer) return void(mBeginning = PlaymDesignPicture());
  ReloadDatas();
}
void NavalPortCastShipUILogic::OnReceiveCastShipSelfShipAppend(std::uint32_t id) {
  if (mbIsMeOrOtherPlayer && int(id) == mCurSelectShipId) mBeginning = PlaymDesignPicture();
}
void NavalPortCastShipUILogic::OnCastShipSelfSysInfoUpdate(const CastSystem& system) {
  if (!mbIsMeOrOtherPlayer || int(system->CastshipStdID) != mCurSelectShipId) return;
  const bool isOver = system->Castsys_Status == ECastsysStatus_Castend;
  const auto row = FindMetaData<StdCastsys>(int(system->CastsysStdID));
  // Played before the reload, because that can already hide mCasting if this was the ship's last
  // system. The success effect comes after it, on the systems as they are drawn now.
  if (isOver && bTheCastShipSystemIsFinish(row, Shown())) mCasting->PlayCastShipXiaoShiSys();
  ReloadDatas();
  mCasting->PlayCastshipSuccess(system->CastsysStdID);
}
// Leads to the same popup as the button, but only if the news concerns the player's own ship that
// is on the screen.
void NavalPortCastShipUILogic::OnCastShipSelfShipDownWaterSel(std::uint32_t id) {
  if (mbIsMeOrOtherPlayer && int(id) == mCurSelectShipId && Shown()) OnSetEnterWaterTime();
}
void NavalPortCastShipUILogic::OnFansCasting(std::uint32_t system) {
  ReloadDatas();
  // On the player's own ship this effect comes from OnCastShipSelfSysInfoUpdate, so here it is
  // left to the ships of others.
  if (!mbIsMeOrOtherPlayer) mCasting->PlayCastshipSuccess(system);
}
