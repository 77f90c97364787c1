// Both the figure and the words are of the rules: StdNPAITalk.
#include "port/buildings/PortHost.h"

#include "core/random.h"
#include "core/text/durations.h"
#include "data/global/crew/members.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_messages.h"
#include "data/global/port/port_view.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "tables/StdNPAITalk.h"
#include "tables/StdNPArsenal.h"
#include "tables/StdNPExplore.h"
#include "tables/StdNPShipyard.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdNPWeaponPromote.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "ui/common/widgets/GuideGirl.h"
using namespace NavalPortHelper;
using namespace PROTO_NAVALPORTBUILDING;

// Lets a host greet the player in a building and tell what works run there. Welcome picks a random
// greeting from the building's StdNPAITalk row and sets mComes; Update shows the host once the
// clock gets there, and fills the bubble with the greeting and the lines of WorkLinesOf. Those
// lines join the row's texts with the works in PortWorks, and SubjectOf finds the names that some
// of them need.
static std::string OneOf(const List<std::string>& texts) { return texts[RandomRange(0, int(texts.size()))]; }
static Row<StdNPAITalk> TalkAt(int building) { return GetMetaData<StdNPAITalk>(building); }

void PortHost::Welcome(int buildingId) {
  constexpr double kDelay = 0.5;
  // Leave comes first, so a building without a talk row shows no host and mComes stays at -1.
  // Update can therefore use the row without a check: it gets that far only after Welcome has
  // found one.
  Leave();
  mBuildId = buildingId;
  const auto talk = TalkAt(buildingId);
  if (!talk) return;
  mTalk1 = Localise(OneOf(GetPropertyList<std::string>(talk, "Test")));
  mComes = gClock.seconds + kDelay;
}
void PortHost::Leave() {
  mComes = -1;
  SetRootActive(false);
}

// The part before "@" is the figure, the other one chooses the face: "armourer@greet" gives
// "guide_armourer_smile". Both parts must be there, so Update sorts out the rest before it calls.
static std::string PictureOf(const std::string& action) {   // "armourer@greet"
  const List<std::string> parts = Split(action, "@");
  const std::string& clip = parts[1];
  return "guide_" + parts[0] + (clip == "greet" ? "_smile" : clip == "explain" ? "_alert" : "_calm");
}
void PortHost::Update() {
  constexpr float kSpeaks = 2.5f, kMargin = 12;
  if (mComes >= 0 && gClock.seconds >= mComes) {
    mComes = -1;
    SetRootActive(true);
    const auto talk = TalkAt(mBuildId);
    const auto actions = Where(List<std::string>{talk->Action1, talk->Action2, talk->Action3},
                               [](auto& action) { return Split(action, "@").size() == 2; });
    if (!actions.empty()) GuideGirl::On(*mGuide).Show(PictureOf(OneOf(actions)), kSpeaks);
  }
  if (!IsVisible()) return;
  // Built anew in every frame, since the time left in the lines runs down.
  std::string words = mTalk1;
  for (const std::string& line : WorkLinesOf(mBuildId))
    words += (words.empty() ? "" : "\n") + Format("[9fd8e8]{0}[-]", line);
  mWords->text = words;
  mBubble->height = mWords->PrintedSize().y + 2 * kMargin;
}

template <class Item>
static std::string NameOf(int id, LocalText Item::* name) {
  const auto row = FindMetaData<Item>(id);
  return row ? ToText((*row).*name) : "";
}
static std::string SubjectOf(const NPWorkData& work, int type) {
  const int id = int(work.produceid);
  // produceid is the id of a row in the table that belongs to the type of work. The given column
  // of that row leads to the thing itself, and nameOf turns it into a name; a missing row gives an
  // empty one.
  const auto nameBy = [&]<class Step>(std::int32_t Step::* column, const auto& nameOf) {
    const auto row = FindMetaData<Step>(id);
    return row ? nameOf((*row).*column) : std::string();
  };
  const auto item = [](int item) { return NameOf(item, &StdItem_Stuff::item_name); };
  switch (type) {
    case WorkType_04:
    case WorkType_05: {
      const auto member = Datas<Members>().GetMemberProp(ToText(work.membertrain_memberobjid));
      return member ? NameOf(int(member->std_id), &StdMemberProp::member_name) : "";
    }
    case WorkType_06: return nameBy(&StdNPArsenal::ItemId, item);
    case WorkType_07: return nameBy(&StdNPShipyard::ItemId, item);
    case WorkType_10: return nameBy(&StdNPExplore::exploreid, GetNavalPortExploreName);
    case WorkType_11:
      return nameBy(&StdNPWarshipPromote::WarshipStdID, [](int ship) { return NameOf(ship, &StdWarship::name); });
    case WorkType_12:
      return nameBy(&StdNPWeaponPromote::weapon_id, [](int weapon) { return NameOf(weapon, &StdWeapon::name); });
    default: return "";
  }
}

static bool HasSubject(int type) {
  return (type >= WorkType_04 && type <= WorkType_07) || (type >= WorkType_10 && type <= WorkType_12);
}

static bool EarnsMoney(int building) {
  return building == SHANG_HUI || building == WU_ZI_ZHONG_XIN || building == HUA_GONG_CHANG;
}
List<std::string> WorkLinesOf(int building) {
  List<std::string> lines;
  const auto talk = TalkAt(building);
  if (!talk) return lines;
  Dict<int, std::string> words;
  const auto types = GetPropertyList<std::int32_t>(talk, "WorkType");
  const auto texts = GetPropertyList<std::string>(talk, "WorkTest");
  // The list of types ends at its first negative entry: with 6, 7, -1 two texts are taken. If a
  // type stands there twice, the later text wins.
  for (std::size_t i = 0; i < types.size() && types[i] >= 0; ++i) words[types[i]] = texts[i];

  for (const auto& work : Datas<PortWorks>().GetNavalWorkList(std::uint32_t(building), -1)) {
    const int type = int(work->worktype);
    const std::string* text = words.TryGet(type);
    if (!text || work->status == WorkStatus_finish) continue;
    const std::string left = GameUtil::FormatTimerStringClock(WorkClock(*work).Left());
    // In HAI_SHI_ZHONG_XIN the produceid of a WorkType_06 is looked up in StdNPExplore, not in
    // StdNPArsenal. The text is still found by the real type.
    const bool isVoyage = building == HAI_SHI_ZHONG_XIN && type == WorkType_06;
    const std::string subject = SubjectOf(*work, isVoyage ? WorkType_10 : type);
    // A text with a subject takes the name first and the time second; one without takes only the
    // time. If a name is due but not found, the line is left out.
    if (!HasSubject(type))
      lines.push_back(Localise(*text, left));
    else if (!subject.empty())
      lines.push_back(Localise(*text, subject, left));
  }
  const std::string* store = EarnsMoney(building) ? words.TryGet(talk->WorkType3) : nullptr;
  if (store) {
    const auto earned = ValueAt(Datas<MoneyBuildings>().EarnedDic, building);
    lines.push_back(Localise(*store, earned.mCollectLimit, earned.mCurCollectCount, earned.mSpeed));
  }
  return lines;
}
