// The client's own events: screens, stages and battle code tell each other through the root (game_manager.h). New ones
// are a Notification beside their owner: who adds one here compiles all files again that tell or hear any.
#pragma once

enum MsgCmdType : int {   // the group that an event belongs to
  MsgType_Update_Resource = 10001,
  MsgType_Scene,
  MsgType_Logic,
  MsgType_Arena,
  MsgType_Chat,
};

// Each is sent in one group only, named above it.
enum MsgCommand : int {
  // MsgType_Update_Resource
  MsgCmd_Update_Resource_Progress, MsgCmd_Update_Resource_Finished,
  // MsgType_Scene
  MsgCmd_Login_Launcher_Successed, MsgCmd_Login_Launcher_Failed, MsgCmd_CDN_Check, MsgCmd_Scene_Load,
  MsgCmd_Scene_Progress, MsgCmd_Scene_Finished, MsgCmd_Scene_Failded, MsgCmd_Scene_Light,
  // MsgType_Logic
  MsgCmd_Login_Notice, MsgCmd_ShopMondayStateChange, MsgCmd_StorgeSearchInputChange, MsgCmd_SDKBindAccount,
  MsgCmd_Carnival_LevelUp, MsgCmd_Carnival_RewardShow, MsgCmd_Carnival_UnLockShow,
  // MsgType_Arena
  MsgCmd_PlayerKillInfo, MsgCmd_PlayerAttackHitInfo, MsgCmd_PlayerDisAttackHitInfo, MsgCmd_PlayerAttackBreakAirforce,
  MsgCmd_PlayerAttackHitBufferInfo, MsgCmd_PlayerAttackHitNoticeInfo, MsgCmd_UpdateTeamKillCount,
  MsgCmd_PlayerHangMuBeAttack, MsgCmd_EnimyAirforceFound, MsgCmd_AllAirforceDie, MsgCmd_PlayerQuickVoice,
  MsgCmd_PlayerRealVoice, MsgCmd_UpdateMapNotice, MsgCmd_PlayerDie, MsgCmd_CreateDieFlag, MsgCmd_UpdateDieFlag,
  MsgCmd_CreateFlagMultistage, MsgCmd_UpdateFlagMultistage, MsgCmd_UpdateCampReport, MsgCmd_UpdateFlagBelong,
  MsgCmd_BattleRandomTaskInit, MsgCmd_BattleRandomTaskUpdate, MsgCmd_BattleRandomTaskReLogin,
  MsgCmd_BattleCreateSkill, MsgCmd_BattleCreateSkill1, MsgCmd_BattleDeleteSkill, MsgCmd_WatchArenaStage,
  MsgCmd_BallteSmallMapUpdate, MsgCmd_SmallMapWatchArena, MsgCmd_ChangeSkillButtonPos, MsgCmd_SwapSkill,
  MsgCmd_GameTimeAdd, MsgCmd_ShowChooseSkillUI, MsgCmd_TowerHpReduce, MsgCmd_NoticeMoba, MsgCmd_NoticeMobaLocal,
  MsgCmd_NoticeMobaBossAppear, MsgCmd_NoticeMobaTransAppear, MsgCmd_NoticeMobaBossBuff, MsgCmd_NoticeMobaBossDie,
  MsgCmd_UseABInfo, MsgCmd_ZSXJTips, MsgCmd_HIdeZSXJTips, MsgCmd_SkillPackageUpdate, MsgCmd_SkillPackageEnter,
  MsgCmd_GameLoseFocus, MsgCmd_NoticePlayerDie, MsgCmd_BattleChat, MsgCmd_SetShipAutoMoveByFlag,
  MsgCmd_PlayerQiTingBeAttack, MsgCmd_EmpABSkillChange, MsgCmd_Create10SkillPos, MsgCmd_Create8SkillPos,
  MsgCmd_ResetBindSkillButton, MsgCmd_InitABSkill, MsgCmd_FestivalPVEDropSkill, MsgCmd_FestivalPVEDropSkill_UseCount,
  MsgCmd_SkillReviveSelfInfo, MsgCmd_ChangeWeather, MsgCmd_GameBattleReady, MsgCmd_GameBattleStart,
  MsgCmd_Player_LockedByMissile,
  // MsgType_Chat
  MsgCmd_Chat_Logined, MsgCmd_Chat_MsgRecive, MsgCmd_Chat_OnSessionGet, MsgCmd_Chat_OnMsgHistory,
  MsgCmd_Chat_OnTranslate,
};
