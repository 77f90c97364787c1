// Writes letters out.
#include "social/mail/mail_texts.h"

#include "core/lookups/player_names.h"
#include "core/lookups/ship_names.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "core/text/typed_text.h"
#include "data/global/market/goods_payload.h"
#include "data/global/player/money.h"
#include "data/global/social/mail.h"
#include "engine/lang/localise.h"
#include "engine/widgets/markup.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdCardReward.h"
#include "tables/StdCwCupGlobal.h"
#include "tables/StdDDZArena.h"
#include "tables/StdDDZMatchQueue.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLaboratorySkill.h"
#include "tables/StdMailTemplate.h"
#include "tables/StdSLGNobilityRank.h"
#include "tables/StdServerName.h"
#include "ui/common/places_in_texts.h"
using namespace PROTO_EMAIL;
using PROTO_LABORATORY::TTacticalManual;

// Turns a letter into the texts that the mailbox shows. A letter with a template takes its title,
// sender and content from StdMailTemplate, and the places in that content are filled from the
// letter's TemplateParam through the table kValues. A letter without one uses its own fields,
// where WrittenIn decides between a localised text and the player's literal words. Letters from
// the market may also carry a tactical manual, which ManualIn unpacks and NameOf names.
constexpr int kManual = 83;   // item_type

static Row<StdMailTemplate> TemplateOfMail(const TEmail& mail) {
  return FindMetaData<StdMailTemplate>(int(mail.Template));
}
// The game's letters may name texts and have marks. Players' own stand as they were written.
static std::string WrittenIn(const TEmail& mail, const std::string& text) {
  return mail.mailType == EmailType_SYS ? Localise(text) : AsWritten(text);
}
std::string TitleOf(const TEmail& mail) {
  const auto row = TemplateOfMail(mail);
  // Without a template row the letter's own title is used, put on one line first because it has to
  // fit a row of the list.
  return row ? ToText(row->title) : WrittenIn(mail, OnOneLine(mail.title.Get()));
}
std::string SenderOf(const TEmail& mail) {
  if (const auto row = TemplateOfMail(mail)) return Localise(row->sender);
  if (mail.mailType == EmailType_SYS) return Localise("ID_Email_System");
  // A player's letter without a sender's name shows its title instead, so the field isn't left
  // blank.
  return mail.from_rolename.Get().empty() ? TitleOf(mail) : AsWritten(mail.from_rolename.Get());
}

// Adds the days of retention to the moment of sending and subtracts the server's time, all in
// seconds: a letter kept for 7 days and sent 2 days ago has 604800 - 172800 = 432000 left. An
// unknown sending time, or more than kMostDays, gives an empty text.
std::string TimeLeftOf(const TEmail& mail) {
  constexpr std::uint32_t kMostDays = 40'000'000;
  const std::int64_t sent = SentAt(mail);
  if (sent == 0 || mail.RetentionDay > kMostDays) return "";
  // Multiplied in 64 bits, since 50000 days are already 4320000000 seconds, more than 32 bits
  // hold.
  const std::int64_t left = sent + mail.RetentionDay * std::int64_t(86400) - CurServerTime();
  if (left <= 0) return Localise("ID_Email_ToDelete");
  return Localise("ID_Email_RetentionTime", GameUtil::RefreshTimeString(left, false));
}

// Answers only for templates 279 to 281 with at least six values, of which the sixth must be 1.
// The first value is the item's id, and that item must be of the type kManual. These tests come
// before the payload in ex is unpacked.
Ref<TTacticalManual> ManualIn(const TEmail& mail) {
  const auto& values = mail.TemplateParam;
  if (mail.Template < 279 || mail.Template > 281 || values.size() < 6 || ParseOrZero(values[5].Get()) != 1)
    return nullptr;
  const int id = ParseOrZero(values[0].Get());
  const auto item = FindMetaData<StdItem_Stuff>(id);
  if (!item || item->item_type != kManual || mail.ex.Get().empty()) return nullptr;
  const Any goods = DeSerializerGoodsByGoodsInfo(std::uint32_t(id), mail.ex.Get(), 1);
  const auto manual = goods.TryGet<Ref<TTacticalManual>>();
  // Three things can be missing: the payload may be of another type, its Ref may be null, or the
  // manual may have no skill. The last test is what lets NameOf read Skill[0].
  return manual && *manual && !(*manual)->Skill.empty() ? *manual : nullptr;
}
std::string NameOf(const TTacticalManual& manual) {
  const auto skill = GetMetaData<StdLaboratorySkill>(int(manual.Skill[0]->ID));
  return skill ? Localise(skill->SkillName) : "";
}

static std::string CurrencyName(const std::string& param) {
  return NameIn(ToText(GameUtil::GetCurrencyItemID(ParseStrict<int>(param))), &StdItem_Stuff::item_name);
}
// 1 and 0 have a text each; any other number gives an empty one.
static std::string Result(const std::string& param) {
  const int result = ParseStrict<int>(param);
  return result == 1 ? Localise("ID_DDZ_YING") : result == 0 ? Localise("ID_DDZ_SHU") : "";
}
// Both coordinates are packed into one number, the first in thousands: 123045 becomes "(123,45)".
static std::string MapPlace(const std::string& param) {
  const int place = ParseStrict<int>(param);
  return Format("({0},{1})", place / 1000, place % 1000);
}
// The value is the id of a queue, not of a room, so the room's name is reached through the queue's
// ArenaId.
static std::string CardRoom(const std::string& param) {
  const auto queue = FindMetaData<StdDDZMatchQueue>(ParseStrict<int>(param));
  return queue ? NameIn(ToText(queue->ArenaId), &StdDDZArena::RoomName) : "";
}
static std::string Moment(const std::string& param) {
  return ToText(LocalTime(ParseStrict<std::int64_t>(param)), "yyyy-MM-dd HH:mm:ss");
}

// Maps the type named in a place to the function that writes its value. A template that uses a new
// type of place needs an entry here, unless ValueOf knows the type already.
static const PlaceValue kValues[] = {
    {"currency_type", CurrencyName},
    {"result", Result},
    {"fleet_Job", [](const std::string& param) { return GameUtil::GetGuildPositionName(ParseStrict<int>(param)); }},
    {"server", [](const std::string& param) { return NameIn(param, &StdServerName::servername); }},
    {"ship_type", [](const std::string& param) { return GameUtil::GetShipTypeName(ParseStrict<int>(param)); }},
    {"nobility_rank", [](const std::string& param) { return NameIn(param, &StdSLGNobilityRank::RankDescribe); }},
    {"battle", [](const std::string& param) { return NameIn(param, &StdGlobalPVE::Name); }},
    {"mappos", MapPlace},
    {"ddzRoom", CardRoom},
    {"time_ymdhms", Moment},
    {"stdCardRewardId_name", [](const std::string& param) { return NameIn(param, &StdCardReward::name); }},
    {"cwcupSeason_name", [](const std::string& param) { return NameIn(param, &StdCwCupGlobal::Name); }},
};

// Template 0 means that the letter brings its own content. Any other number without a row gives an
// empty text, not the letter's own.
std::string FormatEmailContent(const TEmail& mail) {
  if (mail.Template == 0) return WrittenIn(mail, mail.content.Get());
  const auto row = TemplateOfMail(mail);
  if (!row) return "";
  const auto manual = ManualIn(mail);
  return FillPlaces(ToText(row->content), [&](const std::string& text) {
    // Values are numbered from 1, so "<n=2|t=server>" takes TemplateParam[1] and writes it as a
    // server's name.
    const Place place = ReadPlace(text, "|");   // "<n=1|t=char>"
    if (place.type.empty()) throw GameError("a letter has a place without a type: " + text);
    // For a manual the skill it teaches says more than the item's name, so it takes that place.
    if (place.type == "item_name" && manual) return NameOf(*manual);
    const std::size_t number = place.type == "fleet_Job" ? 1 : place.number;   // always the first value
    return ValueOf(kValues, place.type, mail.TemplateParam[number - 1]);
  });
}
