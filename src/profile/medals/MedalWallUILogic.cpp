// Draws everything from the store; the lists are asked for anew at each showing.
#include "profile/medals/MedalWallUILogic.h"

#include <map>

#include "core/device/path_manager.h"
#include "core/lookups/ship_names.h"
#include "core/text/colours.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/medals.h"
#include "data/global/records.h"
#include "data/global/ships/property_texts.h"
#include "data/prices/honours.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "tables/StdMedalAchieveMent.h"
#include "tables/StdMedalDrop.h"
#include "tables/StdMedalHonor.h"
#include "ui/common/help.h"
using PROTO_MEDAL_WALL::THonor;

// Draws the medal wall for one ship type: its medals, the feats, the sum of what the worn honours
// give, and the honours by level. Two choices steer it, mWarshipType and mOpenLevel. A change of
// ship type redraws everything through ReloadDatas, while folding a level needs only ShowHonours.
// Whether an honour is lit is judged against the server's clock at each draw, so one that has run
// out moves back among the unlit without any message.
const TemplateOf<MedalWallUILogic> kTemplate{"MedalWallFrame"};

static bool IsOver(const THonor& honour) { return honour.ExpireTime - CurServerTime() < 1; }
static bool IsLit(const Ref<THonor>& honour) { return honour && honour->IsBright && !IsOver(*honour); }
static Ref<THonor> OwnHonour(int id) { return ValueAt(Datas<Medals>().HonorList, std::uint32_t(id)); }

static bool IsSatisfied(const Row<StdMedalHonor>& honour) {   // a medal never earned counts as one of the first rank
  constexpr int kMost = 5;
  for (int i = 1; i <= kMost; ++i) {
    const auto own = ValueAt(Datas<Medals>().MedalList, std::uint32_t(NumberedColumn(honour, "Medal", i)));
    // Rank 2 against a needed 3 fails. An unused column with rank 0 passes by itself, since even
    // the default of 1 is not below it.
    if (std::int64_t(own ? own->Rank : 1) < NumberedColumn(honour, "Rank", i)) return false;
  }
  return true;
}

enum { kHasAchievements = 11, kHasFeats };   // MedalParam: 1 if there is such a page
void MedalWallUILogic::LoadResource() {
  // Only the first load gets past this line; otherwise each load would reset the page the player
  // had chosen.
  if (IsInitUI()) return;
  Screen::LoadResource();
  ShowPage(MedalParam(kHasAchievements) != 1);   // later it opens as it was left
}
void MedalWallUILogic::OnOpen(const Any&) { mOpenLevel = kLit; }
void MedalWallUILogic::ShowUI(const Any& param) {
  OnSendToServerMEDAL_LIST();
  OnSendToServerHONOR_LIST();
  Screen::ShowUI(param);
  // The two buttons switch between pages, so they are pointless unless both pages exist.
  const bool hasBoth = MedalParam(kHasAchievements) == 1 && MedalParam(kHasFeats) == 1;
  mBattleAchievementBtn.SetActive(hasBoth);
  mFeatsBtn.SetActive(hasBoth);
}

void MedalWallUILogic::ReloadDatas() {
  // Ship types count from 1, the cells from 0.
  for (int i = 0; i < int(std::size(mTypes)); ++i) mTypes[i]->Refresh(i + 1, i + 1 == mWarshipType);
  const auto medals = SortedBy(&StdMedalAchieveMent::MedalOrder, RowsWhere<StdMedalAchieveMent>([&](auto& medal) {
    return medal.MedalOpen == 1 && medal.WarshipType == mWarshipType;
  }));
  mMedals.Fill(medals.size(), [&](MedalWallMember& cell, int i) { cell.StdMedalReloadDatas(*medals[i]); });
  // Feats are not filtered by ship type and stay the same whichever is chosen.
  const auto drops = SortedBy(&StdMedalDrop::ID, RowsWhere(&StdMedalDrop::Open, 1));
  mFeats.Fill(drops.size(), [&](MedalWallMember& cell, int i) { cell.StdMedalFeatReloadDatas(*drops[i]); });
  SetAttribute();
  ShowHonours();
}

void MedalWallUILogic::WarshipTypeMember::Refresh(int type, bool isChosen) {
  // Indexed by ship type, with entry 0 unused: type 1 reads parameter 6, type 4 reads parameter 7.
  static constexpr int kTotals[] = {0, 6, 5, 4, 7, 8};   // of StdMedalParam
  mWarshipType = type;
  const auto worn = Datas<Medals>().GetIsActiveHomor(type);
  // The worn list can still hold honours whose time is up, so they are left out of the count.
  const auto count = std::count_if(worn.begin(), worn.end(), [](auto& honour) { return !IsOver(*honour); });
  const std::string name = Localise(Format("ID_MedalWallWarship{0}", type));
  mLabel->text = isChosen ? Format("{0} ({1}/{2})", name, count, MedalParam(kTotals[type])) : name;
  mActive->spriteName = GameUtil::GetUIShipType(type, isChosen);
  mSelect.SetActive(isChosen);
}
void MedalWallUILogic::SelectBelongShip(int type) {
  mWarshipType = type;
  mOpenLevel = kLit;
  ReloadDatas();
}
void MedalWallUILogic::ShowPage(bool isOfFeats) {
  mAchievementChosen.SetActive(!isOfFeats);
  mFeatsChosen.SetActive(isOfFeats);
  mBattleAchievement.SetActive(!isOfFeats);
  mFeatsScrollView.SetActive(isOfFeats);
}
void MedalWallUILogic::OnClickHelpButton() { ShowHelp("ID_SLG_nobilityRank003"); }

void MedalWallUILogic::SetAttribute() {
  List<RecordAttribute> sum;
  for (const auto& honour : Datas<Medals>().GetIsActiveHomor(mWarshipType))
    GameUtil::AddAttributeList(
        sum, GameUtil::GetAttributeList(GetMetaData<StdMedalHonor>(int(honour->HonorStdID))->SkillID));
  mEquipWarshipType->spriteName = GameUtil::GetUIShipType(mWarshipType, 1);
  mEquiplblAttribute->text = sum.empty() ? Localise("ID_MedalHonorWallNotDress") : GameUtil::AttributeToString(sum);
}

// Honours

void MedalWallUILogic::SelectTagHonor(int level) {
  // A touch on the open level folds it, so at most one is open.
  mOpenLevel = level == mOpenLevel ? kNone : level;
  ShowHonours();
}
void MedalWallUILogic::ShowHonours() {
  // The lit level is put in beforehand so that its tag is there even with nothing lit. The map
  // also sets the order of the tags, by rising level.
  std::map<int, List<Row<StdMedalHonor>>> levels{{kLit, {}}};
  for (const auto& honour : RowsWhere(&StdMedalHonor::WarshipType, mWarshipType)) {
    levels[honour->HonorLevel].push_back(honour);
    // A lit honour is listed twice, under its own level and under the lit ones.
    if (IsLit(OwnHonour(honour->ID))) levels[kLit].push_back(honour);
  }
  mHonorTags.Fill(levels.size(), [&](HonourTag& tag, int i) {
    const auto& [level, honours] = *std::next(levels.begin(), i);
    // Reading the first honour needs no check: a level other than kLit comes into being only when
    // an honour is added to it.
    ShowTag(tag, level, level == kLit ? Localise("ID_MedalHonorWallPolished") : ToText(honours[0]->HonorDescribe),
            honours);
  });
}

static int PlaceOf(const Row<StdMedalHonor>& honour) {   // worn ones first, then what could be worn or lit
  const auto own = OwnHonour(honour->ID);
  // An honour that has run out is no longer lit and falls to 2 or 3, even if its record still says
  // active.
  if (IsLit(own)) return own->IsActive ? 0 : 1;
  return IsSatisfied(honour) ? 2 : 3;
}
void MedalWallUILogic::ShowTag(HonourTag& tag, int level, const std::string& name,
                               const List<Row<StdMedalHonor>>& honours) {
  const bool isOpen = level == mOpenLevel;
  // A folded tag gets an empty list, which clears its grid. The sort works on this copy and leaves
  // the level's own list as it was.
  List<Row<StdMedalHonor>> shown = isOpen ? honours : List<Row<StdMedalHonor>>();
  Sort(shown, [](auto& a, auto& b) { return PlaceOf(a) < PlaceOf(b); });
  tag.mHonorLevel = level;
  tag.mLabel->text = name;
  tag.mArrow->spriteName = isOpen ? "xz_shouqi" : "xz_zhankai";
  tag.mBG->spriteName = isOpen ? "xz_yeqianxuanzhong" : "xz_yeqianweixuanzhong";
  tag.mHonours.SetActive(isOpen && !shown.empty());
  tag.mHonours.Fill(shown.size(), [&](HonourCell& cell, int i) { cell.UpdateHonorMemberInfo(*shown[i]); });
}

void MedalWallUILogic::HonourCell::UpdateHonorMemberInfo(const StdMedalHonor& honour) {
  mHonor = honour.ID;
  const auto own = OwnHonour(mHonor);
  // Being lit is enough for the bright colour, whatever the medals say now; the conditions are
  // looked at only for unlit honours.
  const bool isLit = IsLit(own), canBeLit = isLit || IsSatisfied(GetMetaData<StdMedalHonor>(mHonor));
  mIcon->path = PathManager::GetMedalWallPath(honour.Resource);
  mLabel->text = ToText(honour.Name);
  mLabel->color = canBeLit ? ColourOf(243, 195, 51) : ColourOf(138, 148, 160);
  mTime->text = isLit ? GameUtil::FormatTimeToStr(own->ExpireTime - CurServerTime(), TimeFormat::DHM_L) : "";
  List<RecordAttribute> gains = GameUtil::GetAttributeList(honour.SkillID);
  // A lit honour shows its remaining time in place of its gains.
  mGains->text = isLit ? "" : GameUtil::AttributeToString(gains);
  mEquiped.SetActive(own && own->IsActive);
}
void MedalWallUILogic::HonourCell::OnClick() {
  auto& wall = Owner<MedalWallUILogic>();
  // Only the id is handed over; the panel looks up the row and the player's record itself.
  wall.PushUIBase(&*wall.mHonorBright, mHonor);
}

void MedalWallUILogic::OnUpdate() {   // honours run out while somebody looks on
  const std::int64_t now = CurServerTime();
  // While another level is open mShownAt stands still, so coming back to the lit ones redraws them
  // at the next update. After that they are redrawn once for each new second, and those that ran
  // out drop from the list.
  if (mOpenLevel == kLit && std::exchange(mShownAt, now) != now) ShowHonours();
}
