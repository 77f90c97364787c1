// Pictures and effects that the rules name are seen on their pages, and nothing is where they name none.
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/carnival/carnival.h"
#include "data/global/esports/rooms.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "handlers/activities/carnival.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "tables/StdESports.h"
#include "tables/StdGiftPackShow.h"
#include "tables/StdGiftResource.h"
#include "tables/StdInvitation.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLuckyShootingActivity.h"
#include "tables/StdRoomMatchMode.h"
#include "tables/StdSupplycenterpicture.h"
#include "tables/Std_ALLGift_Classify.h"
#include "tests/fixtures/captain_here.h"

namespace {
using PROTO_ACTIVITY::TActivity;

// Writes the name into every row of the table, so a test need not know which row its page picks.
// Each row is copied, changed and stored through SetMetaData.
template <class Record, class Field>
void Name(Field Record::* column, const std::string& name) {   // in all rows
  for (const auto& row : EveryRow<Record>()) {
    Record changed = *row;
    changed.*column = name;
    SetMetaData(changed);
  }
}
// Binds the member pointer at compile time. Column<&Row::Field> is then a plain function that fits
// Look::name, which a lambda capturing the pointer would not be.
template <auto column>
void Column(const std::string& name) {
  Name(column, name);
}
// PopupTag is a number, so the name is parsed first; this is why kName below consists of digits.
void NameTag(const std::string& name) {
  for (const auto& row : EveryRow<StdGiftPackShow>()) {
    StdGiftPackShow changed = *row;
    changed.PopupTag = ParseOrZero(name);
    SetMetaData(changed);
  }
}
// An empty name stays empty instead of becoming "picture", so no picture is named at all; "73419"
// becomes "picture73419", which IsSeen still finds as a part.
void NamePrize(const std::string& name) {   // of no table
  for (const auto& row : EveryRow<StdLotteryCore>()) {
    StdLotteryCore changed = *row;
    changed.Type = 0;
    changed.ShowParam2 = name.empty() ? "" : "picture" + name;
    SetMetaData(changed);
  }
}

constexpr std::uint32_t kGift = 6;
// The offer ends 8000 seconds after the room's clock. IsSeen sets the client's time from that
// clock before it opens a page, so the gift is still running.
void OfferGift(standin::Room& room) {
  room.Kept(PROTO_MYSTERY_GIFT::SCM_MYSTERY_GIFT_LIST).GiftInfo = {
      PROTO_MYSTERY_GIFT::TGiftInfo{.GiftID = kGift, .EndTime = std::uint32_t(room.time()) + 8000}};
  room.Tell(PROTO_MYSTERY_GIFT::SCM_MYSTERY_GIFT_LIST);
}
void PopUpGift(standin::Room& room) {
  OfferGift(room);
  OpenByName("LimitedTimeGiftUILogic", int(kGift));
}
// The morning passes on the room's clock, and then the client's time alone is moved, replacing
// what IsSeen had set.
void PopUpWelfare(standin::Room& room) {
  constexpr std::int64_t kLastDay = 2051222400;   // of what newcomers can buy
  standin::Happen(standin::EachMorning, room);
  SetServerTime(kLastDay);
  OpenByName("LimitedTimeGiftUILogic", LimitTimeGifts::kWelfareOffer);
}
void ListGifts(standin::Room& room) {
  OfferGift(room);
  Open<NewAllWelfareUILogic>(GiftPath{GiftKind::LimitTimeGifts});
}
void OpenWheel(standin::Room&) {
  Datas<Player>().PlayerVIPLevel = 9;
  OpenByName("WheelOfFortureUILogic");
}
// The page gets an activity made up here, with no more than its id; no message has to bring it.
void OpenChest(standin::Room&) { OpenByName("CommanderOpenBoxUILogic", Ref<TActivity>(TActivity{.id = 2043})); }
void OpenRoom(standin::Room&) {
  using namespace PROTO_SOCIAL_ESPORTS;
  Datas<EsportsRooms>().SetEsprotRoomInfo(
      stESports{.ES_Base = stESportsBase{.ESportsID = 7, .ES_Stdid = 11, .ES_Status = ESportsStatus_Idle}});
  OpenByName("MatchBattleRoomUILogic");
}

// One case: what to call it, how to name its look in the tables, and how to reach the page. The
// members are plain function pointers, so lambdas in kLooks cannot capture anything.
struct Look {
  const char* what;
  void (*name)(const std::string&);
  void (*open)(standin::Room&);
};
// GoogleTest finds this by the type of its argument, so it has to stay in Look's namespace.
void PrintTo(const Look& look, std::ostream* out) { *out << look.what; }

// Cases that share a page differ in their column, and StdInvitation::effect is tried on three
// pages. Tests are numbered by their place here, so a case put in the middle renumbers those after
// it.
const Look kLooks[]{
    {"a gift that pops up", Column<&StdGiftResource::ScreenEffect>, PopUpGift},
    {"its badge", Column<&StdGiftResource::BoxOverprintEffect>, PopUpGift},
    {"the mark of its limit", Column<&StdGiftResource::LimitEffect>, PopUpGift},
    {"a gift among all others", Column<&StdGiftResource::UiEffect>, ListGifts},
    {"its badge there", Column<&StdGiftResource::BoxOverprintResource>, ListGifts},
    {"new gifts that pop up", Column<&StdGiftPackShow::PopupBackground>, PopUpWelfare},
    {"their tag", NameTag, PopUpWelfare},
    {"a shelf of packs", Column<&Std_ALLGift_Classify::Icon>,
     [](auto&) { Open<NewAllWelfareUILogic>(GiftPath{GiftKind::ChainPacks}); }},
    {"the best of a chest", NamePrize, OpenChest},
    {"its effect", Column<&StdLotteryCore::ShowParam5>, OpenChest},
    {"a pack of a pass", Column<&StdInvitation::effect>, [](auto&) { OpenByName("PeaksCombatBuyUILogic", 6001); }},
    {"a pack in the mall", Column<&StdInvitation::effect>,
     [](auto&) { OpenByName("IntegrationWarorderBuyUILogic", 1001); }},
    {"a track of a carnival", Column<&StdInvitation::effect>,
     [](auto&) { OpenByName("CarnivalActivityUILogic", 6001); }},
    {"an advert", Column<&StdSupplycenterpicture::specialeffectname>,
     [](auto&) { OpenByName("DepotLotteryNewUILogic"); }},
    {"a wheel", Column<&StdLuckyShootingActivity::publicitymap>, OpenWheel},
    {"a mode's picture", Column<&StdRoomMatchMode::team_mode_image>, [](auto&) { OpenByName("MatchModeUILogic"); }},
    {"a mode's effect", Column<&StdRoomMatchMode::UIPar>, [](auto&) { OpenByName("MatchModeUILogic"); }},
    {"an e-sports room", Column<&StdESports::BackEffect>, OpenRoom},
};

struct NamedLooks : CaptainHere, testing::WithParamInterface<Look> {
  // Starts from nothing each time, as the test calls it twice: pages are closed and the player
  // forgotten before he logs in, so nothing from the first call can be taken for a find in the
  // second.
  bool IsSeen(const std::string& name) {   // when he has come anew; as an effect, a texture or a sprite
    GameManager::UIManager().PopAllUIS1();
    ForgetPlayer();
    Datas<WholeDatas>().GuideFinish = true;
    Login();
    SetServerTime(room.time());
    standin::Happen(standin::EachLogin, room);
    SendServerCarnivalListInfo(PROTO_CARNIVAL_PARTY::eInvitation);
    GetParam().open(room);
    Pass(0.6f);
    bool isSeen = false;
    GameManager::UIManager().GetTopUI()->GetGameObject()->Walk([&](const SceneObject& object) {
      const auto texture = object.Get<Texture>();
      const auto sprite = object.Get<Sprite>();
      // A part of the text is enough, since a name may stand within a path. An object without
      // texture or sprite gives empty texts, which cannot match.
      for (const std::string& text : {object.name, texture ? texture->path : "", sprite ? sprite->spriteName : ""})
        isSeen |= object.IsActive() && text.find(name) != text.npos;
      return object.IsActive();
    });
    return isSeen;
  }
};
}

// The first half proves that the page reads this column; without it, the second would also pass
// for a page that ignores the name.
TEST_P(NamedLooks, AreSeenUnlessNoneIsNamed) {
  constexpr const char* kName = "73419";
  GetParam().name(kName);
  EXPECT_TRUE(IsSeen(kName));
  GetParam().name("");
  EXPECT_FALSE(IsSeen(kName));
}
INSTANTIATE_TEST_SUITE_P(Rules, NamedLooks, testing::ValuesIn(kLooks));
