// Counts manuals.
#include "crew/MemberUseItemUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/lookups/crew_names.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "data/global/crew/members.h"
#include "data/global/items/storage.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "ui/framework/touch.h"
using PROTO_MEMBER::TMemberProp;

// Lets the player set a count for four kinds of manual and shows what they would make of one crew
// member before a message is sent. ReloadDatas fills the screen with the counts at 0; from then on
// buttons and slider go through PrefabItem::Choose, which bounds the count and calls RefleshExp.
// The forecast is worked out anew from the counts in the cells, so the member's record stays as it
// is. After ClickSure the popup stays open until ReceiveLevelUp hears about the same member.
const TemplateOf<MemberUseItemUILogic> kTemplate{"MemberRecruit/MemberUseItemFrame"};

constexpr int kFood[] = {1350, 1351, 1352, 1353};

// A kind of manual

void MemberUseItemUILogic::PrefabItem::Init() {
  AddPressCallback(mIcon, {this, &PrefabItem::OnPress});
  AddRepreatedCallback(mAdd, {this, &PrefabItem::ClickAdd});
  AddRepreatedCallback(mMinus, {this, &PrefabItem::ClickMinus});
}
int MemberUseItemUILogic::PrefabItem::Held() const {
  return int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(mItemId)));
}
void MemberUseItemUILogic::PrefabItem::Reflesh(int itemId) {
  const auto item = GetMetaData<StdItem_Stuff>(itemId);
  mItemId = itemId;
  mExp = item ? item->item_to_xxx_param1 : 0;
  // Counts don't survive a reload, as the stock may have shrunk since they were chosen.
  mChooseCount = 0;
  mIcon->path = GameUtil::GetItemIcon(itemId);
  mBg->spriteName = GameUtil::GoodsFrame(item ? item->item_quality : 0);
  mCount->text = ToText(Held());
  mChosen->text = "0";
  mSlider->SetEnabled(Held() > 0);
  // One step for none and one for each manual held: 4 held give 5 steps, 0 to 4.
  mSlider->numberOfSteps = Held() + 1;
  mSlider->SetQuietly(0);
}
void MemberUseItemUILogic::PrefabItem::Choose(int count) {
  auto& screen = Owner<MemberUseItemUILogic>();
  // Two bounds: the stock, and what he can still use beside the other kinds. With 10 held and 4 of
  // use, a press on plus at 4 asks for 5 and gets 4, and the slider is put back to 0.4.
  mChooseCount = std::clamp(count, 0, std::min(Held(), screen.MostUseful(*this)));
  mChosen->text = ToText(mChooseCount);
  mSlider->SetQuietly(Held() ? float(mChooseCount) / float(Held()) : 0);
  screen.RefleshExp();
}
void MemberUseItemUILogic::PrefabItem::OnChooseItemChanged() {
  // Rounded, since a fraction such as 3/7 times 7 may come out just under 3 and would be cut to 2.
  Choose(int(std::lround(mSlider->Value() * float(Held()))));
}
void MemberUseItemUILogic::PrefabItem::OnPress(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowTip(TipData(mItemId), &pressed) : HideTip();
}

// Him

Ref<TMemberProp> MemberUseItemUILogic::Member() const { return Datas<Members>().GetMemberProp(mMemberId); }
void MemberUseItemUILogic::OnOpen(const Any& param) {
  if (const auto* id = param.TryGet<std::string>()) mMemberId = *id;
}

void MemberUseItemUILogic::ReloadDatas() {
  const auto member = Member();
  const auto row = member ? GetMetaData<StdMemberProp>(int(member->std_id)) : Row<StdMemberProp>();
  if (!row) return;
  const int stage = int(member->stage), post = int(member->member_type), ship = int(member->ship_type);
  const auto looks = GetMetaData<StdMember>(row->membericonid);
  mName->text = ToText(row->member_name);
  mStatus->text = Datas<Members>().GetMemberIsServiceing(mMemberId) ? Localise("ID_Member_Serviceing") : "";
  mLevel->text = Format("{0}{1}", Localise("ID_Level"), member->level);
  mType->text = GameUtil::GetMemberTypeName(post, ship);
  mTypeSprite->spriteName = GameUtil::GetMemberTypeSprite(post, ship);
  mHead->path = looks ? PathManager::GetIconHeadPath(looks->icon) : "";
  mStar->spriteName = GameUtil::StarsName(row->memberstar);
  mBGQuality->spriteName = PlayerShipHelper::SetShipAndWeaponStage(stage, row->memberstar, int(member->pormote_rank));
  mQuality->spriteName = GameUtil::GetWeaponRankSprite(stage, 1);
  mCurLv->text = Localise("ID_Member_CurLv", member->level);
  mItems.Fill(std::size(kFood), [](PrefabItem& item, int i) { item.Reflesh(kFood[i]); });
  ShowProperties(mNow, int(member->level), stage);
  mSure->isEnabled = true;
  RefleshExp();
}
void MemberUseItemUILogic::ShowProperties(GUIGrid<MemberPropertyItem>& rows, int level, int stage) {
  // A copy, so that the level and stage tried out here don't reach the record that Members hands
  // out.
  TMemberProp then = *Member();
  then.level = std::uint32_t(level);
  then.stage = std::uint32_t(stage);
  MemberPropertyManager::GetPropertyText(then, rows, MemberPropertyItem::Style2, false);
}

std::int64_t MemberUseItemUILogic::ChosenExp() const {
  std::int64_t exp = 0;
  // Widened before multiplying: 50000 exp times 50000 manuals is 2500000000, too much for a 32-bit
  // int.
  for (int i = 0; i < mItems.Size(); ++i) exp += std::int64_t(mItems[i].mExp) * mItems[i].mChooseCount;
  return exp;
}
int MemberUseItemUILogic::MostUseful(const PrefabItem& item) const {
  // This kind's present share is taken out, or it would count against itself. With 2 of 100 exp
  // and 3 of 500 chosen the total is 1700, and the others make 200 when the 500 kind is asked
  // about.
  const std::int64_t others = ChosenExp() - std::int64_t(item.mExp) * item.mChooseCount;
  return MemberHelp::GrowthOf(*Member()).After(others).MostUseful(item.mExp);
}

void MemberUseItemUILogic::RefleshExp() {
  const Growth now = MemberHelp::GrowthOf(*Member()), then = now.After(ChosenExp());
  const auto row = GetMetaData<StdMemberProp>(int(Member()->std_id));
  // Going from level 10 to 12 gives 2, shown as +2 unless he is full. With nothing gained, the
  // text and the property list look ahead to level 11 instead.
  const int gained = then.level - now.level;
  const std::string how = Format(" ({0})", then.IsFull() ? Localise("ID_Member_UpLvFull") : Format("+{0}", gained));
  mNextLv->text =
      gained ? Localise("ID_Member_UpLevelTo", then.level, how) : Localise("ID_Member_NextToLv", now.level + 1);
  mGetExp->text = Localise("ID_Member_CurGetExp", ChosenExp());
  mSurplus->text = then.IsFull() ? Localise("ID_Member_UpLvExpFulled")
                                 : Localise("ID_Member_UpLvSurplusExp", then.level + 1, then.ToNext());
  // 0 stands for full here, and the checks below keep the bar from dividing by it.
  const std::int64_t need = then.IsFull() ? 0 : then.need(then.level);
  mExp->text = need ? Format("{0}/{1}", then.exp, need) : Localise("ID_Member_UpLvFull");
  mExpBar->Set(need ? float(then.exp) / float(need) : 1);
  ShowProperties(mNext, gained ? then.level : now.level + 1, row->max_stage);
}

void MemberUseItemUILogic::ClickSure() {
  const Growth then = MemberHelp::GrowthOf(*Member()).After(ChosenExp());
  // Asks first if he would be full with exp left over; the dialog names the amount.
  if (!then.IsFull() || then.exp < 1) return CallToServer();
  ShowDialog(DialogData(Localise("ID_MemberUse_2") + ToText(then.exp), Localise("ID_OK"),
                        {this, &MemberUseItemUILogic::CallToServer}, Localise("ID_Cancel")));
}
void MemberUseItemUILogic::CallToServer() {
  List<Ref<PROTO_MEMBER::MEMBER_EXPEND_ITEM>> items;
  for (int i = 0; i < mItems.Size(); ++i)
    if (mItems[i].mChooseCount > 0)
      items.push_back(
          PROTO_MEMBER::MEMBER_EXPEND_ITEM{std::uint32_t(mItems[i].mItemId), std::uint32_t(mItems[i].mChooseCount)});
  SendToServerMemberLevelUp(mMemberId, {}, items);
}
void MemberUseItemUILogic::ReceiveLevelUp(const Ref<TMemberProp>& member) {
  // News of another member, or of none, leaves the popup open.
  if (member && ToText(member->obj_id) == mMemberId) Close();
}
