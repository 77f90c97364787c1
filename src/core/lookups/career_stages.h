// Numbers in the rules of the career: StdCampaignCheckPoint and StdCampaignAward.
#pragma once

enum StageKind { NormalStage = 1, EliteStage, BossStage };   // type
constexpr int kClosedStage = 1;                              // `open`: not in this version
enum AwardKind { FirstPassAward = 1, ChanceAward };          // awardType; others always come
