/*
 * Lets the player pick a supply and the teams it shall help, or use it on a grid. Begin sets the
 * kind of supply and the teams asked for; touches then change mItem and mChosen, and ReloadDatas
 * draws both lists from them. OnUse sends the request in one of three forms: for a grid, for all
 * teams without naming them, or for the teams in mChosen. The server's answer brings a toast and
 * fresh numbers.
 */
#include "world/gains/NationalWarUseItemUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/colours.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/global/worldmap/war_prices.h"
#include "data/global/worldmap/war_teams.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarEffect.h"
#include "tables/StdSLGWarItem.h"
#include "world/teams/war_team_texts.h"

const TemplateOf<NationalWarUseItemUILogic> kTemplate{"NationalWarUseItemFrame"};
// The page for hurrying teams shares the layout and differs only in how it is opened.
const TemplateOf<SLGWarSpeedUpUseItemUILogic> kHurryTemplate{"NationalWarUseItemFrame"};

NationalWarUseItemUILogic::NationalWarUseItemUILogic()
    : mUsed(this, &NationalWarUseItemUILogic::ReceiveUseItem, OnReceiveSLGWarUseItem),
      mNews(this, &NationalWarUseItemUILogic::ReloadDatas, OnReceiveSLGRoleTeamUpdate) {}

void NationalWarUseItemUILogic::Begin(int kind, const List<std::string>& teams) {
  mKind = kind;
  mAsked = mChosen = teams;
  mGrid = 0;
  // Cleared before ChooseItem, which compares the new item with the one before; a leftover from
  // the last visit would spoil that comparison. It stays 0 if no supply of this kind exists.
  mItem = 0;
  mItems = SortedBy(&StdSLGWarItem::ID, RowsWhere(&StdSLGWarItem::Type, kind));
  if (!mItems.empty()) ChooseItem(mItems[0]->ID);
}
void NationalWarUseItemUILogic::Show(int kind, const List<std::string>& teams) {
  GetUI<NationalWarUseItemUILogic>().Begin(kind, teams);
  Open<NationalWarUseItemUILogic>();
}
void NationalWarUseItemUILogic::ShowForGrid(int kind, std::uint32_t grid) {
  Show(kind, {});
  // Set after Show, because Begin puts mGrid back to 0.
  GetUI<NationalWarUseItemUILogic>().mGrid = grid;
}
void SLGWarSpeedUpUseItemUILogic::OnOpen(const Any&) { Begin(Hurry, {}); }

static bool HelpsAll(int item) {
  constexpr int kAllTeams = 2;
  const auto row = FindMetaData<StdSLGWarItem>(item);
  return row && row->TargetType == kAllTeams;
}
// Only where teams are hurried on does the server know who is meant by all.
bool NationalWarUseItemUILogic::IsForAll() const { return mKind == Hurry && HelpsAll(mItem); }
void NationalWarUseItemUILogic::ListTeams() {
  mTeams.clear();
  if (!mGrid) mTeams = Where(Datas<WarTeams>().RoleWarTeam, [](const auto& team) { return CountShips(*team) > 0; });
  // A lone team is chosen without a touch, provided nothing has been chosen yet.
  if (mChosen.empty() && mTeams.size() == 1) mChosen = {ToText(mTeams[0]->TeamID)};
}
void NationalWarUseItemUILogic::ChooseItem(int item) {
  const bool helpedAll = HelpsAll(std::exchange(mItem, item));
  // Moving between two items of the same reach keeps the player's choice.
  if (helpedAll == HelpsAll(item)) return;
  // Opened for A while A, B and C have ships, an item for all chooses A, B and C; going back to an
  // item for single teams leaves only A.
  mChosen = mAsked;
  if (helpedAll) return;
  // The list is brought up to date here, since Begin may come before the first ReloadDatas and
  // mTeams could be of an earlier visit.
  ListTeams();
  for (const auto& team : mTeams)
    if (!mChosen.Contains(ToText(team->TeamID))) mChosen.push_back(team->TeamID);
}

void NationalWarUseItemUILogic::ReloadDatas() {
  const char* const titles[] = {"ID_SlGWar_huifu003", "ID_StdSLGWarjiemianmiaoshu021", "ID_SLGWAR_SpeedUp",
                                "ID_StdSLGWarLatticeDestroy", "ID_StdSLGWarTeamStrengthen"};
  ListTeams();
  // A kind outside the known four falls back to the first title.
  mTitle->text = Localise(titles[mKind >= Recover && mKind <= Strengthen ? mKind : 0]);
  mGoods.Fill(mItems.size(), [&](Goods& cell, int i) {
    const StdSLGWarItem& item = *mItems[i];
    const auto effect = FindMetaData<StdSLGWarEffect>(item.Effect1);
    const CostItem price = PriceOf(item);
    cell.mItem->UpdateData(std::uint32_t(price.itemId), "");
    cell.mStock->text = HeldOfNeeded(price);
    cell.mEffect->text = effect ? Localise(effect->Buffdescribe) : "";
    cell.mSelect.SetActive(item.ID == mItem);
  });
  // Nobody has to be picked when the server is asked to help all, so the list is empty then.
  mFormations.Fill(IsForAll() ? 0 : mTeams.size(), [&](Formation& cell, int i) {
    cell.Show(*mTeams[i], mKind, mChosen.Contains(ToText(mTeams[i]->TeamID)));
  });
  mTips->text = mGrid            ? ""
                : IsForAll()     ? Localise("ID_SLGWAR_ItemForAll")
                : mTeams.empty() ? Localise("ID_StdSLGWarjiemianmiaoshu022")
                                 : "";
  mUse->isEnabled = mGrid || IsForAll() || !mTeams.empty();
}

static std::string SpeedOf(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team) {   // while something hurries it
  for (const auto& effect : team.Effects) {
    const auto row = FindMetaData<StdSLGWarEffect>(int(effect->EffectID));
    if (row && row->Type == NationalWarUseItemUILogic::Hurry && effect->EndTime > CurServerTime())
      return Format("{0}  {1}", Marked(true, Format("×{0}", 1 + row->Param2 / 10000.f)),
                    GameUtil::FormatTimerStringClock(effect->EndTime - CurServerTime()));
  }
  return StateOfWarTeam(team);
}
void NationalWarUseItemUILogic::Formation::Show(const Team& team, int kind, bool isChosen) {
  const TeamStrength strength = StrengthOf(team);
  mName->text = NameOfWarTeam(team);
  mState->text = kind == Recover ? Format("{0}/{1}", strength.now, strength.most) : SpeedOf(team);
  // A team without any strength to count gets an empty bar instead of a division by 0.
  mBar->Set(strength.most ? float(strength.now) / strength.most : 0);
  mSelect.SetActive(isChosen);
}
// Draws the rows again so that the time left runs down between messages. The cells read mTeams by
// index, so a change of that list needs a new Fill before the next update.
void NationalWarUseItemUILogic::OnUpdate() {
  for (int i = 0; i < mFormations.Size(); ++i)
    mFormations[i].Show(*mTeams[i], mKind, mChosen.Contains(ToText(mTeams[i]->TeamID)));
}

void NationalWarUseItemUILogic::Goods::OnClick() {
  auto& screen = Owner<NationalWarUseItemUILogic>();
  screen.ChooseItem(screen.mItems[std::size_t(Index())]->ID);
  screen.ReloadDatas();
}
void NationalWarUseItemUILogic::Formation::OnClick() {
  auto& screen = Owner<NationalWarUseItemUILogic>();
  const std::string team = screen.mTeams[std::size_t(Index())]->TeamID;
  // An item for all may take every listed team, another one as many as the page was opened for,
  // but at least one. Opened for 3 teams, a fourth touch on a new team brings the toast.
  const std::size_t most =
      HelpsAll(screen.mItem) ? screen.mTeams.size() : std::max<std::size_t>(screen.mAsked.size(), 1);
  // With room for just one, a touch replaces the choice, so it can't be emptied by touching the
  // same team again.
  if (most == 1)
    screen.mChosen = {team};
  else if (screen.mChosen.Contains(team))
    std::erase(screen.mChosen, team);
  else if (screen.mChosen.size() < most)
    screen.mChosen.push_back(team);
  else
    ForceToast({.mDesc = Localise("ID_SlGWar_huifu007", most)});
  screen.ReloadDatas();
}

void NationalWarUseItemUILogic::OnUse() {
  if (!mItem) return ForceToast({.mDesc = Localise("ID_SlGWar_huifu006")});
  // Comes before the test of mChosen, as a grid has no teams to choose.
  if (mGrid) return SendSLGTeamRecoverGridIDs(std::uint32_t(mItem), {mGrid});
  if (IsForAll())
    return ShowNewDialog(DialogData(Localise("ID_SLGWAR_ItemForAll"), Localise("ID_OK"),
                                    {this, [this] { SendSLGTeamRecover(std::uint32_t(mItem), {}); }},
                                    Localise("ID_Cancel")));
  if (mChosen.empty()) return ForceToast({.mDesc = Localise("ID_SlGWar_huifu005")});
  SendSLGTeamRecover(std::uint32_t(mItem), mChosen);
}
void NationalWarUseItemUILogic::ReceiveUseItem() {
  ShowToast(Localise("ID_SLGWAR_USEITEM"), Positive);
  ReloadDatas();
}
