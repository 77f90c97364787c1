/*
 * Runs two screens of the royale battle. The first reads the battle's state anew in each update
 * and, once the player's own ship is sunk, starts a timer that leaves the battle. The second
 * compares what the player holds with its four passive slots, while messages about the crate in
 * reach fill the list of skills to pick. A pick, by hand or by itself, is only a request: slots
 * and flying sparks follow when the held skills have really changed.
 */
#include "battle/hud/panels/royale_panels.h"

#include "battle/control/controller_manager.h"
#include "battle/handlers/royale.h"
#include "battle/handlers/session.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/royale_skills.h"
#include "battle/surroundings/RoyaleSea.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "data/global/matches/arena.h"
#include "data/global/player/money.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "tables/StdDiamondBattle.h"
#include "tables/StdDiamondBattleSkill.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSkill.h"
#include "ui/framework/touch.h"

const TemplateOf<BattleDiamondInfoLogic> kTemplate{"DiamondBattleInfo"};
const TemplateOf<DiamondBattleSkillLogic> kSkills{"DaimondBattleSkill"};

// What is told at the top

static int BattleId() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return battle ? int(battle->map_id) : 0;
}

// Adds up a prize for each kill, not one for the total. With ranges 1-1 paying 5 and 2-3 paying 3,
// three kills give 5 + 3 + 3 = 11. The three lists are read by the same index, so they must be of
// equal length.
int KillScoreOf(int battle, int kills) {   // each by its place among them
  const auto row = FindMetaData<StdDiamondBattle>(battle);
  int score = 0;
  if (!row) return score;
  const auto least = GetPropertyList<int>(row, "KillGet_KillMin_"),
             most = GetPropertyList<int>(row, "KillGet_KillMax_"),
             prizes = GetPropertyList<int>(row, "KillGet_ItemNum_");
  // Kills above the highest range earn nothing, so the loop ends there: with 3 as the highest, 10
  // kills count as 3.
  const int last = most.empty() ? 0 : std::min(kills, *std::max_element(most.begin(), most.end()));
  for (int kill = 1; kill <= last; ++kill)
    for (std::size_t i = 0; i < prizes.size(); ++i)
      if (least[i] <= kill && kill <= most[i]) {
        score += prizes[i];
        // The first range that holds the kill pays, so overlapping ranges do not pay twice.
        break;
      }
  return score;
}

void BattleDiamondInfoLogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  const auto battle = FindMetaData<StdDiamondBattle>(BattleId());
  const auto prize = battle ? FindMetaData<StdItem_Stuff>(battle->KillGet_ItemID) : Row<StdItem_Stuff>();
  mMyRewardTexture.SetActive(bool(prize));
  if (prize) mMyRewardTexture->path = GameUtil::GetItemIcon(prize);
  constexpr int kMoney = 1;   // item_type
  const bool isMoney = prize && prize->item_type == kMoney;
  mMyRewardDesc->text =
      isMoney ? Localise("ID_DiamondBattleEarnDesc", GameUtil::GetCurrencyText(prize->item_to_xxx_param1)) : "";
}

// Summoned ships do not count as players left, and empty entries are passed over.
static bool IsLeft(const Weak<ShipController>& ship) { return ship && !ship->IsSummonAI() && !ship->IsDie(); }

void BattleDiamondInfoLogic::OnUpdate() {
  mRemainLabel->text = Format("{0}", std::ranges::count_if(Battle().GetTeamControllers(), IsLeft) +
                                         std::ranges::count_if(Battle().GetEnemyControllers(), IsLeft));
  const auto ship = PlayerShipController::GetActivePlayerController();
  const auto player = ship ? ship->Player().NetInfo : nullptr;
  const int score = KillScoreOf(BattleId(), player ? player->GetPlayerKillCount() : 0);
  // Prizes can be negative: such a sum is red with its own minus, while zero is still a green +0.
  mMyRewardNum->text = Format(score < 0 ? "[ff0000]{0}" : "[00ff00] +{0}", score);
  mAirWarning.SetActive(RoyaleSea::Here().HasAirWarning());
  ShowRing();
  LeaveOnceSunk();
}

void BattleDiamondInfoLogic::ShowRing() {
  enum { kSoon = 1, kCloses, kOver };
  const BattleRounds& rounds = Battle().Rounds;
  // PoisonRingAllTime is compared with the battle's running time, so it is the moment at which the
  // present stage ends; once past, the rest stays at 0.
  const std::int64_t left = std::max<std::int64_t>(rounds.PoisonRingAllTime - Battle().GetGameLastTime(), 0);
  const bool isTimed = rounds.PoisonState == kSoon || rounds.PoisonState == kCloses;
  mProgress.SetActive(Battle().IsGameStart());
  mProgressLabel.SetActive(Battle().IsGameStart());
  mRoundLabel->text = Format("{0}", rounds.PoisonState);
  mProgress->foreground->color =
      rounds.PoisonState >= kCloses ? Colour4{1, 0.35f, 0.3f, 1} : Colour4{1, 0.81f, 0.36f, 1};
  // With a PoisonRingTime of 60 and 15 left the bar stands at a quarter. Outside the two timed
  // states it is full, and a length of 0 leaves it empty instead of dividing by it.
  mProgress->Set(!isTimed ? 1 : rounds.PoisonRingTime ? float(left) / float(rounds.PoisonRingTime) : 0);
  mProgressLabel->text = rounds.PoisonState == kSoon     ? Localise("ID_DiaomdBattle_DrugCicleWillComingTime", left)
                         : rounds.PoisonState == kCloses ? Localise("ID_DiaomdBattle_DrugCicleTime", left)
                         : rounds.PoisonState == kOver   ? Localise("ID_DiaomdBattle_DrugCicleEnd")
                                                         : Localise("ID_DiaomdBattle_DrugCicleReady");
}

void BattleDiamondInfoLogic::LeaveOnceSunk() {
  constexpr float kStays = 2;   // seconds
  const auto own = PlayerShipController::GetMainPlayerController();
  // The flag is exchanged only when the ship is known to be sunk, as the earlier tests end the
  // condition first. From then on it is true, so later updates start no second timer.
  if (!own || !own->IsDie() || std::exchange(mIsLeaving, true)) return;
  RegisteAndStartTimer(kStays, [] {
    Battle().PlayerGameEnd(0);
    SendToServerQuiteArena();
  });
}

// Skills

static Row<StdSkill> SkillRow(int id) { return FindMetaData<StdSkill>(id); }
// Level 1 or a missing row gives slot/1, level 2 slot/2, and level 3 or more slot/4.
static const char* FrameOf(int id) {   // by its level
  const auto found = FindMetaData<StdDiamondBattleSkill>(id);
  const int level = found ? found->Level : 1;
  return level < 2 ? "slot/1" : level == 2 ? "slot/2" : "slot/4";
}
// Every press and release first drops the waiting timer and the open tip, so a touch shorter than
// kHold shows nothing and a release closes what is shown.
void DiamondBattleSkillLogic::Explain(SceneObject& place, int skill, bool press) {
  constexpr float kHold = 0.4f;   // seconds; the tip takes a tenth more
  if (mHold) UnregisteTimer(std::exchange(mHold, nullptr));
  HideBattleTip();
  const auto row = SkillRow(skill);
  if (press && row)
    mHold = RegisteAndStartTimer(kHold, [row, owner = Weak<SceneObject>(&place)] {
      ShowBattleTip({.Desc = ASkill::GetSketch(row, 1, 1), .mType = Tip_Left}, owner);
    });
}

void DiamondBattleSkillLogic::DBPassiveSkillButton::Init() {
  AddPressCallback(GetGameObject(), {this, &DBPassiveSkillButton::HearPress});
  mDelete.SetActive(false);
  mIcon.SetActive(false);
}
void DiamondBattleSkillLogic::DBPassiveSkillButton::Bind(int id) {
  // Stores the new id and compares the old one, so binding the same skill again does not restart
  // the animation.
  if (std::exchange(skill, id) == id) return;
  const auto row = SkillRow(id);
  mIcon.SetActive(bool(row));
  mDelete.SetActive(false);
  mBg->spriteName = row ? FrameOf(id) : "slot/0";
  // A freed slot ends here, with the empty frame and no icon; the jump in size is for a new skill
  // only.
  if (!row) return;
  mIcon->path = Format("Gui/Icons/Skills/{0}", row->icon);
  GetGameObject()->scale = glm::vec3(1.4f);
  TweenScale::Begin(*GetGameObject(), 0.3f, glm::vec3(1));
}
void DiamondBattleSkillLogic::DBPassiveSkillButton::ClickSelf() {   // one at a time can be thrown away
  // Read before the loop clears all marks, so that a second touch on a marked slot takes its mark
  // away.
  const bool isMarked = mDelete.IsActive();
  for (auto& slot : Owner<DiamondBattleSkillLogic>().mPassiveButtons) slot->mDelete.SetActive(false);
  mDelete.SetActive(skill && !isMarked);
}
void DiamondBattleSkillLogic::DBPassiveSkillButton::ClickDeleteSkill() {
  // The slot is not emptied here: OnUpdate frees it once the skill is no longer among those held.
  if (skill) SendRemoveSkillPubg(std::uint32_t(skill));
}
void DiamondBattleSkillLogic::DBPassiveSkillButton::HearPress(SceneObject& slot, bool press) {
  Owner<DiamondBattleSkillLogic>().Explain(slot, skill, press);
}

void DiamondBattleSkillLogic::SkillPickUpItem::Init() {
  AddPressCallback(GetGameObject(), {this, &SkillPickUpItem::HearPress});
}
void DiamondBattleSkillLogic::SkillPickUpItem::HearPress(SceneObject& cell, bool press) {
  Owner<DiamondBattleSkillLogic>().Explain(cell, int(skill), press);
}
static RoyaleSkills::Held HeldByPlayer() {
  const auto own = PlayerShipController::GetMainPlayerController();
  RoyaleSkills::Held held = own ? RoyaleSkills::HeldBy(*own) : RoyaleSkills::Held();
  // The count on the bar comes from the battle screen, not from the ship, so it is filled in even
  // when there is no ship.
  held.onBar = std::size_t(GetUI<BattleUILogic>().GetBattleSkillLogic().GetInitiavateSkillCount());
  return held;
}
void DiamondBattleSkillLogic::SkillPickUpItem::ClickPick() {
  // Tested before asking, so a refused skill costs no request and the player reads the reason.
  if (const char* refusal = RoyaleSkills::WhyNot(skill, HeldByPlayer())) return ShowMessageError(refusal);
  Owner<DiamondBattleSkillLogic>().Ask(skill);
}

// Frees slots before filling them, so a new skill can take a place in the same update. If 11, 12,
// 13, 14 are shown and 15 replaces 12, the second slot gets 15 and the others do not move.
void DiamondBattleSkillLogic::OnUpdate() {
  const List<int> held = HeldByPlayer().passive;
  for (auto& slot : mPassiveButtons)   // others keep their places
    if (!held.Contains(slot->skill)) slot->Bind(0);
  for (const int id : held) {
    if (std::ranges::any_of(mPassiveButtons, [&](auto& slot) { return slot->skill == id; })) continue;
    const auto free = std::ranges::find_if(mPassiveButtons, [](auto& slot) { return slot->skill == 0; });
    // With all four slots taken, a further skill is left out and tried again at the next update.
    if (free != std::end(mPassiveButtons)) (*free)->Bind(id);
  }
  ShowUnions();
  if (mSkillPool.IsActive()) AutoPick();
}

// Works out before sending whether the skill will merge with one already held, since afterwards
// the held skills may have changed.
void DiamondBattleSkillLogic::Ask(std::uint32_t skill) {
  const auto row = FindMetaData<StdDiamondBattleSkill>(int(skill));
  const auto held = HeldByPlayer();
  const bool becomesAnother =
      row && row->IfCompose && (held.active.Contains(row->Id) || held.passive.Contains(row->Id));
  for (int i = 0; becomesAnother && i < mPickUpItems.Size(); ++i)
    if (mPickUpItems[i].skill == skill)
      mUnions.push_back({row->ComposeSkillId, mPickUpItems[i].GetGameObject()->WorldPosition()});
  SendGetSkillPubg(RoyaleSea::Here().CrateInReach(), skill);
}
// Each noted union waits until its result turns up in a passive slot or on the skill bar; then the
// spark flies once and the note is erased.
void DiamondBattleSkillLogic::ShowUnions() {
  constexpr float kFlight = 0.3f;   // seconds
  const auto placeOf = [&](int id) -> Weak<SceneObject> {
    for (auto& slot : mPassiveButtons)
      if (slot->skill == id) return slot->GetGameObject();
    const auto button = GetUI<BattleUILogic>().GetBattleSkillLogic().ButtonOf(id);
    return button ? button->GetGameObject()->Child(0) : nullptr;   // its own scale is the player's
  };
  std::erase_if(mUnions, [&](const Union& one) {
    const auto place = placeOf(one.result);
    // Not there yet: the note is kept for the next update.
    if (!place) return false;
    SceneObject& spark = *mSpark;
    // The spark is put at its goal first only to read that place in its parent's coordinates,
    // which the tween needs; then it goes back to the start.
    spark.SetWorldPosition(place->WorldPosition());
    const glm::vec3 to = spark.position;
    spark.SetWorldPosition(one.from);
    spark.SetActive(true);
    TweenPosition::Begin(spark, kFlight, to);
    RegisteAndStartTimer(kFlight, [this, place] {
      mSpark.SetActive(false);
      // The goal can vanish during the flight, hence the weak reference and this test.
      if (!place) return;
      place->scale = glm::vec3(1.4f);
      TweenScale::Begin(*place, kFlight, glm::vec3(1));
    });
    return true;
  });
}

// A new crate starts afresh: earlier requests no longer block a skill, unions still waiting are
// forgotten, and picking by itself is allowed again.
void DiamondBattleSkillLogic::OnEnter() {
  mHasPickRequest.clear();
  mUnions.clear();
  mSkillPool.SetActive(RoyaleSea::Here().CrateInReach() != 0);
  mSkillPackageBg.SetActive(true);
  mPicksByItself = true;
  OnContents();
}
void DiamondBattleSkillLogic::OnContents() {
  List<std::uint32_t> skills = RoyaleSea::Here().SkillsInReach();
  // Skills without a row must go before the grid is filled, as the cells read row without a test.
  std::erase_if(skills, [](std::uint32_t id) { return !SkillRow(int(id)); });
  mPickUpItems.Fill(skills.size(), [&](SkillPickUpItem& cell, int i) {
    const auto row = SkillRow(int(skills[i]));
    cell.skill = skills[i];
    cell.mBg->spriteName = FrameOf(int(skills[i]));
    cell.mIcon->path = Format("Gui/Icons/Skills/{0}", row->icon);
    cell.mName->text = row->name;
  });
}
// Folding the list also ends the automatic picking at the next AutoPick; unfolding does not bring
// it back, only OnEnter does.
void DiamondBattleSkillLogic::ClickClose() { mSkillPackageBg.SetActive(!mSkillPackageBg.IsActive()); }

// Each once, until nothing is left that he would want: when he throws one away later, he chooses the next one himself.
void DiamondBattleSkillLogic::AutoPick() {
  const auto own = PlayerShipController::GetMainPlayerController();
  const List<std::uint32_t> offered = RoyaleSea::Here().SkillsInReach();
  // Leaves the flag as it is, so picking can still begin when the crate's contents arrive after
  // OnEnter.
  if (!mPicksByItself || !own || own->IsDie() || offered.empty()) return;
  const List<std::uint32_t> wanted = RoyaleSkills::WorthTaking(offered, HeldByPlayer());
  // Once false it stays so until OnEnter.
  mPicksByItself = mSkillPackageBg.IsActive() && !wanted.empty();
  if (!mPicksByItself) return;
  for (const std::uint32_t id : wanted) {
    // AutoPick runs with each update, and a skill already asked for may still count as wanted
    // until the answer comes; without this list it would be requested over and over.
    if (mHasPickRequest.Contains(id)) continue;
    mHasPickRequest.push_back(id);
    Ask(id);
  }
}
