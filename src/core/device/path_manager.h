// Where things are: the folder that the client may write to, and the paths of everything that is loaded by name.
#pragma once
#include "engine/device/files.h"
#include "engine/lang/format.h"

namespace PathManager {
// The "/" at the end matters: GetLoadingPath and the others below append their folders without
// one, and would otherwise run two names together.
inline std::string GetPersistentPath() { return PersistentFolder(); }   // ends in "/"
// This path and the two below are whole folders inside the writable one, and each ends in "/", so
// a file's name can be appended directly. The functions only put text together; they create no
// folder.
std::string GetResourceCachePath();
std::string GetLoadingPath();
std::string GetDepotNoticeBoardPath();

// GetPvePicPath("7") is "Gui/Icons/pve/7".
struct ResourcePath {
  // Only the pointer is kept, so the text must outlive the object; the literals below last for the
  // whole run.
  const char* pattern;
  // Each {0} takes the same name, and a pattern may hold it twice: GetShipModeNewPath("a") gives
  // "Models/Ships/HighModuleShips/a/a". Nothing checks here whether something lies at that path.
  std::string operator()(const FormatValue& name) const { return FormatTexts(pattern, {name}); }
};

// These are constants, not functions, though they are called like them: GetBuffIconPath("3") gives
// "Buff/3". The same holds for the groups below. Their paths are relative and do not start at the
// writable folder, unlike what GetLoadingPath returns. Several names may share one pattern, as
// GetItemIconPath and GetMedalWallPath do; whoever moves one kind of picture changes just its own
// pattern, and should see whether the others move with it.
inline constexpr ResourcePath GetSoundPath{"Sounds/{0}"}, GetUIParticlePath{"Particles/ParticlesUI/{0}"},
    GetGameParticlePath{"Particles/ParticlesCommon/{0}"}, GetBuffIconPath{"Buff/{0}"};

// Scenes, models and timelines
inline constexpr ResourcePath GetAssetBundleScene{"Scenes/Levels/{0}"}, GetRemoteScenePath{"RemoteScene/{0}"},
    GetABScenePath{"Scene/{0}"}, GetGuideModelPath{"Models/GuideModel/{0}"},
    GetActivityModelPath{"Models/Activity/{0}"},
    GetShipModeNewPath{"Models/Ships/HighModuleShips/{0}/{0}"},   // by StdWarship.res_id
    GetShipCollisionPath{"Models/Ships/HighModuleShips/{0}/Collision"}, GetShipWavePath{"Models/Ships/Waves/{0}"},
    GetShipWeaponPath{"Models/Ships/Weapons/{0}/{0}"}, GetNavalBuildPath{"Models/NavalBuildings/{0}"},
    GetTimelineNodePath{"Models/TimelineNode/{0}"}, GetShipModeLight{"Models/SnapshotLight/{0}"},
    GetParticlesTex{"Particles/Res/uitextures/{0}"}, GetTimelineChuanwuPath{"TimeLineAssets/Chuanwu/{0}"},
    GetTimelineChoujiangPath{"TimeLineAssets/Choujiang/{0}"}, GetTimelineShipShowPath{"TimeLineAssets/prefab/Show/{0}"},
    GetTimelineShipEndPath{"TimeLineAssets/prefab/End/{0}"};

// Screens and widgets
inline constexpr ResourcePath GetGuiconPath{"Gui/{0}"}, GetNavalBuildScenePath{"Gui/NavalPortBuildingScene/{0}"},
    GetGuidePath{"Gui/Battle/Guide/{0}"}, GetGuideSecretaryCosplayPath{"Gui/SkeletonAnimation/Wendrell/{0}"},
    GetSkeletonAnimationDataAssetPath{"Gui/SkeletonAnimation/{0}_SkeletonData"},
    GetBattlePrefabPath{"Gui/BattlePrefab/{0}"}, GetMainFrameSubPath{"Gui/DepotPrefab/MainFrameSub/{0}"},
    GetShowSubPath{"Gui/DepotPrefab/ShowSub/{0}"}, GetNewPlayerGiftBjPath{"Gui/NewPlayerGiftBj/{0}"};

// Icons under "Gui/Icons/"
inline constexpr ResourcePath GetItemIconPath{"Gui/Icons/Items/{0}"}, GetExtraPartIconPath{"Gui/Icons/Items/{0}"},
    GetSubPartsIconPath{"Gui/Icons/Items/{0}"}, GetMedalWallPath{"Gui/Icons/Items/{0}"},
    GetCoinIconPath{"Gui/Icons/WebshopIcons/shangchnegdaibi_{0}"},
    GetMilitaryRankIconPath{"Gui/Icons/MilitaryRank/{0}"},
    GetNewMilitaryRankIconPath{"Gui/Icons/MilitaryRankSmall/{0}"},
    GetNavalSkinIconPath{"Gui/Icons/NavalPort/SkinBuilding/{0}"},
    GetNavalBuildingSkinIconPath{"Gui/Icons/NavalPort/SkinBuildingType/{0}"},
    GetOceanCenterExplorerIcon{"Gui/Icons/NavalPort/OceanCenter/{0}"},
    GetCastShipSystemIcon{"Gui/Icons/CastshipIcon/{0}"}, GetSkillIconPath{"Gui/Icons/Skills/{0}"},
    GetScienceIconPath{"Gui/Icons/Science/{0}"}, GetBattleMiniMapPath{"Gui/Icons/MiniMap/{0}"},
    GetBattleLoadingMiniMapPath{"Gui/Icons/LoadingMiniMap/{0}"}, GetPartsIconPath{"Gui/Icons/Parts/{0}"},
    GetPaintIconPath{"Gui/Icons/Decals/{0}"}, GetShipIntroIconPath{"Gui/Icons/ShipTree/{0}"},
    GetIconHeadPath{"Gui/Icons/Head/{0}"}, GetPvePicPath{"Gui/Icons/pve/{0}"}, GetPeriodPicPath{"Gui/Icons/Period/{0}"},
    GetRichManGamePath{"Gui/Icons/RichManGame/{0}"}, GetStarCardIconPath{"Gui/Icons/StarMap/{0}"},
    GetIncresaeShipPropIconPath{"Gui/Icons/ShipProp/{0}"};

// Textures under "Gui/Textures/"
inline constexpr ResourcePath GetGUITexturePath{"Gui/Textures/{0}"}, GetVideoBkPath{"Gui/Textures/{0}"},
    GetDianJinBGPicPath{"Gui/Textures/{0}"}, GetMapSmallPath{"Gui/Textures/{0}"},
    GetTerritorialWarPic{"Gui/Textures/TerritorialWar/{0}"}, GetTerritorialWarPath{"Gui/Textures/TerritorialWar/{0}"},
    GetNewTerritorialWarPath{"Gui/Textures/TerritorialWar/NewUI/{0}"}, GetKeepsakeIconPath{"Gui/Textures/Keepsake/{0}"},
    GetCommanderEquipIconPath{"Gui/Textures/256/CommanderEquip/{0}"},
    GetGUILuckyShootingPath{"Gui/Textures/256/luckyshooting/{0}"},
    GetShipCosplayTexturePath{"Gui/Textures/512/Cosplay/{0}"}, GetPokemonPath{"Gui/Textures/512/Pokemon/{0}"},
    GetTrainingMapTexturePath{"Gui/Textures/512/TrainingMap/{0}"},
    GetActivityOpenBoxPath{"Gui/Textures/1024/ActivityOpenBox/{0}"},
    GetSupportOfficerPath{"Gui/Textures/1024/SupportOfficer/{0}"},
    Get2048Announcement{"Gui/Textures/2048/Announcement/{0}"},
    Get2048MilitarySuppliesRaffleAssemble{"Gui/Textures/2048/MilitarySuppliesRaffleAssemble/{0}"},
    Get2048CollectingShips{"Gui/Textures/2048/CollectingShips/{0}"},
    GetLotteryCorePath{"Gui/Textures/2048/CommanderEquipLottery/{0}"},
    GetPokemonGroupTitleBgPath{"Gui/Textures/2048/PetCollect/{0}"}, GetActivityBGPath{"Gui/Textures/2048/Activity/{0}"},
    GetActivityNavigationPath{"Gui/Textures/2048/ActivityNavigation/{0}"},
    GetActivitySmallGameFishing{"Gui/Textures/2048/ActivitySmallGameFishing/{0}"},
    GetRedPacketTexturePath{"Gui/Textures/2048/RedPacket/{0}"}, GetMatchBaseMap{"Gui/Textures/MatchMap/{0}"},
    GetTeamMatchModePath{"Gui/Textures/FullServiceTeam/{0}"},
    GetRedPackageTexturePath{"Gui/Textures/RedPackageIcon/{0}"},
    GetShipCombatRecord{"Gui/Textures/ShipCombatRecord/{0}"},
    GetCongratulationsPath{"Gui/Textures/Congratulations/{0}"}, GetChainPackPicPath{"Gui/Textures/ChainPackage/{0}"},
    GetUserTitlePath{"Gui/Textures/UserTitle/{0}"}, GetUserArenaEffectPath{"Gui/Textures/UserArenaEffect/{0}"},
    GetUserFramePath{"Gui/Textures/UserFrame/{0}"}, GetPeriodTexturePath{"Gui/Textures/PeriodActivity/{0}"},
    GetFunctionPreviewTexturePath{"Gui/Textures/jiaocheng/{0}"}, GetModeSelectIconPath{"Gui/Textures/ModeSelect/{0}"},
    GetNewGuideSelectShipTypeIconPath{"Gui/Textures/NewGuide/{0}"}, GetStarMapTexPath{"Gui/Textures/StarAtlasUI/{0}"},
    GetSLGTexturePath{"Gui/Textures/DazuZaVare/{0}"}, GetTimeGiftIconPath{"Gui/Textures/LimitedTimeGift/{0}"},
    GetDDZBG{"Gui/Textures/QiPaiGame/{0}"}, GetGUIFestivalTexturePath{"Gui/Textures/FestivalMain/{0}"},
    GetTaskChainTexturePath{"Gui/Textures/TaskChain/{0}"}, GetNavigationTexturePath{"Gui/Textures/Navigation/{0}"},
    GetCultivateTexturePath{"Gui/Textures/Cultivate/{0}"};

// This path has no name to fill in, so it is plain text and is used without a call.
inline constexpr const char* kCloudEffectPath = "Gui/DepotPrefab/CloudEffectFrame";
// Takes two parts, which ResourcePath cannot, as it fills in a single name: ("a", "b") gives
// "ScenesRes/a/b".
inline std::string GetScenesRes(std::string_view scene, std::string_view res) {
  return Format("ScenesRes/{0}/{1}", scene, res);
}

// Costumes of a ship: their picture, and their model; empty for those that a store must not see while it looks on.
std::string GetShipCosplayPicPath(std::string_view res_id, std::string_view pcname);
// For the same ship and name this gives the same text as GetShipCosplayPicPath, or nothing at all,
// so callers must check for an empty path before they load.
std::string GetShipCosplayModePath(std::string_view res_id, std::string_view pFname);
// A ship's picture; with a role, the one that was rendered for that player's ship.
std::string GetShipIconPath(int shipID, const std::string& roleid = "");
}
