// Draws a ship type's crew from the store.
#include "crew/NewMemberServiceUI.h"

#include "core/doors/crew.h"
#include "core/lookups/crew_names.h"
#include "core/text/enumeration.h"
#include "crew/NewMemberMainUILogic.h"
#include "data/global/crew/commander_skills.h"
#include "data/global/crew/group_properties.h"
#include "data/global/crew/member_news.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/port/port_messages.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/feature_ids.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
#include "tables/StdSkill.h"
#include "ui/common/QuickUI.h"
#include "ui/common/feature_locks.h"
#include "ui/lists/reading.h"
using PROTO_MEMBER::TMemberProp;

// Shows who serves on the main screen's ship type and lets the player look closer at one of them.
// ReloadDatas reads the store anew, settles which post is selected, then fills the commander, the
// cards, the totals and the details in turn. Touches change mSelectedPost or lead to other
// screens. Only the post is remembered; Selected() looks up its holder when he is needed, so a
// replaced one isn't kept.
static bool IsCommander(const TMemberProp& member) { return member.member_type == Members::kCommander; }
static std::string Gold(const std::string& text) { return "[D2B987]" + text + "[-]"; }

// The main screen counts ship types from 1. Calls that take an index get Type(), those that take a
// ship type get Type() + 1: for ship type 3 they are 2 and 3.
int NewMemberServiceUI::Type() const { return Owner<NewMemberMainUILogic>().GetWarShipType() - 1; }
void NewMemberServiceUI::OnClose() { Owner<NewMemberMainUILogic>().BackUI(); }

// Members without a StdMemberProp row are dropped, so nobody listed here lacks one.
static List<Ref<TMemberProp>> CrewOf(int type) {   // by their posts
  auto crew = Where(Datas<Members>().GetMemberPropList(std::uint32_t(type), true),
                    [](auto& member) { return bool(GetMetaData<StdMemberProp>(int(member->std_id))); });
  Sort(crew, [](auto& a, auto& b) { return a->member_type < b->member_type; });
  return crew;
}
// The commander is asked for apart from the crew. For a post that nobody holds the result is
// empty, which callers must check.
Ref<TMemberProp> NewMemberServiceUI::Selected() const {
  return mSelectedPost == Members::kCommander ? Datas<Members>().GetServiceCommonder(std::uint32_t(Type()))
                                              : FindBy(CrewOf(Type()), &TMemberProp::member_type, mSelectedPost);
}

void NewMemberServiceUI::ReloadDatas() {
  const auto commander = Datas<Members>().GetServiceCommonder(std::uint32_t(Type()));
  const auto crew = CrewOf(Type());
  const bool isKnown = commander || !crew.empty();   // else the list is just coming anew
  // The exchange stores the new type as it compares, and stands first so that it runs on each
  // reload. A new type selects anew; on the same type the choice changes only if somebody serves
  // and the chosen post is empty. While nobody is known the post is kept. The commander is
  // preferred, then the lowest post number.
  if (std::exchange(mShownType, Type()) != Type() || (isKnown && !Selected()))
    mSelectedPost = commander || crew.empty() ? Members::kCommander : crew[0]->member_type;
  const int shipType = Type() + 1;
  mCommanderItem->ReloadDatas(commander);
  mCommanderItem->SetNews(Datas<Members>().GetHasBattleCommanderCanUpgrade(shipType) ||
                              Datas<Members>().GetHasBattleCommanderCanLevelUp(shipType),
                          !commander && Datas<Members>().GetHasCommanderCanGoBattleField(shipType));
  ReloadMembers();
  ReloadGroupProperty();
  ReloadDetails();
}

// Posts run from 0 to 9 here, and a card's index is its post; OnClickPost relies on that. No cards
// are drawn if nobody serves and nobody waits either.
void NewMemberServiceUI::ReloadMembers() {
  constexpr std::size_t kPosts = 10;
  const auto crew = CrewOf(Type());
  const bool isNobodyThere = crew.empty() && Datas<Members>().GetMemberPropList(std::uint32_t(Type()), false).empty();
  mNobody.SetActive(isNobodyThere);
  mMemberItems.Fill(isNobodyThere ? 0 : kPosts, [&](ServiceCard& card, int post) {
    const auto member = FindBy(crew, &TMemberProp::member_type, post);
    card.ReloadDatas(member);
    card.mVacant.SetActive(!member);
    card.mVacantPost->text = GameUtil::GetMemberTypeName(post, Type() + 1);
    // A vacant post is marked only if somebody not serving could fill it; a held one asks
    // GetReplaceRedPoint instead.
    const bool isWaitedFor = !member && !Datas<Members>().GetMemberPropList(std::uint32_t(Type()), false, post).empty();
    card.SetNews(member ? MemberHelp::GetReplaceRedPoint(*member) : isWaitedFor,
                 member && MemberHelp::GetIsCanUpStage(*member));
  });
}
// A held post is selected, a vacant one with people waiting opens the screen to choose from them,
// and one with nobody waiting leads to recruiting, where mSelectedPost stays as it was.
void NewMemberServiceUI::OnClickPost(const ServiceCard& card) {
  if (card.Member()) return Select(*card.Member());
  const auto free = Datas<Members>().GetMemberPropList(std::uint32_t(Type()), false, card.Index());
  if (free.empty()) return OnClickRecruitButton();
  mSelectedPost = card.Index();   // whoever takes it is looked at
  Owner<NewMemberMainUILogic>().OpenPost(card.Index());
}
// The totals belong to no single person, so the rows get a fixed stage and level in place of a
// member's.
void NewMemberServiceUI::ReloadGroupProperty() {
  constexpr MemberPropertyItem::Standing kEverythingUnlocked{.stage = 100, .level = 200};
  const auto totals = MemberHelp::GetGroupProperty(Type());
  mPropertyItems.Fill(totals.size(),
                      [&](MemberPropertyItem& row, int i) { row.ReloadDatas(totals[i], kEverythingUnlocked); });
}

// Details of one of them

void NewMemberServiceUI::Select(const TMemberProp& member) {
  mSelectedPost = member.member_type;
  ReadFromStart(mDetails.Object());
  ReloadDetails();
}

// Highlights and buttons are set before the early return, so that they are also cleared when
// nobody is selected.
void NewMemberServiceUI::ReloadDetails() {
  const auto selected = Selected();
  mDetails.SetActive(bool(selected));
  mExplanation.SetActive(!selected);
  mCommanderItem->SetHighlight(selected && IsCommander(*selected));
  // Vacant cards hold no member, so without the first test they would light up when nobody is
  // selected.
  for (int i = 0; i < mMemberItems.Size(); ++i)
    mMemberItems[i].SetHighLight(selected && mMemberItems[i].Member() == selected);
  ShowButtons(selected);
  if (!selected) return;
  mNamelLabel->text = Gold(GetMemberNameWithMemberId(int(selected->std_id)));
  const bool isCommander = IsCommander(*selected);
  mPropertyAndSkill.SetActive(!isCommander);
  mBuffs.SetActive(!isCommander);
  mSkillItems.SetActive(isCommander);
  mSkillDesLabel.SetActive(isCommander);
  isCommander ? ReloadCommanderData(*selected) : ReloadMemberData(*selected);
  // Comes last, since the sections have been shown, hidden and filled by now.
  mPropertyTable->Reposition();
}

void NewMemberServiceUI::ReloadMemberData(const TMemberProp& info) {
  mPropertyAndSkillLabel->text = Localise("ID_Member_GrowthProperty");
  mBuffLabel->text = Localise("ID_Member_StageLabel");
  MemberPropertyManager::GetPropertyText(info, mPropertyAndSkill, MemberPropertyItem::Style1);
  MemberPropertyManager::GetBuffText(info, mBuffs, MemberPropertyItem::Style1, info.pormote_rank);
}

// A skill without a StdSkill row leaves its texts blank, so nothing stays from the commander shown
// before.
void NewMemberServiceUI::ReloadCommanderData(const TMemberProp& info) {
  const int stage = int(info.stage), level = int(info.level);
  const auto skill = CommanderHelper::GetCommanderPoitiveSkill(info.std_id, stage, level);
  const auto row = skill ? GetMetaData<StdSkill>(skill->mSkillId) : Row<StdSkill>();
  mPropertyAndSkillLabel->text = row ? Labelled(Localise("ID_Skill"), Gold(row->name)) : "";
  mSkillDesLabel->text = row ? ASkill::GetSkillDesc(row->id, level, stage, 0) : "";
  mBuffLabel->text = Localise("ID_Commander_NegativeSkill");
  ShowSkills(info);
}
void NewMemberServiceUI::ShowSkills(const TMemberProp& info) {
  const auto skills = CommanderHelper::GetOtherSkills(info.std_id, int(info.stage), int(info.level));
  mSkillItems.Fill(skills.size(), [&](SkillLine& line, int i) {
    // Either shortfall locks it: a skill that needs stage 3 and level 20 is grey for somebody at
    // stage 3, level 15.
    const bool isLocked = int(info.stage) < skills[i].mUnlockStage || int(info.level) < skills[i].mUnlockLevel;
    const auto row = GetMetaData<StdSkill>(skills[i].mSkillId);
    line.mText->text = row ? Format("{0}{1}[-]", isLocked ? "[969696]" : "[D2B987]", row->name) : "";
  });
}

// Buttons

void NewMemberServiceUI::ShowButtons(const Ref<TMemberProp>& info) {
  // info may be empty; then both red points go out and the button reads as it does for one of the
  // crew.
  const bool isCommander = info && IsCommander(*info);
  const auto& members = Datas<Members>();
  mNotServedButton.SetText(Localise(isCommander ? "ID_CommanderEquip_23" : "ID_Member_NotServed"));
  mReplaceRedPoint.SetActive(info && !isCommander && MemberHelp::GetReplaceRedPoint(*info));
  mUpLevelRedPoint.SetActive(isCommander ? members.GetHasBattleCommanderCanUpgrade(Type() + 1) ||
                                               members.GetHasBattleCommanderCanLevelUp(Type() + 1)
                                         : info && MemberHelp::GetIsCanUpStage(*info));
}

static bool AreCommandersOpen() {   // the player reads why they aren't
  const bool isOpen = FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::ZhiHuiGuan);
  if (!isOpen) FunctionPreviewHelper::ShowFunctionLockedTips(FunctionPreviewHelper::ZhiHuiGuan);
  return isOpen;
}
void NewMemberServiceUI::OnClickCommander() {
  if (const auto commander = Datas<Members>().GetServiceCommonder(std::uint32_t(Type()))) return Select(*commander);
  // With no commander at all the list opens even while the feature is locked; only the way to the
  // battle screen asks AreCommandersOpen.
  if (Datas<Members>().GetCommanderCount() == 0) return ShowCommanderList(true);
  if (AreCommandersOpen()) ShowCommanderBattle(Type() + 1);
}
void NewMemberServiceUI::OnClickRecruitButton() { QuickUI::ShowQuickUI(QuickUI_MemberRecruit); }
void NewMemberServiceUI::OnClickUpLevelButton() {
  const auto selected = Selected();
  if (!selected) return;
  if (!IsCommander(*selected)) return Owner<NewMemberMainUILogic>().OpenUpLv(selected->obj_id);
  if (AreCommandersOpen()) ShowCommanderInfo(selected->obj_id, COMMANDER_VIEW_TYPE::LEVELUP);
}
void NewMemberServiceUI::OnClickReplaceButton() {
  const auto selected = Selected();
  if (!selected) return;
  if (!IsCommander(*selected)) return Owner<NewMemberMainUILogic>().OpenReplace(selected->obj_id);
  if (AreCommandersOpen()) ShowCommanderBattle(Type() + 1);
}
void NewMemberServiceUI::OnClickNotServedButton() {
  const auto selected = Selected();
  // Nobody selected counts as crew here: the button still leads to those who don't serve.
  if (selected && IsCommander(*selected))
    ShowCommanderInfo(selected->obj_id, COMMANDER_VIEW_TYPE::Equip);
  else
    Owner<NewMemberMainUILogic>().OpenNotServed();
}
