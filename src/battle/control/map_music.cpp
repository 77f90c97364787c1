#include "battle/control/map_music.h"

#include "battle/control/ActorController.h"
#include "core/device/game_quality.h"
#include "core/game_manager.h"
#include "core/sound/sound_player.h"
#include "core/stages/stage_manager.h"
#include "data/global/matches/arena.h"
#include "data/global/player/server_settings.h"
#include "messages/PROTO_ARENA_LOADING.h"

static int MusicOf(StageType stage) {   // of StdMapMusic; 0: the battle's map says
  switch (stage) {
    case StageType_Login: return 1;
    case StageType_Depot: return 2;
    case StageType_Guide: return 3;
    case StageType_SLG: return 99;
    default: return 0;
  }
}
static bool Play(const std::string& music) {   // false: there is none of that name
  if (music.empty() || !SoundPlayer::GetCachedAudioClip(music)) return false;
  GameQuality::ChangeAudioBGMMusic(music);
  return true;
}

// Each map has its own; where it has none, that of all seas. A stage without one keeps what its scene plays.
void PlayMapMusic() {
  constexpr int kOfBattles = 4;
  const StageType stage = GameManager::StageManager().GetCurStageType();
  if (const int own = MusicOf(stage)) {
    const std::string music = GetMapMusic(own);
    if (stage == StageType_Depot) Datas<LobbyFlags>().DepotMainBgmName = music;
    return void(Play(music));
  }
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (stage != StageType_Arena || !battle) return;
  if (!Play(GetMapMusic(int(battle->map_id))) && !Play(GetMapMusic(kOfBattles))) Play("bgm3");
}
