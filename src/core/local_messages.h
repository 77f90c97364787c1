// The client's own events: screens, stages and battle code tell each other through the root (game_manager.h).
#pragma once

enum MsgCmdType {   // the group that an event belongs to
  MsgType_Client_Flag = 10000,
  MsgType_Update_Resource,
  MsgType_Scene,
  MsgType_Logic,
  MsgType_Arena,
  MsgType_SLG,
  MsgType_Chat,
};

// Each is sent in one group only, named above it.
enum MsgCommand {
  // MsgType_Update_Resource
  MsgCmd_Update_Resource_Progress, MsgCmd_Update_Resource_Finished,
  // MsgType_Logic
  MsgCmd_Login_Notice,
  // MsgType_Scene
  MsgCmd_Login_Launcher_Successed, MsgCmd_Login_Launcher_Failed,
  // MsgType_Logic
  MsgCmd_ShipPaint_RecommandSkip,
  // MsgType_Scene
  MsgCmd_CDN_Check, MsgCmd_Scene_Load, MsgCmd_Scene_Progress, MsgCmd_Scene_Finished, MsgCmd_Scene_Failded,
  MsgCmd_Scene_Light,
  // MsgType_Logic
  MsgCmd_SubPartLock, MsgCmd_SubPartSelectBack, MsgCmd_OneKey, MsgCmd_DeleteGuideCack,
  MsgCmd_EnterWaterCloseButtonVisible, MsgCmd_ShopMondayStateChange, MsgCmd_StorgeSearchInputChange,
  MsgCmd_WebShopGoodsDetail,
  // MsgType_Arena
  MsgCmd_PlayerKillInfo, MsgCmd_PlayerBufferChanged, MsgCmd_PlayerAirforceBuffDel, MsgCmd_PlayerAttackHitInfo,
  MsgCmd_PlayerDisAttackHitInfo, MsgCmd_PlayerAttackBreakAirforce, MsgCmd_PlayerAttackHitBufferInfo,
  MsgCmd_PlayerAttackHitNoticeInfo, MsgCmd_UpdateTeamKillCount, MsgCmd_UpdateFlagTime, MsgCmd_UpdateFlagMultistageTime,
  MsgCmd_PlayerBeFound, MsgCmd_PlayerHangMuBeAttack, MsgCmd_EnimyAirforceFound, MsgCmd_AllAirforceDie,
  MsgCmd_PlayerQuickVoice, MsgCmd_PlayerRealVoice, MsgCmd_UpdateMapNotice, MsgCmd_PlayerDie, MsgCmd_CreateDieFlag,
  MsgCmd_UpdateDieFlag, MsgCmd_CreateFlagMultistage, MsgCmd_UpdateFlagMultistage, MsgCmd_UpdateCampReport,
  MsgCmd_UpdateFlagBelong, MsgCmd_BattleRandomTaskInit, MsgCmd_BattleRandomTaskUpdate, MsgCmd_BattleRandomTaskReLogin,
  MsgCmd_BattleWatchUpdate, MsgCmd_BattleWatchHpUPdate, MsgCmd_BattleWatchBeHit, MsgCmd_BattleCreateSkill,
  MsgCmd_BattleCreateSkill1, MsgCmd_BattleCreateDiamondSkill, MsgCmd_BattleDeleteSkill, MsgCmd_BattleCamZoomUpdate,
  MsgCmd_BattleChangeSkill, MsgCmd_WatchArenaStage, MsgCmd_BallteSmallMapUpdate, MsgCmd_SmallMapWatchArena,
  MsgCmd_ChangeSkillButtonPos, MsgCmd_SwapSkill, MsgCmd_GameTimeAdd, MsgCmd_ShowChooseSkillUI, MsgCmd_UpdateRoleCamp,
  MsgCmd_TowerHpIncrease, MsgCmd_TowerHpReduce, MsgCmd_NoticeMoba, MsgCmd_NoticeMobaLocal, MsgCmd_NoticeMobaBossAppear,
  MsgCmd_NoticeMobaTransAppear, MsgCmd_NoticeMobaBossBuff, MsgCmd_NoticeMobaBossDie, MsgCmd_UseABInfo,
  MsgCmd_ProcessNode6, MsgCmd_ZSXJTips, MsgCmd_HIdeZSXJTips, MsgCmd_SkillPackageUpdate, MsgCmd_SkillPackageEnter,
  MsgCmd_GameLoseFocus, MsgCmd_NoticePlayerDie, MsgCmd_WorldBossPlayerRelive, MsgCmd_BattleChat,
  MsgCmd_SetShipAutoMoveByFlag, MsgCmd_OpenSkyTorpedoHpUpdate, MsgCmd_OpenSkyTorpedoDie,
  MsgCmd_OpenSkyTorpedoTimeUpdate, MsgCmd_PlayerQiTingBeAttack, MsgCmd_UpdateBountyInfo, MsgCmd_EmpABSkillChange,
  MsgCmd_Create10SkillPos, MsgCmd_Create8SkillPos, MsgCmd_ResetBindSkillButton, MsgCmd_InitABSkill,
  MsgCmd_FestivalPVEDropSkill, MsgCmd_FestivalPVEDropSkill_UseCount, MsgCmd_SkillReviveSelfInfo, MsgCmd_ChangeWeather,
  MsgCmd_ChangeShip,
  // MsgType_SLG
  MsgCmd_BuffEffectProperty,
  // MsgType_Arena
  MsgCmd_GameBattleReady, MsgCmd_GameBattleStart,
  // MsgType_Logic
  MsgCmd_SDKBindAccount,
  // MsgType_SLG
  MsgCmd_SLG_BoundsUpdate, MsgCmd_SLG_PointUpdate, MsgCmd_SLG_GridClick, MsgCmd_SLG_SelectShip,
  MsgCmd_SLG_SelectComander, MsgCmd_SLG_MapDrag, MsgCmd_SLG_Jump,
  // MsgType_Chat
  MsgCmd_Chat_Logined, MsgCmd_Chat_MsgRecive, MsgCmd_Chat_MsgUpdate, MsgCmd_Chat_OnVoiceStart, MsgCmd_Chat_OnVoiceEnd,
  MsgCmd_Chat_OnSessionGet, MsgCmd_Chat_OnSessionUpdate, MsgCmd_Chat_OnMsgHistory, MsgCmd_Chat_OnMsgRoomHistory,
  MsgCmd_Chat_OnMsgRoomHistoryAll, MsgCmd_Chat_OnTranslate, MsgCmd_Chat_OnUploadFile, MsgCmd_Chat_OnUploadFileProgress,
  MsgCmd_Chat_OnDownloadFile, MsgCmd_Chat_OnDownloadFileProgress,
  // MsgType_Logic
  MsgCmd_Carnival_LevelUp, MsgCmd_Carnival_RewardShow, MsgCmd_Carnival_UnLockShow,
  // MsgType_Arena
  MsgCmd_Player_LockedByMissile,
};
