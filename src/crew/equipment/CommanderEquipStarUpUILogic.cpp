// Counts what is fed to a piece.
#include "crew/equipment/CommanderEquipStarUpUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/items/cost.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/crew/commander_equips.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberCEquipItem.h"
#include "ui/framework/touch.h"
using PROTO_MEMBER::TMemberEquipInfo;

// Feeds spare pieces of the same kind and maintenance kits to one piece to raise its star. SetUI
// fixes the target and empties the meal; touches on the list and the kit buttons then change
// mEaten and mKits. Each change goes through RefelshExp, which shows the progress, marks and
// button anew. FedExp and NeedExp are compared both to refuse more food and to warn before
// sending. After a rise the screen starts over with the new state of the piece, or closes at the
// highest star.
const TemplateOf<CommanderEquipStarUpUILogic> kTemplate{"Commonder/CommanderEquipStarUpFrame"};

constexpr int kMaintenanceKit = 8000001;

static int ToStar(const TMemberEquipInfo& piece, int star) {   // from the one before; -1: there is none
  return NumberedColumn(GetMetaData<StdMemberCEquipItem>(int(piece.EquipStdID)), "StrUpExp", star);
}
// Two columns for the piece's present star are added together, so the worth depends on its star
// and not on experience it has gathered towards the next.
static int WorthOf(const TMemberEquipInfo& piece) {   // for its own kind
  const auto kind = GetMetaData<StdMemberCEquipItem>(int(piece.EquipStdID));
  return NumberedColumn(kind, "StrConsExp", int(piece.EquipStar)) +
         NumberedColumn(kind, "StrConsExpExtra", int(piece.EquipStar));
}
static int WorthOfKit() {
  const auto item = GetMetaData<StdItem_Stuff>(kMaintenanceKit);
  // Without a row a kit is worth nothing, and feeding it adds no experience.
  return item ? item->item_to_xxx_param1 : 0;
}

void CommanderEquipStarUpUILogic::OpenUI(const Ref<TMemberEquipInfo>& target) {
  auto& screen = Open<CommanderEquipStarUpUILogic>();
  screen.SetUI(target);
}
void CommanderEquipStarUpUILogic::SetUI(const Ref<TMemberEquipInfo>& target) {
  mTarget = target;
  // The meal belongs to one target, so nothing chosen for the last one may carry over.
  mEaten.clear();
  mKits = 0;
  mFilters->Reset();
}
void CommanderEquipStarUpUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mFilters->onChange += {this, &CommanderEquipStarUpUILogic::ReloadDatas};
  mList->onSelect += {this, &CommanderEquipStarUpUILogic::OnTouchEquip};
  mList->experience = [](const EquipEntry& entry) { return Localise("ID_CommanderEquip_32", WorthOf(*entry.piece)); };
}

void CommanderEquipStarUpUILogic::ReloadDatas() {
  // Until SetUI has been given a target, there is nothing to compare the pieces with.
  if (!mTarget) return;
  mList->Show(OwnEquips([this](const EquipEntry& entry) {
    // The target can't eat itself, and only pieces of its own kind are offered.
    return entry.piece->EquipSID != mTarget->EquipSID && entry.piece->EquipStdID == mTarget->EquipStdID &&
           mFilters->Fits(entry);
  }));
  mList->Select("");
  mItem->Reflesh(*mTarget);
  ShowKits();
  RefelshExp();
}

// Experience

int CommanderEquipStarUpUILogic::FedExp() const {
  int exp = mKits * WorthOfKit();
  // A chosen piece that no longer exists adds nothing.
  for (const std::string& id : mEaten)
    if (const auto piece = Datas<CommanderEquips>().GetCommanderEquipInfo(id)) exp += WorthOf(*piece);
  return exp;
}
int CommanderEquipStarUpUILogic::NeedExp() const {
  const auto kind = GetMetaData<StdMemberCEquipItem>(int(mTarget->EquipStdID));
  // What it still takes to reach the highest star, less what the piece has gathered. At star 1 of
  // 3 with 30 gathered, and steps of 100 and 200, that is -30 + 100 + 200 = 270. The steps begin
  // with the star after the present one.
  int exp = -int(mTarget->EquipExp);
  for (int star = std::max(int(mTarget->EquipStar), 0) + 1; kind && star <= kind->StrNumMax; ++star)
    exp += ToStar(*mTarget, star);
  // More gathered than the steps ask for counts as no need, not as a negative one.
  return std::max(0, exp);
}
void CommanderEquipStarUpUILogic::RefelshExp() {
  // The bar looks at the next star alone, while NeedExp looks at all that are left. So the number
  // shown may pass its goal while more food is still welcome.
  const int need = ToStar(*mTarget, int(mTarget->EquipStar) + 1);
  const std::int64_t exp = std::int64_t(mTarget->EquipExp) + FedExp();
  mProgress.SetActive(need >= 0);
  mBar.SetActive(need >= 0);
  mProgress->text = Localise("ID_CommanderEquip_34", exp, need);
  // The fill stops at 1 when the food is enough for more than one star. A need of 0 or -1 never
  // reaches the division.
  mBar->Set(need > 0 ? std::min(1.f, float(exp) / float(need)) : 1);
  mList->SetMarked(mEaten);
  mStarUp->normalSprite = FedExp() ? "primary" : "secondary";   // once there is something to eat
}
bool CommanderEquipStarUpUILogic::IsWelcome() const {
  // Asked before adding, so the last item may overshoot: with 270 needed and 260 fed, a piece
  // worth 50 is still taken and makes 310. After that nothing more is.
  if (FedExp() < NeedExp()) return true;
  ShowToast(Localise("ID_CommanderEquip_OverExp"));
  return false;
}

// What it eats

void CommanderEquipStarUpUILogic::KitCell::Init() {
  AddRepreatedCallback(mPlus, {this, &KitCell::OnClickAddButton});
  AddRepreatedCallback(mMinus, {this, &KitCell::OnClickDisButton});
}
void CommanderEquipStarUpUILogic::ShowKits() {
  const auto item = GetMetaData<StdItem_Stuff>(kMaintenanceKit);
  mKit->mIcon->path = GameUtil::GetItemIcon(kMaintenanceKit);
  mKit->mName->text = item ? ToText(item->item_name) : "";
  mKit->mGround->spriteName = GameUtil::GoodsFrame(item ? item->item_quality : 0);
  mKit->mNum->text = ToText(CostItem{kMaintenanceKit}.Held());
  mKit->mExp->text = Localise("ID_CommanderEquip_32", WorthOfKit());
  mKit->mChosen->text = ToText(mKits);
}
void CommanderEquipStarUpUILogic::AddKits(int count) {
  // Only adding is limited, by the kits held and by the need. Taking away is possible at all times
  // and stops at 0.
  if (count > 0 && (mKits >= CostItem{kMaintenanceKit}.Held() || !IsWelcome())) return;
  mKits = std::max(0, mKits + count);
  ShowKits();
  RefelshExp();
}
void CommanderEquipStarUpUILogic::OnTouchEquip() {
  // The id is read before the selection is cleared. The list's selection serves as a mere touch
  // here, and a call with nothing selected ends below.
  const std::string id = mList->Selected() ? mList->Selected()->Id() : "";
  mList->Select("");
  if (id.empty()) return;
  // A piece that was chosen before can be taken back even when the target needs no more.
  if (!mEaten.Contains(id) && !IsWelcome()) return;
  if (std::erase(mEaten, id) == 0) mEaten.push_back(id);
  RefelshExp();
}

void CommanderEquipStarUpUILogic::OnClickStarUp() {
  const auto& equips = Datas<CommanderEquips>();
  // Counts chosen pieces that the player may not have in view: ones that are worn by now, or that
  // the filters keep out of the list. Pieces that no longer exist aren't counted.
  const auto missed = std::ranges::count_if(mEaten, [&](const std::string& id) {
    const auto piece = equips.GetCommanderEquipInfo(id);
    return piece && (equips.CommanderEquipIsEquiped(*piece) || !mList->Find(id));
  });
  std::string question = missed ? Localise("ID_EquipFeedMissed", missed) : "";
  // Exactly enough raises no question; one point over does. Both warnings may stand in one dialog,
  // on separate lines.
  if (FedExp() > NeedExp()) question += (missed ? "\n" : "") + Localise("ID_CommanderEuip_OverExp_Tip");
  if (question.empty()) return Send();
  ShowDialog(
      DialogData(question, Localise("ID_OK"), {this, &CommanderEquipStarUpUILogic::Send}, Localise("ID_Cancel")));
}
void CommanderEquipStarUpUILogic::Send() {
  // The kits are sent as one entry with their number, which may be 0 when only pieces are fed.
  SendMEMBER_EQUIP_STAR_UP(mTarget->EquipSID, mEaten,
                           {PROTO_MEMBER::MEMBER_EXPEND_ITEM{kMaintenanceKit, std::uint32_t(mKits)}});
}
void CommanderEquipStarUpUILogic::OnRisen() {
  // Kept before SetUI puts the new state in the target's place, to tell below whether a star was
  // gained or just experience.
  const std::uint32_t before = mTarget->EquipStar;
  const auto now = Datas<CommanderEquips>().GetCommanderEquipInfo(mTarget->EquipSID);
  // A piece that is gone or can rise no further has no use for this screen.
  if (!now || CommanderEquipMaxStar(now)) return Close();
  SetUI(now);
  ReloadDatas();
  // Played last, once ReloadDatas has put the new state into the item.
  if (now->EquipStar > before) mItem->PlayStarPar(int(now->EquipStar));
}
