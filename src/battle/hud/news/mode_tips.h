// What happens on the map beside the fight: a boss has come, a wave is on its way, tasks of the first battles.
#pragma once
#include "battle/handlers/session.h"
#include "battle/hud/Hears.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class ShipController;
enum class BATTLE_INFO_PVE_INFO_TYPE { BOSS, TRANSPORT, TimeTips };

class ModeTips : public GUIGridCell {
 public:
  void Init() override;
  void Update();   // every tenth of a second

  void AddPVPInfo(BATTLE_INFO_PVE_INFO_TYPE type, const std::string& name, float seconds,
                  const std::string& roleid = "",
                  std::uint32_t param = 0);   // seconds -1: it stays
  void RemovePveTimeTipsInfo(BATTLE_INFO_PVE_INFO_TYPE type, std::uint32_t param);

 private:
  struct BattleInfoPvpInfoData {
    BATTLE_INFO_PVE_INFO_TYPE type;
    std::string name, roleid;
    double startTime;
    float endTime;         // seconds that it lasts; -1: for ever
    std::uint32_t param;   // of StdPveDialog
  };
  struct BattleInfoPvpInfo : GUIGridCell {
    Child<Sprite> mBg{this, "."}, mSign{this, "Sign"};
    Child<Label> mLabel{this, "Label"};
  };
  struct BattleGuideTask : GUIGridCell {
    Child<Label> mName{this, "Label"};
    Node mSprFlag{this, "Tick"};
  };
  static std::string TextOf(const BattleInfoPvpInfoData& tip);
  static bool IsAbout(const BattleInfoPvpInfoData& tip, const ShipController& boss);
  void OnMobaBossAppear(const Any& boss);
  void OnMobaTransAppear(const Any& name);
  void OnMobaBossBuff(const Any& boss);
  void OnMobaBossDie(const Any& boss);
  void OnZSXJTips();
  void OnHideZSXJTips();
  void OnTimeTips(const PROTO_ARENA_LOGIC::TSM_ADJUST_ENV_VALUE& value);
  void OnZombieTime(const PROTO_ARENA_LOGIC::TSM_ADJUST_ENV_VALUE& value);
  void ShowGuideTasks();

  GUIGrid<BattleInfoPvpInfo> mPvpInfo{this, "PVPInfoGrid", "Tip"};
  GUIGrid<BattleGuideTask> mGuideTask{this, "GuideTaskGrid", "Task"};
  Node mZSXJObject{this, "ZSXJ"};
  Child<Label> mZSXJTips{this, "EffectLabel"};
  Hears mEvents[6]{{this, MsgCmd_NoticeMobaBossAppear, &ModeTips::OnMobaBossAppear},
                   {this, MsgCmd_NoticeMobaTransAppear, &ModeTips::OnMobaTransAppear},
                   {this, MsgCmd_NoticeMobaBossBuff, &ModeTips::OnMobaBossBuff},
                   {this, MsgCmd_NoticeMobaBossDie, &ModeTips::OnMobaBossDie},
                   {this, MsgCmd_ZSXJTips, &ModeTips::OnZSXJTips},
                   {this, MsgCmd_HIdeZSXJTips, &ModeTips::OnHideZSXJTips}};
  List<BattleInfoPvpInfoData> mPvpInfoList;
  Dict<int, double> mTaskEnds;   // until when a task of the first battles is shown
};
