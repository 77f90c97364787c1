// Fills templates such as "<a=1,b=warship_name> joins": the first value is the id of a ship.
#include "ui/notices/notice_texts.h"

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
#include "tables/StdNotice.h"
#include "tables/StdSLGCountry.h"
#include "tables/StdSLGCountryJob.h"
#include "tables/StdSLGWarCountry.h"
#include "tables/StdSLGWarMap.h"
#include "tables/StdServerName.h"
#include "ui/common/places_in_texts.h"

// Builds the text of an announcement from a row of StdNotice and a list of raw values.
// FormatContent chooses the source, and Tell fills the row's places one by one, turning each value
// into words with the function that kValues has for the type of the place. The Teller passed along
// decides how much of that table is in reach. A server without a row is shown by its raw value.
static std::string ServerName(const std::string& param) {
  const auto server = FindMetaData<StdServerName>(ParseStrict<int>(param));
  return server ? ToText(server->servername) : param;
}
static std::string MapPlace(const std::string& param) {
  const auto place = FindMetaData<StdSLGWarMap>(ParseStrict<int>(param));
  // A place without a row gives an empty text, not the raw value.
  return place ? Format("({0},{1})", place->X, place->Y) : "";
}

static std::string CountryOnMap(const std::string& param) { return Localise(NameIn(param, &StdSLGWarCountry::des)); }

// Who tells it knows the values from there on: the first is the chat's own, the next five the social server's.
enum Teller { InChat = 0, OnTicker = 1, OfLobby = 6 };
// The order matters, because a Teller is the index at which its part of the table begins. InChat
// sees all eleven entries, OnTicker skips the first, and OfLobby starts at item_number and has the
// last five. That is why slgCountry_name stands here twice: the first is in reach of InChat alone.
// Worked values: a percentage of 1250 becomes 12.5, and a slg_build of 4 becomes the key
// ID_SLGWAR_Title005.
static const PlaceValue kValues[] = {
    {"slgCountry_name", CountryOnMap},
    {"server", ServerName},
    {"time",
     [](const std::string& param) { return ToText(LocalTime(ParseStrict<std::int64_t>(param)), "yyyy/MM/dd HH:mm"); }},
    {"percentage", [](const std::string& param) { return ToText(ParseStrict<int>(param) / 100.f) + "%"; }},
    {"slg_build",
     [](const std::string& param) { return Localise(Format("ID_SLGWAR_Title{0:D3}", ParseStrict<int>(param) + 1)); }},
    {"slg_build_XY", MapPlace},
    {"item_number", [](const std::string& param) { return ToText(ParseStrict<std::uint32_t>(param)); }},
    {"sea_name", [](const std::string& param) { return NameIn(param, &StdClanWarsArea::AreaName); }},
    {"slgCountry_job", [](const std::string& param) { return NameIn(param, &StdSLGCountryJob::des1); }},
    {"slgCountry_name", [](const std::string& param) { return NameIn(param, &StdSLGCountry::des); }},
    {"pokerRoom_name", [](const std::string& param) { return NameIn(param, &StdDDZArena::RoomName); }},
};

static std::string Tell(std::uint32_t id, const List<Text>& params, Teller teller) {
  const auto row = GetMetaData<StdNotice>(int(id));
  if (!row) return "";
  const auto known = std::span(kValues).subspan(teller);
  // The callback can't stop FillPlaces, so it notes the failure here and the whole text is dropped
  // at the end.
  bool isBroken = false;
  const std::string text = FillPlaces(ToText(row->describe), [&](const std::string& place) -> std::string {
    const Place read = ReadPlace(place, ",");   // "<a=1,b=char>"
    // Places count from 1: "a=1" reads params[0]. The list must be at least as long as the highest
    // number in the template.
    if (!read.type.empty()) return ValueOf(known, read.type, params[read.number - 1]);
    LogError(Ui, "announcement {0} has a place without a type: {1}", id, place);
    isBroken = true;
    return "";
  });
  return isBroken ? "" : text;
}

std::string FormatNotice(std::uint32_t id, const List<Text>& params, bool isNews) {
  return Tell(id, params, isNews ? InChat : OfLobby);
}

std::string FormatContent(const NoticeItem& notice) {
  // A ready text goes before a template. If neither of the first two is set, mNoticeSocialData has
  // to be, as it is read without a test.
  if (notice.mNoticeContentData) return Localise(notice.mNoticeContentData->Text.Get());
  if (notice.mNoticeData) return FormatNotice(notice.mNoticeData->TemplateId, notice.mNoticeData->Params);
  return Tell(notice.mNoticeSocialData->TemplateID, notice.mNoticeSocialData->Params, OnTicker);
}
