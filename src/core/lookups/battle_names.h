// What screens show of battles: modes, difficulties, ranks of the ladder, and the lines of the report. Sprites go by
// name; unknown numbers give an empty text unless said otherwise.
#pragma once
#include <string>

#include "engine/lang/ref.h"

struct StdGlobalTypeAll;
struct StdSports;

namespace GameUtil {
// Lines of the report, by EReportFieldID (report_fields.h). Some have a sprite and a text for the battle, others an
// icon and a text for the table that follows it.
std::string GetBattleReportFieldSprite(int fieldId);
std::string GetBattleReportFieldText(int fieldId);
std::string GetBattleReportFieldIcon(int fieldId);
std::string GetBattleReportFieldText1(int fieldId);

std::string GetBattleModeName(int type);
std::string GetBattleModeDesc(int type, int camp = 0);   // how to win; who defends flags has rules of his own
std::string GetPveDifficultyName(int difficulty);
std::string GetPveDifficultyName(Row<StdGlobalTypeAll> typeAll, int pveId);
std::string GetPveDifficultyBg(int difficulty);
std::string GetPlayTypeName(int nType);   // of rooms; unknown ones: conquest
std::string GetRoomBattleModeName(int nType);
std::string GetRoomConveRoomMode(int type);

std::string GetSprotsIconName(int rankLevelId, int type);              // ranks of the ladder
std::string GetLadderParagraphIconName(const StdSports& sportsData);   // the step within the rank
std::string GetBountyNumSprite(int number);
}
