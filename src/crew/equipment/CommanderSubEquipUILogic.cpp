// Opens places with level and stage, and leads to what fits.
#include "crew/equipment/CommanderSubEquipUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/pick.h"
#include "core/lookups/ship_names.h"
#include "crew/equipment/CommanderChangeEquipUILogic.h"
#include "crew/equipment/CommanderEquipBagUILogic.h"
#include "crew/equipment/CommanderEquipStarUpUILogic.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/crew/commander_equips.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquip.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberRank.h"
using namespace PROTO_MEMBER;

// Shows a commander's places and the piece in the chosen one. Set stores the commander, fills a
// cell for each place and then selects one, which also refreshes the right side. The cells read
// the commander from the tab, so mMember must be set before they are filled. A touch on an open
// place selects it and, if it is bare, goes on to the screen that fills it.
const TemplateOf<CommanderSubEquipUILogic> kTemplate{"Commonder/CommanderSubEquipFrame"};

void CommanderSubEquipUILogic::Set(const Ref<TMemberProp>& member) {
  // Another commander starts at slot 1, while new data of the same one keeps the choice. They are
  // compared by obj_id, as the same commander may come as another object.
  if (!mMember || !member || member->obj_id != mMember->obj_id) mChosenSlot = 1;
  mMember = member;
  if (!member) return;
  const auto places = FindMetaData<StdMemberCEquip>(int(member->std_id));
  // Places count from 1, cells from 0. A commander without a row gets no places.
  mSlots.Fill(places ? std::size_t(places->OpenSlotCnt) : 0, [](PrefabEquipSlot& slot, int i) { slot.Reflesh(i + 1); });
  mScore->text = ToText(BattleScoreCalculateUtil::GetOneCommanderEquipScore(member));
  // Comes after the filling, as it marks cells by the mSlotId that Reflesh gives them.
  Select(mChosenSlot);
}
// Goes in two steps, since a slot holds just the SID and the piece itself is in the store. Null if
// the commander has no slots on record or not this one. Needs mMember.
Ref<TMemberEquipInfo> CommanderSubEquipUILogic::PieceIn(int slotId) const {
  const auto slots = Datas<CommanderEquips>().GetCommanderEquipSlotInfo(mMember->obj_id);
  const auto slot = slots ? FindBy(slots->EquipInfo, &TMemberSlot::SlotID, slotId) : Ref<TMemberSlot>();
  return slot ? Datas<CommanderEquips>().GetCommanderEquipInfo(slot->EquipSID) : nullptr;
}

// A place

static std::string WhyLocked(const TMemberProp& member, int stage, int level) {
  // The rank rows run one ahead of the stage: stage 2 takes its name from row 3. Without a row the
  // name stays blank.
  const auto row = FindMetaData<StdMemberRank>(stage + 1);
  const std::string rank = row ? ToText(row->rank_name) : "";
  // Reaching the value is enough. If stage 2 and level 30 are asked for, a commander at stage 2
  // and level 25 lacks the level alone and gets the third text, with 30 in it.
  const bool lacksStage = int(member.stage) < stage, lacksLevel = int(member.level) < level;
  if (lacksStage && lacksLevel) return Localise("ID_Commander_Skill_Unlock1", rank, level);
  if (lacksStage) return Localise("ID_Commander_Skill_Unlock2", rank);
  return lacksLevel ? Localise("ID_Commander_Skill_Unlock3", level) : "";
}
void CommanderSubEquipUILogic::PrefabEquipSlot::Reflesh(int place) {
  const auto& tab = Owner<CommanderSubEquipUILogic>();
  const auto row = GetMetaData<StdMemberCEquip>(int(tab.mMember->std_id));
  // The columns are numbered by place, so place 2 reads Slot2OpenRank and Slot2OpenLv. The slot id
  // found here is what the other methods and the messages use, not the place.
  mSlotId = NumberedColumn(row, "SlotId", place);
  mTypes = GetPropertyList<int>(row, Format("SlotId{0}_EquipType", place));
  mLocked = WhyLocked(*tab.mMember, GetProperty(row, Format("Slot{0}OpenRank", place)).Get<int>(),
                      GetProperty(row, Format("Slot{0}OpenLv", place)).Get<int>());
  mType->spriteName =
      Pick(place, 1, {"zhg_zhongleihuizhang", "zhg_zhongleiwuqi", "zhg_zhongleiyifu", "zhg_zhongleizhuanshu"}, "");
  // A locked place isn't looked up, so it counts as having no piece.
  const auto piece = mLocked.empty() ? tab.PieceIn(mSlotId) : nullptr;
  // Just one of closed, bare and equipped is on after these three lines.
  mClosed.SetActive(!mLocked.empty());
  mBare.SetActive(mLocked.empty() && !piece);
  mEquiped.SetActive(bool(piece));
  mChange.SetActive(bool(piece));
  mOpen->text = mLocked;
  if (piece) ShowPiece(*piece);
}
void CommanderSubEquipUILogic::PrefabEquipSlot::ShowPiece(const TMemberEquipInfo& piece) {
  const auto kind = GetMetaData<StdMemberCEquipItem>(int(piece.EquipStdID));
  // Without its kind there is nothing to draw; the button for changing it stays.
  if (!kind) return mEquiped.SetActive(false);
  mIcon->path = PathManager::GetCommanderEquipIconPath(kind->EquipIcon);
  mGround->spriteName = GameUtil::GetCommanderEquipColor(kind->EquipColor, true);
  ShowEquipStars(*mStar, *kind, int(piece.EquipStar));
  mName->text = Localise(kind->EquipName);
  mSuit->text = Localise("ID_CEType_" + ToText(kind->EquipType));
}
void CommanderSubEquipUILogic::PrefabEquipSlot::ClickGo() {
  auto& tab = Owner<CommanderSubEquipUILogic>();
  // A locked place can't be selected; the right side keeps what it showed.
  if (!mLocked.empty()) return ShowToast(Localise("ID_CommanderEquip_NotOpenSlot"));
  tab.Select(mSlotId);
  // A place with a piece is merely selected, as its own button leads to changing it.
  if (!tab.PieceIn(mSlotId)) CommanderEquipBagUILogic::OpenChangeEquipUI(tab.mMember, mSlotId, mTypes);
}
void CommanderSubEquipUILogic::PrefabEquipSlot::OnClickChange() {
  const auto& tab = Owner<CommanderSubEquipUILogic>();
  // Needs no check for a lock, as the button shows only where a piece is worn.
  CommanderChangeEquipUILogic::OpenEquipUI(tab.mMember, mSlotId, tab.PieceIn(mSlotId), mTypes);
}

// The piece

void CommanderSubEquipUILogic::Select(int slotId) {
  mChosenSlot = slotId;
  // Goes by slot id and not by position. If no cell has that id, none is marked.
  for (int i = 0; i < mSlots.Size(); ++i) mSlots[i].mSelected.SetActive(mSlots[i].mSlotId == slotId);
  RefleshRight();
}
void CommanderSubEquipUILogic::RefleshRight() {
  const auto piece = PieceIn(mChosenSlot);
  mCommanderEquip->Reflesh(piece);
  mUnequip.SetActive(bool(piece));
  mStarUp.SetActive(piece && !CommanderEquipMaxStar(piece));
}
// The same message that puts a piece on. Nothing is changed here on the screen itself.
void CommanderSubEquipUILogic::OnClickUnequip() { SendMEMBER_EQUIP(mMember->obj_id, "", std::uint32_t(mChosenSlot)); }
void CommanderSubEquipUILogic::OnClickStarUp() {
  // Asks again for the piece, as it may have gone since the button was shown.
  if (const auto piece = PieceIn(mChosenSlot)) CommanderEquipStarUpUILogic::OpenUI(piece);
}
