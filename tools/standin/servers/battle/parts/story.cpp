// Courses begin with words, and cards that captains read while nothing moves; scenarios have news to tell.
#include "data/global/battle/battle_state.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/world/message_text.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
// Sends prepared messages and lets captains hold the battle. Begin opens a course with its
// dialogue; OnSuspend holds or releases the battle if MayStop agrees. Step goes through the
// scenario's news in order, with mTold as the place reached, and sends each when the battle has
// lasted long enough. News that creates a skill also changes the ship here, so that the server
// knows of it before captains are told.
class Story : public Part {
 public:
  using Part::Part;
  void Begin() override;
  void OnSuspend(std::uint32_t, const TCM_SUSPEND& wish);
  void Step(float) override;

 private:
  bool MayStop(std::uint32_t index) const;
  void Give(const TSM_CREATE_SKILL& news);   // she may use it
  std::size_t mTold = 0;                     // of the scenario's news
};
const Words kStory{{CM_SUSPEND, &Story::OnSuspend}};
}

void Story::Begin() {
  // Map 12 begins with dialogue 20120.
  const std::uint32_t first = 10 * mBattle.wishes.map + 20000;   // StdPveDialog
  if (mBattle.wishes.mode == WARSHIP::emBattleType_NewPlayerGuide)
    Tell(SM_ADJUST_ENV_VALUE, {.type = WARSHIP::Dialog, .id = first});
}

// Whoever could stop others' battles would keep them there until they leave, and lose them.
bool Story::MayStop(std::uint32_t index) const {
  // Captains without a home don't count: one player among them may stop the battle, two players
  // may not, except in the guide.
  const auto players = std::ranges::count_if(mBattle.Captains(), [](const auto& one) { return one.home.has_value(); });
  return mSea.Find(index) && (players < 2 || mBattle.wishes.mode == WARSHIP::emBattleType_NewPlayerGuide);
}
void Story::OnSuspend(std::uint32_t index, const TCM_SUSPEND& wish) {
  // A wish for the state that already holds is dropped, so it isn't announced twice. The cast lets
  // any nonzero state count as true.
  if (!mBattle.IsRunning() || bool(wish.state) == mBattle.IsHeld() || !MayStop(index)) return;
  Tell(SM_BATTLE_STATE,
       {.state = std::uint32_t(wish.state ? BattleSceneStatus_FightReady : BattleSceneStatus_Fighting)});
  mBattle.Hold(wish.state);
}

void Story::Give(const TSM_CREATE_SKILL& news) {
  // News for a ship that isn't there, or without skill_info, changes nothing.
  if (const Ship* ship = mSea.Find(news.UnitIndex); ship && news.skill_info)
    mBattle.The<Skills>().Of(*ship).push_back({.id = news.skill_info->StdSkillID, .left = news.skill_info->count_left});
}
void Story::Step(float) {
  const List<Wishes::News>& all = mBattle.wishes.news;
  // A loop, because several may fall due in one step. The list must be sorted by time: one due at
  // 10 that stands behind one due at 30 waits until 30.
  while (mTold < all.size() && mBattle.Lasted() >= all[mTold].after) {
    const Wishes::News& news = all[mTold++];
    // The text is encoded anew for each captain, so that "$ship" becomes his own ship.
    const auto bodyFor = [&](std::uint32_t ship) {
      return news.body ? EncodeText(*news.body, Replace(news.text, "$ship", std::to_string(ship))) : "";
    };
    // For the server's own copy, "$ship" stands for ship 1.
    if (news.command == SM_CREATE_SKILL) Give(Decode<TSM_CREATE_SKILL>(bodyFor(1)));
    // Since mTold has moved on, whoever loads later doesn't get this news from here.
    for (const SeaCaptain& captain : mBattle.Captains())
      if (captain.hasLoaded && captain.say) captain.say(news.command, bodyFor(captain.index));
  }
}
}
