// What he takes along is seen by his own team and by those who look on, once ships are chosen.
#include "match/esports/MatchMemberItem.h"

#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "match/esports/MatchBattleRoomUILogic.h"
#include "match/esports/loans.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESportsWarship.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Draws one seat or one banned ship from the room's record, and plays an effect where something
// has changed since the last drawing. UpdateItem looks up the member by camp and place, stores his
// role id, and passes him on to ShowName and ShowGear, which rely on that id through IsOwn. The
// previous role, ship and readiness stay in the cell, so a redraw without news is quiet. Touches
// on the player's own gear open his choices through the room's screen, while those on another
// member's gear open the panel for that member.
static void Stamp(SceneObject& object, float from, float size = 1) {   // it comes down to its own size
  object.scale = glm::vec3(from * size);
  TweenScale::Begin(object, 0.2f, glm::vec3(size));
}

bool MatchMemberItem::IsOwn() const { return !mRoleId.empty() && mRoleId == Datas<Player>().RoleId(); }

void MatchMemberItem::UpdateItem(int camp, int pos) {
  const auto member = Datas<EsportsRooms>().GetEsportsRoomCampPosMemeber(camp, std::uint32_t(pos));
  const std::string role = member ? ToText(member->Role->RoleID) : "";
  // The id must be stored before ShowName and ShowGear run, since IsOwn compares it. A newcomer
  // counts as new, which holds back the effects for readiness and ship below; he gets the small
  // stamp of the whole seat instead.
  const bool isNew = std::exchange(mRoleId, role) != role;
  mMember.SetActive(bool(member));
  if (!member) return ShowFree();
  mBg->spriteName = camp == ESportsCamp_Blue ? "sshi_keng02" : "sshi_keng04";
  mOffline.SetActive(!member->Role->IsOnline);
  mCapation.SetActive(IsEsportsMemeberIndentify(role, ESIdentity_TeamCaptain));
  const auto ship = LentShip(member->ESWarshipStdid);
  mNoShip.SetActive(!ship);
  mShipItem.SetActive(bool(ship));
  if (ship) mMatchShip->Show(*ship);
  ShowName(*member);
  ShowGear(*member);

  const bool isReady = member->IsReady && MatchStatus() >= ESportsStatus_Idle && MatchStatus() < ESportStatus_BP;
  mReady.SetActive(isReady);
  // The exchange runs only while he is ready, so the line after this one is what clears the flag
  // when he no longer is. Without it, a second readiness would go unmarked.
  if (isReady && !std::exchange(mWasReady, isReady) && !isNew) Stamp(*mReady, 1.8f);
  mWasReady = isReady;
  if (isNew) Stamp(*mMember, 0.9f);
  const std::uint32_t chosen = member->ESWarshipStdid;
  // By the time mShip is tested it already holds the new ship. A change from 0 to 7 or from 7 to 9
  // therefore plays the effect, and one from 7 to 0 does not.
  if (chosen != std::exchange(mShip, chosen) && mShip && !isNew) PlayEffect(camp);
}
// Forgets the ship and the readiness, so that nothing of the last member is compared with the next
// one.
void MatchMemberItem::ShowFree() {
  mBg->spriteName = "sshi_keng01";
  mShip = 0;
  mWasReady = false;
  mNoShip.SetActive(true);
  mShipItem.SetActive(false);
  mSwitchRedPoint.SetActive(false);
}

// In a season's match the opponents have no names.
void MatchMemberItem::ShowName(const stESMember& member) {
  const auto self = MatchSelf();
  // Referees and spectators see places instead of names too, because their camp is not that of the
  // member. So does a client for which MatchSelf() gives nothing.
  const bool isSecret =
      MatchRoom()->ES_Base->ES_Mode == ESportsMode_Season && !IsOwn() && !(self && self->CampID == member.CampID);
  const char* side = member.CampID == ESportsCamp_Blue ? "ID_ESports_lanfang" : "ID_ESports_hongfang";
  // Pads the place to three digits: 3 gives 1003, then "003", and for Blue the key
  // "ID_ESports_lanfang003".
  const std::string place = std::to_string(1000 + member.CampPos).substr(1);
  mMemberName->text = isSecret ? Localise((side + place).c_str()) : ToText(member.Role->RoleName);
  mMemberName->color = IsOwn() ? Colour4{1, 0.81f, 0.36f, 1} : Colour4{1, 1, 1, 1};
}

void MatchMemberItem::ShowGear(const stESMember& member) {
  const auto self = MatchSelf();
  const int own = self ? int(self->CampID) : 0;
  const bool looksOn = own == ESportsCamp_Referee || own == ESportsCamp_Watcher, mayChange = IsOwn() && IsChoosing();
  const bool isShown = MatchStatus() >= ESportStatus_BP && (looksOn || own == member.CampID);
  mGear.SetActive(isShown);
  const auto& asks = Datas<EsportsBanPick>().GetEsportsSwapShipList();
  // Set before the early return below, so that the mark also goes out when the gear is hidden.
  mSwitchRedPoint.SetActive(
      mayChange && std::ranges::any_of(asks, [this](auto& ask) { return ToText(ask->To_Member_Roleid) == mRoleId; }));
  if (!isShown) return;
  const Companion commander = LentCommander(member.ESCommanderStdid), pet = LentPet(member.ESPokemonStdid),
                  device = LentDevice(member.ESpecialDeviceStdid);
  mCommonderName->text = commander.id ? commander.name : mayChange ? Localise("ID_Esports_SelectCommander") : "";
  mPokenmon.SetActive(pet.id);
  mPokenmon->path = pet.picture;
  mSpecial.SetActive(device.id);
  mSpecial->path = device.picture;
  mPokcenAdd.SetActive(!pet.id && mayChange);
  mSpecialAdd.SetActive(!device.id && mayChange);
  const auto ship = LentShipRow(member.ESWarshipStdid);
  const int skills = int(member.ESkillGroupStdid);
  // A ship without a row leaves both false, and the skill stays hidden.
  const bool isFirst = ship && skills == ship->ESkillGroupID1, isSecond = ship && skills == ship->ESkillGroupID2;
  // The test for 0 matters: without it, a member who has no skills would match a ship whose group
  // is 0 as well.
  mSkill.SetActive(skills && (isFirst || isSecond));
  mSkill->spriteName = isFirst ? "jinengfangan1" : "jinengfangan2";
}

void MatchMemberItem::PlayEffect(int camp) {   // light runs over the seat that has got a ship
  constexpr float kWay = 300;                  // pixels
  // Blue's light runs from -300 to 300 and Red's the other way.
  const float from = camp == ESportsCamp_Blue ? -kWay : kWay;
  mSweep.SetActive(true);
  mSweep->position.x = from;
  TweenPosition::Begin(*mSweep, 0.45f, {-from, 0, 0});
  // The ship rests at 0.92 of full size, so the stamp starts at 1.3 * 0.92, about 1.2.
  Stamp(*mShipItem, 1.3f, 0.92f);
}

// Touches

void MatchMemberItem::OnClick() {
  // Free seats and the player's own do nothing here, as there is nobody else to act upon.
  if (!mRoleId.empty() && !IsOwn()) Owner<MatchBattleRoomUILogic>().ShowOperatePanel(mRoleId, *mRoot);
}
void MatchMemberItem::OnClickSkill() { IsOwn() ? Owner<MatchBattleRoomUILogic>().SwitchSkill() : OnClick(); }
void MatchMemberItem::OnClickCommander() {
  IsOwn() ? Owner<MatchBattleRoomUILogic>().OpenCommanderSelect() : OnClick();
}
void MatchMemberItem::OnClickPet() { IsOwn() ? Owner<MatchBattleRoomUILogic>().OpenPetSelect() : OnClick(); }
void MatchMemberItem::OnClickDevice() { IsOwn() ? Owner<MatchBattleRoomUILogic>().OpenSpecialDevice() : OnClick(); }
void MatchMemberItem::OnClickSwitch() { Owner<MatchBattleRoomUILogic>().ShowSwitchShipPanel(); }

void MatchBanShipItem::UpdateItem(std::uint32_t id) {
  const auto ship = LentShip(id);
  mNoShip.SetActive(!ship);
  mShipItem.SetActive(bool(ship));
  if (ship) mMatchShip->Show(*ship);
  // The exchange stands first so that the id is stored even if no ship is found for it. A cell
  // starts at 0, so a ban that was already there is stamped at its first drawing too.
  if (std::exchange(mShip, id) != id && ship) Stamp(*mShipItem, 1.8f, 0.61f);
}
