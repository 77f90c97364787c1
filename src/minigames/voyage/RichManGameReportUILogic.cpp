/*
 * Turns the voyage's log into three pages: all entries, those that count as the player's income,
 * and fights for forts. For the first two, ReloadDatas filters and sorts the shared RichManReports
 * into mEntries, and ShowItem reads them by row. The third is left to mFights, which gets its data
 * through VoyageFights from the same log. An entry's words change meaning with its EType, so the
 * helpers above each choose positions by type, and a new type has to be considered in IsIncome,
 * PictureOf and UpdateItem.
 */
#include "minigames/voyage/RichManGameReportUILogic.h"

#include "core/text/durations.h"
#include "core/text/enumeration.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/escorts.h"
#include "data/global/worldmap/rich_man.h"
#include "data/global/worldmap/voyage_places.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "minigames/voyage/voyage_texts.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRichManBox.h"
using namespace PROTO_SOCIAL_RICH_MAN;

const TemplateOf<RichManGameReportUILogic> kTemplate{"RichManGameReportFrame"};

// A word beyond the end is empty, so short entries can be read without a check at each call.
static std::string Word(const TlogData& entry, std::size_t i) {
  return i < entry.param.size() ? ToText(entry.param[i]) : "";
}
static bool IsFight(const TlogData& entry) {
  return entry.EType == EActionType_AreanAttack || entry.EType == EActionType_AreanGuard;
}
static bool IsMine(const TlogData& entry, std::size_t i) { return Word(entry, i) == Datas<Player>().RoleId(); }
static bool IsIncome(const TlogData& entry) {
  // A fight names the attacker in word 0 and the defender in word 1, and either may be the player.
  // It counts whether won or lost. Other entries count only if the player is in word 0.
  if (IsFight(entry)) return IsMine(entry, 0) || IsMine(entry, 1);
  if (!IsMine(entry, 0)) return false;
  if (entry.EType == EActionType_UseCard) {
    // Word 2 is the card's item id. Of the cards used, only the one that steals score is income;
    // an unknown item isn't.
    const auto item = FindMetaData<StdItem_Stuff>(ParseOrZero(Word(entry, 2)));
    return item && item->item_to_xxx_param1 == CardItemID_StealScore;
  }
  return entry.EType == EActionType_PassScore || entry.EType == EActionType_GetCard;
}

void RichManGameReportUILogic::ReloadDatas() {
  constexpr const char* kNames[] = {"ID_RichManReport_ZhongheName", "ID_RichManReport_ShouyiName",
                                    "ID_RichManReport_DaoguanName"};
  // The names follow the order of the page values, and there must be one for each of the Types
  // tabs.
  mPages.Fill(Types, [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(kNames[i]); });
  const int page = mPages.CurTagIndex();
  mList.SetActive(page != Daoguan);
  // A panel already on show is only refreshed, so new reports don't open it a second time.
  if (page == Daoguan) return mFights->IsVisible() ? mFights->ReloadDatas() : mFights->ShowUI(nullptr);
  mFights->HideUI();
  // Kept in a member because ShowItem needs it after this method returns, and set before mItems is
  // filled so that the rows and the entries agree.
  mEntries =
      Where(Datas<RichMan>().RichManReports, [&](const auto& entry) { return page == Zhonghe || IsIncome(*entry); });
  Sort(mEntries, [](auto& a, auto& b) { return a->LogTime > b->LogTime; });
  mItems.Fill(mEntries.size());
}
void RichManGameReportUILogic::OnPage(int) { ReloadDatas(); }
void RichManGameReportUILogic::ShowItem(Item& item, int row) {
  item.UpdateItem(*mEntries[std::size_t(row)], mPages.CurTagIndex());
}

// Fights for forts

static List<Ref<TlogData>> Fights() {
  List<Ref<TlogData>> fights =
      Where(Datas<RichMan>().RichManReports, [](auto& entry) { return IsFight(*entry) && IsIncome(*entry); });
  // Oldest first, the reverse of the order on the other two pages.
  Sort(fights, [](auto& a, auto& b) { return a->LogTime < b->LogTime; });
  return fights;
}
int VoyageFights::Count() const { return int(Fights().size()); }
// The fights are gathered and sorted anew on each call, so an index holds only while the log stays
// the same, and it must be below Count().
VoyageFights::Report VoyageFights::ReportAt(int index) const {
  const TlogData& entry = *Fights()[std::size_t(index)];
  // Word 4 is "1" if the attacker won and "2" if the defender did. A player who defended and finds
  // "2" there has therefore won.
  const bool isAttacker = IsMine(entry, 0);
  return {.fight = Word(entry, 3),
          .text = FormReport(entry),
          .place = Voyage::GetRuleLatticeName(Word(entry, 2)),
          .time = std::uint32_t(entry.LogTime),
          .isWon = Word(entry, 4) == (isAttacker ? "1" : "2"),
          .isDefence = !isAttacker};
}
Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA> VoyageFights::FightOf(const std::string& id) const {
  return Datas<Escorts>().GetPlunderFightData(id);
}

static std::string PictureOf(const TlogData& entry) {
  // The square's number is word 2 in a fight, word 0 for a found item and word 1 otherwise. Card,
  // start and end entries return a fixed picture before it is used.
  const std::size_t place = IsFight(entry) ? 2 : entry.EType == EActionType_GetItem ? 0 : 1;
  switch (entry.EType) {
    case EActionType_UseCard:
    case EActionType_GetCard:
    case EActionType_TouchCard: return "card_1";
    case EActionType_GameStart: return "icon_start";
    case EActionType_GameEnd: return "icon_end";
    default: break;
  }
  const auto box = Voyage::BoxOf(ParseOrZero(Word(entry, place)));
  return box ? box->BoxResource3 : "grid_sea";
}
void RichManGameReportUILogic::Item::UpdateItem(const TlogData& entry, int page) {
  mTimeValue->text = GameUtil::FormatTimeToStr(entry.LogTime, TimeFormat::YMDHMS);
  mIcon->spriteName = PictureOf(entry);
  const bool isToll = entry.EType == EActionType_PassScore && IsMine(entry, 0);
  const bool isTheft = entry.EType == EActionType_UseCard && IsIncome(entry);
  // The amount is word 2 for a toll and word 4 for a theft. isTheft needs no separate test of the
  // player, since IsIncome has made it.
  mReward->text = isToll || isTheft ? "+" + Localise("ID_RichManGameReportPassMoney", Word(entry, isToll ? 2 : 4)) : "";
  // On the income page a toll is told by its square, word 1, and the player named by word 3;
  // everywhere else the general report text is used.
  mDesc->text = isToll && page == Shouyi
                    ? Labelled(Voyage::GetRuleLatticeName(Word(entry, 1)),
                               Localise("ID_RichManGameReportPassDesc", GatPlayerName(Word(entry, 3))))
                    : FormReport(entry);
}
