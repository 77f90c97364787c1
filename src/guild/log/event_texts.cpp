// A line of the table for each kind of event.
#include "guild/log/event_texts.h"

#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "core/text/enumeration.h"
#include "data/global/player/money.h"
#include "data/tables/meta_data.h"
#include "engine/lang/figures.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdClanWarsWeapon.h"
#include "tables/StdFleetScience.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPVE.h"
#include "tables/StdPowerContent.h"
using namespace PROTO_CLIENT_FLEET;

namespace {
// Turns a logged event into a coloured line of text. TextOfEvent finds the kind in kTexts, checks
// that enough details came, and hands them to that entry's function as an Event. An empty string
// means that nothing can be said, and it passes unchanged through every step so that the caller
// can skip the event. GoodsText stands apart and names an amount of goods.
struct Event {
  std::string who;   // in his colour
  List<Text> details;
  int job;
  int Number(int place) const { return ParseOrZero<int>(details[place].Get()); }
  std::string Word(int place) const { return details[place]; }
  std::string Amount(int place) const { return InFours(Word(place)); }
};
struct EventText {
  EDynamicType type;
  // Must be greater than the highest place the function reads, since Number and Word don't check
  // the bounds themselves.
  std::size_t fewest;   // details
  std::string (*text)(const Event& event);
};
}   // namespace

// The empty name of an unknown id makes With drop the whole line.
static std::string PveName(int id) {
  const auto pve = FindMetaData<StdPVE>(id);
  return pve ? ToText(pve->Name) : "";
}
// The text, unless one of its parts is unknown.
template <class... Parts>
static std::string With(const char* key, const std::string& who, const Parts&... parts) {
  // One empty part is enough to give up the text. The name in `who` isn't tested, and without any
  // parts the fold yields false.
  return (parts.empty() || ... || false) ? "" : Localise(key, who, parts...);
}

static std::string Appointed(const Event& event) {
  // A new captain has a sentence of his own, without the name of the position.
  if (event.Number(1) == EFleetJob_Captain) return Localise("ID_Guild_DynamicAppointCaptain", event.who, event.Word(0));
  return With("ID_Guild_DynamicAppointOfficer", event.who, event.Word(0),
              GameUtil::GetGuildPositionName(event.Number(1)));
}
// Detail 1 tells whose fund paid and detail 0 what it paid with. With details 1, 1, 0, 5000, 12
// the personal fund paid 5000 of currency 1 for the PVE with id 12; any other first detail makes
// detail 2 an item id.
static std::string Opened(const Event& event) {
  const bool isOwnMoney = event.Number(1) == 1;
  const std::string fund = isOwnMoney ? "[A2D6D7]" + Localise("ID_Guild_PersonnelFund") + "[-]"
                                      : "[489ECF]" + Localise("ID_Guild_Money") + "[-]";
  const std::string paid = event.Number(0) == 1 ? GameUtil::GetCurrencyText(1) : GameUtil::GetItemName(event.Number(2));
  return With("ID_Guild_PVEOpen", event.who, fund, event.Amount(3), paid, PveName(event.Number(4)));
}
static std::string Dropped(const Event& event) {
  const auto item = FindMetaData<StdItem_Stuff>(event.Number(1));
  // The colour falls back to white for an unknown item, so the colour part alone doesn't make With
  // drop the line.
  return With("ID_Guild_PVERandDrop", event.who, PveName(event.Number(0)),
              item ? GameUtil::GetGoodsTextQuality(item->item_quality) : std::string("[ffffff]"),
              GameUtil::GetItemName(event.Number(1)), event.Word(2));
}
static std::string Researched(const Event& event) {
  const auto science = FindMetaData<StdFleetScience>(event.Number(0));
  return science ? Localise("ID_Guild_Science_LevelUp", ToText(science->name), event.Word(1)) : "";
}
static std::string Armed(const Event& event) {
  const auto weapon = FindMetaData<StdClanWarsWeapon>(event.Number(0));
  // Here detail 1 tells the means of payment, where Opened has it in detail 0. Detail 2 is a
  // currency id if that is 1, and an item id otherwise.
  const std::string paid =
      event.Number(1) == 1 ? GameUtil::GetCurrencyText(event.Number(2)) : GameUtil::GetItemName(event.Number(2));
  // The name is put in front by hand, as this text isn't given it as an argument.
  return weapon ? event.who + Localise("ID_FleetDynamicWeaponBuy", event.Word(3), paid, ToText(weapon->WeaponName))
                : "";
}
static std::string Empowered(const Event& event) {
  const auto power = FindMetaData<StdPowerContent>(event.Number(1));
  // Names the position of whoever acted, not his name, so the job travels along in Event.
  return power ? Localise("ID_EDynamicType_AllotPermission", GameUtil::GetGuildPositionName(event.job), event.Word(0),
                          ToText(power->PowerClassification))
               : "";
}

// Found by type, so the order is free. A kind without a row here is left out of the log.
static constexpr EventText kTexts[] = {
    {EDynamicType_New_Player, 0, [](const Event& event) { return Localise("ID_Guild_DynamicNewPlayer", event.who); }},
    {EDynamicType_Quit, 0, [](const Event& event) { return Localise("ID_Guild_DynamicQuit", event.who); }},
    {EDynamicType_Kick, 1,
     [](const Event& event) { return Localise("ID_Guild_DynamicKick", event.who, event.Word(0)); }},
    {EDynamicType_Notice, 0, [](const Event& event) { return Localise("ID_Guild_DynamicNotice", event.who); }},
    {EDynamicType_Manifesto, 0, [](const Event& event) { return Localise("ID_Guild_DynamicManifesto", event.who); }},
    {EDynamicType_AppointJob, 2, Appointed},
    {EDynamicType_DispatchPool, 3,
     [](const Event& event) {
       return With("ID_Guild_DynamicPool", event.who, event.Amount(2), GameUtil::GetItemName(event.Number(1)),
                   event.Word(0));
     }},
    {EDynamicType_ChangeName, 2,
     [](const Event& event) { return Localise("ID_Guild_DynamicChangeName", event.who, event.Word(1)); }},
    {EDynamicType_FirstPVEPass, 1,
     [](const Event& event) { return With("ID_Guild_FirstPVEPass", event.who, PveName(event.Number(0))); }},
    {EDynamicType_PVEOpen, 5, Opened},
    {EDynamicType_PVERandDrop, 3, Dropped},
    {EDynamicType_Science_LevelUp, 2, Researched},
    {EDynamicType_ClanWars_BuyWeapon, 4, Armed},
    {EDynamicType_AllotPermission, 2, Empowered},
};

static std::string PrefixOf(const TDynamicNode& event) {   // officers are named as such
  // An appointment with "0" as its second detail gets no captain's prefix. The size is tested
  // first because this reads the details directly.
  const bool isHandover =
      event.type == EDynamicType_AppointJob && event.param.size() > 1 && event.param[1].Get() == "0";
  if (event.operater_job == EFleetJob_ViceCaptain)
    return Format("[D79248]【{0}】[-]", Localise("ID_Guild_ViceCaptain"));
  if (event.operater_job == EFleetJob_Captain && !isHandover)
    return Format("[D7CB48]【{0}】[-]", Localise("ID_Guild_Captain"));
  return "";
}
std::string TextOfEvent(const TDynamicNode& node) {
  for (const EventText& text : kTexts) {
    // An event with too few details is passed over like an unknown one, before any function can
    // read beyond them.
    if (text.type != node.type || node.param.size() < text.fewest) continue;
    const std::string said = text.text({Format("[489ECF]{0}[-]", node.operater_name), node.param, node.operater_job});
    // The prefix is added only to a text that exists; otherwise an officer's unknown event would
    // leave a bare title in the log.
    return said.empty() ? "" : PrefixOf(node) + said;
  }
  return "";
}

std::string GoodsText(const std::string& id, const std::string& count, bool isFleetMoney) {
  const int number = ParseOrZero<int>(id);
  const std::string prefix = isFleetMoney ? Localise("ID_PactShadow") : "";
  // The item table comes first, so the three currencies are only tried for an id it lacks. Text
  // that isn't a number becomes 0.
  if (const auto item = FindMetaData<StdItem_Stuff>(number))
    return GameUtil::GetGoodsTextQuality(item->item_quality) + Counted(prefix + ToText(item->item_name), count) + "[-]";
  constexpr int kDiamonds = 1, kGold = 2, kFleetPoints = 6;
  if (number != kDiamonds && number != kGold && number != kFleetPoints) return "";
  // Currencies have no quality in a table here: fleet points take the colour of quality 1, gold
  // and diamonds that of 5.
  return GameUtil::GetGoodsTextQuality(number == kFleetPoints ? 1 : 5) +
         Counted(prefix + GameUtil::GetCurrencyText(number), count) + "[-]";
}
