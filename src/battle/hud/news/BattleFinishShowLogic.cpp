// Shows the banner for the side that has won.
#include "battle/hud/news/BattleFinishShowLogic.h"

#include "core/device/game_quality.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/matches/arena.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_ARENA_LOGIC.h"

void BattleFinishShowLogic::ShowUI(const Any& victory) {
  Screen::ShowUI(victory);
  CameraEffectManager::EnableCameraBlur();   // until the scene ends
  for (const Node* banner : {&goSuccess, &goFail, &goWatch_blue, &goWatch_red}) banner->SetActive(false);
  const auto* message = victory.TryGet<Ref<PROTO_ARENA_LOGIC::TSM_SEND_VICTORY_CAMP>>();
  if (!message || !*message) return;
  const std::uint32_t winner = std::uint32_t((*message)->camp_id);
  const bool hasWon = winner == Datas<Arena>().GetMyLoadingCamp();
  const bool looksOn = bool(Datas<Arena>().GameWatch);   // who was sunk for good has a side still
  const Node& banner = looksOn ? (winner == 1 ? goWatch_blue : goWatch_red) : hasWon ? goSuccess : goFail;
  banner.SetActive(true);
  banner->scale = glm::vec3(1.6f);
  TweenValue::Begin(*banner).Scale(*banner, glm::vec3(1), 0.3f);
  GameQuality::ChangeAudioBGMMusic(hasWon || looksOn ? "victory" : "defeat");
}
