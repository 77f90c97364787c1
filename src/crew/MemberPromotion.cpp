// Finds copies, and items in their place.
#include "crew/MemberPromotion.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "crew/NewMemberUpLvUI.h"
#include "crew/feeding.h"
#include "data/gains/member_properties.h"
#include "data/global/crew/member_news.h"
#include "data/global/crew/members.h"
#include "data/global/items/cost.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
using PROTO_MEMBER::TMemberProp;

// Raises a member by a stage at the cost of copies, with items for those that are lacking.
// GetNeeds works out the cost from the present crew and storage; the display and both buttons call
// it afresh rather than keep a result. The buttons share mUsesItems: the item button sets it, the
// promotion button pays with items only if it is set, and ReloadDatas clears it. The server is
// told at once, or after a dialog if something of worth would be lost.
struct MemberPromotion::Needs {
  MemberHelp::StageInfo stage;
  List<std::string> copies;   // obj_ids, as many as are needed at most
  int itemsHeld = 0;

  // Never below zero, and it shrinks as copies are added: of 3 needed with 1 found, 2 are lacking.
  int Lacking() const { return std::max(0, stage.EatMemberNum - int(copies.size())); }
  // With 5 items for each copy, 2 lacking ones cost 10; if none is lacking it is 0.
  int Items() const { return Lacking() * stage.ItemInsteadNum; }   // in the place of all that are lacking
};

Ref<TMemberProp> MemberPromotion::Member() const { return Owner<NewMemberUpLvUI>().GetCurUpLvStageMember(); }
MemberPromotion::Needs MemberPromotion::GetNeeds() const {
  const auto member = Member();
  Needs needs{MemberHelp::StageInfo(member->std_id, member->stage), {}, 0};
  needs.itemsHeld = int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(needs.stage.ItemInstead)));
  // Of those he could eat, only the kind this stage asks for.
  auto copies =
      Where(GetFoodFor(member->obj_id), [&](auto& other) { return other->std_id == needs.stage.EatMemberId; });
  // The least advanced come first, since the loop below takes from the front.
  Sort(copies, [](auto& a, auto& b) {   // ranks are lost with them
    return std::tuple(a->stage, a->pormote_rank) < std::tuple(b->stage, b->pormote_rank);
  });
  for (const auto& copy : copies)
    if (needs.Lacking() > 0) needs.copies.push_back(copy->obj_id);
  return needs;
}

static std::string Unlocked(const TMemberProp& member) {   // by the next stage
  std::string lines;
  for (const MemberProperty& buff :
       MemberHelp::GetMemberBuff(GetMetaData<StdMemberProp>(int(member.std_id)), member.pormote_rank))
    if (buff.UnlockStage == int(member.stage) + 1)
      lines += Format("{0}{1} {2}{3}", lines.empty() ? "" : "\n", buff.Description, buff.UIValue(), buff.Display);
  return lines.empty() ? "" : Localise("ID_Member_UnLockSkill", lines);
}

void MemberPromotion::ReloadDatas() {
  const auto member = Member();
  if (!member) return;
  // Each reload takes back the consent to items, so he has to press the button again.
  mUsesItems = false;
  mCurStageSprite->spriteName = GameUtil::GetWeaponRankSprite(int(member->stage), 1);
  mNextStageSprite->spriteName = GameUtil::GetWeaponRankSprite(int(member->stage) + 1, 1);
  mUnlockSkillValue->text = Unlocked(*member);
  const Needs needs = GetNeeds();
  mInsteadItemTexture->path = GameUtil::GetItemIcon(needs.stage.ItemInstead);
  mInsteadItemNumLabel->text = HeldOfNeeded(needs.itemsHeld, needs.Items());
  // With enough copies there is nothing to replace, so the item, its number and the button go
  // together.
  for (const NodeMember* node :
       std::initializer_list<const NodeMember*>{&mInsteadItemTexture, &mInsteadItemNumLabel, &mUseInsteadItemButton})
    node->SetActive(needs.Lacking() > 0);
  ShowCopies(needs);
}
void MemberPromotion::ShowCopies(const Needs& needs) {
  // Made up for the picture only; it is none of the player's own members.
  const TMemberProp copy{.std_id = needs.stage.EatMemberId, .stage = 1};
  // Once he has agreed to items the need is shown as met: 3 of 3, even with a single copy.
  const int own = mUsesItems ? needs.stage.EatMemberNum : int(needs.copies.size());
  mStageEatMemberItem->ReloadDatas(HeldOfNeeded(own, needs.stage.EatMemberNum), copy);
}

void MemberPromotion::OnClickUseInsteadItemButton() {
  const Needs needs = GetNeeds();
  // This stage asks for no kind of member, so there is nothing to replace.
  if (needs.stage.EatMemberId == 0) return;
  if (needs.itemsHeld < needs.Items()) {
    const auto item = GetMetaData<StdItem_Stuff>(needs.stage.ItemInstead);
    return ShowToast(Localise("ID_Mamber_InsteadNotEnough", item ? ToText(item->item_name) : ""));
  }
  // Nothing is spent yet; this only changes what is shown and what the promotion button will
  // accept.
  mUsesItems = true;
  ShowCopies(needs);
}

void MemberPromotion::OnClickUpStateButton() {
  constexpr int kMoreCrew = 7, kDearStars = 3;   // the first: of Stdshopskip
  const Needs needs = GetNeeds();
  if (needs.stage.EatMemberId == 0) return;
  // Lacking copies stop him unless he has agreed to items and still holds enough of them, which is
  // checked again here.
  if (needs.Lacking() > 0 && (!mUsesItems || needs.itemsHeld < needs.Items()))
    return MemberGetApproachUILogic::ShowSkipShopUI(GetSkipData(kMoreCrew, MaterialType::Other));
  PROTO_MEMBER::MEMBER_EXPEND_ITEM items;
  // Copies that were found are still eaten; the items pay only for the rest.
  if (mUsesItems) items = {.std_id = std::uint32_t(needs.stage.ItemInstead), .count = std::uint32_t(needs.Items())};
  // Keeps its own ids and items, because the dialog may call it after the panel has changed.
  const auto send = [id = std::string(Member()->obj_id), copies = needs.copies, items] {
    SendToServerMemberStageUp(id, copies, items);
  };
  // One look at the table is enough, for the copies are all of this kind.
  const auto kind = GetMetaData<StdMemberProp>(int(needs.stage.EatMemberId));
  List<Ref<TMemberProp>> spent;
  for (const std::string& id : needs.copies) spent.push_back(Datas<Members>().GetMemberProp(id));
  std::string warning = LossesWith(spent);
  // If items pay for everything no copy is lost, and the stars don't matter.
  if (!spent.empty() && kind && kind->memberstar >= kDearStars)
    warning = Localise("ID_Member_UpStageTip1") + "\n\n" + warning;
  if (warning.empty()) return send();
  ShowDialog(DialogData(warning + Localise("ID_Member_UplvTip2"), Localise("ID_OK"), send, Localise("ID_Cancel"), {},
                        Localise("ID_RankUp")));
}
