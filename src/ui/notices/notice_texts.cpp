// Fills templates such as "<a=1,b=warship_name> joins": the first value is the id of a ship.
#include "ui/notices/notice_texts.h"

#include "core/lookups/crew_names.h"
#include "core/lookups/ship_names.h"
#include "core/text/dates.h"
#include "data/global/social/notices.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "tables/StdClanWarsArea.h"
#include "tables/StdDDZArena.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tables/StdNotice.h"
#include "tables/StdSLGCountry.h"
#include "tables/StdSLGCountryJob.h"
#include "tables/StdSLGWarMap.h"
#include "tables/StdServerName.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

template <class T, class Column>
static std::string NameIn(const std::string& param, Column T::*column, int step = 0) {
  const auto row = GetMetaData<T>(ParseStrict<int>(param) + step, false);
  return row ? ToText((*row).*column) : "";
}

static std::string ServerName(const std::string& param) {
  const auto server = GetMetaData<StdServerName>(ParseStrict<int>(param), false);
  return server ? server->servername : param;
}
static std::string MapPlace(const std::string& param) {
  const auto place = GetMetaData<StdSLGWarMap>(ParseStrict<int>(param), false);
  return place ? Format("({0},{1})", place->X, place->Y) : "";
}

// What a value stands for, by its type in the template. The last ones are known in announcements of the social server.
static const struct {
  std::string_view type;
  std::string (*value)(const std::string& param);
  bool isSocial = false;
} kValues[] = {
    {"text_name", [](const std::string& param) { return Localise(param); }},
    {"char", [](const std::string& param) { return param; }},
    {"item_number", [](const std::string& param) { return ToText(ParseStrict<std::uint32_t>(param)); }},
    {"wea_name", [](const std::string& param) { return NameIn(param, &StdWeapon::name); }},
    {"warship_name", [](const std::string& param) { return NameIn(param, &StdWarship::name); }},
    {"item_name", [](const std::string& param) { return NameIn(param, &StdItem_Stuff::item_name); }},
    {"sea_name", [](const std::string& param) { return NameIn(param, &StdClanWarsArea::AreaName); }},
    {"warship_type", [](const std::string& param) { return GameUtil::GetShipTypeName(ParseStrict<int>(param)); }},
    {"slgCountry_job", [](const std::string& param) { return NameIn(param, &StdSLGCountryJob::des1); }},
    {"slgCountry_name", [](const std::string& param) { return NameIn(param, &StdSLGCountry::des); }},
    {"member_type", [](const std::string& param) { return GameUtil::GetMemberTypeName(ParseStrict<int>(param), -1); }},
    {"wer_name", [](const std::string& param) { return NameIn(param, &StdMemberProp::member_name); }},
    {"commander_stage", [](const std::string& param) { return NameIn(param, &StdMemberRank::rank_name, 1); }},
    {"commander_rank", [](const std::string& param) { return NameIn(param, &StdMemberRank::rank_name, 1); }},
    {"pokerRoom_name", [](const std::string& param) { return NameIn(param, &StdDDZArena::RoomName); }},
    {"server", ServerName, true},
    {"time",
     [](const std::string& param) { return ToText(LocalTime(ParseStrict<std::int64_t>(param)), "yyyy/MM/dd HH:mm"); },
     true},
    {"percentage", [](const std::string& param) { return ToText(ParseStrict<int>(param) / 100.f) + "%"; }, true},
    {"slg_build",
     [](const std::string& param) { return Localise(Format("ID_SLGWAR_Title{0:D3}", ParseStrict<int>(param) + 1)); },
     true},
    {"slg_build_XY", MapPlace, true},
};

static std::string ValueOf(std::string_view type, const std::string& param, bool isSocial) {
  for (const auto& known : kValues)
    if (known.type == type && (isSocial || !known.isSocial)) return known.value(param);
  return "";
}

// Walks through a template once: what was put in is never read again, or a player's name could hold places of its own.
namespace {
class Template {
 public:
  Template(std::uint32_t id, const List<Text>& params, bool isSocial) : mId(id), mParams(params), mIsSocial(isSocial) {}

  std::string Fill(std::string_view text) {
    std::string filled;
    while (true) {
      const std::size_t open = text.find('<'), close = text.find('>', open);
      if (open == text.npos || close == text.npos) return filled + std::string(text);
      filled += text.substr(0, open);
      filled += InPlaceOf(std::string(text.substr(open, close + 1 - open)));
      if (mIsBroken) return "";
      text.remove_prefix(close + 1);
    }
  }

 private:
  static constexpr std::size_t kMostPlaces = 6;

  std::string InPlaceOf(const std::string& place) {
    if (const std::string* known = mKnown.TryGet(place)) return *known;
    if (mKnown.Count() == kMostPlaces || mIsOver) return place;
    std::string value = place;
    mIsOver = !Guard("an announcement", [&] { value = Read(place); });
    if (!mIsOver) mKnown[place] = value;
    return value;
  }

  std::string Read(const std::string& place) {   // "<a=1,b=char>"
    const List<std::string> parts = Split(place.substr(1, place.size() - 2), ",");
    if (parts.size() < 2) {
      LogError(Ui, "announcement {0} has a place without a type: {1}", mId, place);
      mIsBroken = true;
      return "";
    }
    const auto behind = [](const std::string& part) { return part.substr(part.find('=') + 1); };
    const std::size_t number = ParseOrZero<std::uint32_t>(behind(parts[0]));
    return ValueOf(behind(parts[1]), mParams[number - 1], mIsSocial);
  }

  const std::uint32_t mId;
  const List<Text>& mParams;
  const bool mIsSocial;
  Dict<std::string, std::string> mKnown;   // places that were met, and what stands there now
  bool mIsBroken = false, mIsOver = false;
};
}

static std::string Filled(std::uint32_t id, const List<Text>& params, bool isSocial) {
  const auto row = GetMetaData<StdNotice>(int(id));
  return row ? Template(id, params, isSocial).Fill(ToText(row->describe)) : "";
}

std::string FormatContent(const NoticeItem& notice) {
  if (notice.mNoticeContentData) return Localise(notice.mNoticeContentData->Text.Get());
  if (notice.mNoticeData) return Filled(notice.mNoticeData->TemplateId, notice.mNoticeData->Params, false);
  return Filled(notice.mNoticeSocialData->TemplateID, notice.mNoticeSocialData->Params, true);
}
