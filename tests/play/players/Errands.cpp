// Presents, letters, the little stall, the fair, rankings, the collection and the store.

#include "tests/play/players/Errands.h"

#include <algorithm>

#include "collection/CollectorProxy.h"
#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "engine/messages/GlobalBubble.h"
#include "events/party/PartyProxy.h"
#include "events/presents/ActivityManager.h"
#include "events/presents/ActivityProxy.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "platform/scene/Scene.h"
#include "rank/rankings/RankListProxy.h"
#include "social/MailProxy.h"
#include "social/MailUnreadX.h"
#include "stall/FlowerLittleShopProxy.h"
#include "stall/FlowerLittleShopSubBuyUI.h"
#include "stall/FlowerLittleShopSubPartnerUI.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Sight.h"
#include "ui/parts/Utility.h"

namespace {

using namespace Ids;
// These are tapped by number, where windows and buttons are tapped by path.
constexpr int stall = 28910001, hall = 28940001, kiosk = 28980001;
constexpr int room = 20;  // free places that gains of one errand need at most
// The prefixes end in a slash, so a name can be added directly. `top` must stay first, because the
// others are built from it.
const std::string top = Sight::top, screen = top + "GameMainUI/",
                  presents = top + "SignInPanel/CenterAnchor/", olive = top + "ActivitySignPanel/Frame/",
                  post = top + "MailPanel/Frame/", letter = top + "MailReadPanel/Sheet/Buttons/",
                  goods = top + "FlowerLittleShopUI/Frame/Goods/",
                  partner = top + "FlowerLittleShopHireUI/Partner/", fair = top + "PartyPanel/Frame/",
                  ranking = top + "RankBuildingPanel/CenterAnchor/", paper = top + "RankJournalUI/",
                  details = top + "CollectorItemDetailPanel/Frame/", page = top + "HandbookItemDetailPanel/",
                  store = top + "RechargePanel/";

// Errands that may bring things ask this before they open a window. Both kinds of goods need the
// space: 19 places for wood make it false, however many there are for tulips.
bool HasRoom()
{
  return Supplies::RoomFor(tulip) >= room && Supplies::RoomFor(wood) >= room;
}

// The letter in the list with this title.
Target Letter(const Vo::MailUnread& mail)
{
  // Only the label carries the title, but the row around it is what has to be tapped, hence the
  // parent. With equal titles the first row wins, and without a match the reference is empty.
  for (const auto& label : Utility::FindAllComponent<Label>(Scene::Find(top + "MailPanel"), "Title")) {
    if (label->enabled() && label->text() == MailUnreadX::Title(mail)) return label->object()->parent();
  }
  return Ref<Object>();
}

// The pointer to a member names the grid, so one function serves different pages. It reads the
// scene at once and must be called when the page is already open. Without a page, or with a place
// past the last cell, the reference is empty.
template <class Page>
Ref<Object> Cell(Ref<GridLayout> Page::*grid, size_t place)
{
  const auto pages = Scene::FindComponents<Page>();
  const auto cells = pages.empty() ? std::vector<Ref<Object>>() : ((*pages.front()).*grid)->GetChildList();
  return place < cells.size() ? cells[place] : Ref<Object>();
}

}  // namespace

void Errands::Run()
{
  // `DidOnce` keeps its names here. Clearing them allows those errands once more in each run.
  done_.clear();
  // Each pair holds the lowest level for an errand and the errand itself, and they are played in
  // this order.
  const std::vector<std::pair<int, bool (Errands::*)()>> all{{3, &Errands::TakePresent},
                                                             {3, &Errands::TakeOlivesPresent},
                                                             {3, &Errands::ReadLetter},
                                                             {5, &Errands::Visit},
                                                             {5, &Errands::BuyInStore},
                                                             {6, &Errands::TakeMoney},
                                                             {6, &Errands::Offer},
                                                             {6, &Errands::BuyAtStall},
                                                             {6, &Errands::GoToFair},
                                                             {6, &Errands::TakeRankReward},
                                                             {6, &Errands::ReadNewspaper},
                                                             {7, &Errands::DoGuildMission},
                                                             {7, &Errands::HelpWithGuildOrder},
                                                             {7, &Errands::WriteOnBoard},
                                                             {7, &Errands::VisitGiftHouse},
                                                             {8, &Errands::MeetPartner},
                                                             {8, &Errands::Collect},
                                                             {9, &Errands::FillHandbook}};
  constexpr int patience = 12;
  for (const auto& [level, errand] : all) {
    // An errand is called again as long as it returns true, at most twelve times, so one that
    // never runs dry can't hold up the others. The level is read anew each time, since an errand
    // may raise it, and after a failure nothing more is started.
    for (int i = 0; i < patience && Florist::Level() >= level && !testing::Test::HasFailure(); i++) {
      // Each errand begins by tapping something on the main screen or in the town, which a window
      // left open by the one before would cover.
      player_.CloseWindows();
      if (!(this->*errand)()) break;
    }
  }
  player_.CloseWindows();
}

// Steps

Errands::Step Errands::Tap(const Target& target) const
{
  // Nothing is tapped yet: this returns a step that `Do` plays later, so the target is captured by
  // value. A target that must be searched for in a window is a different matter, as the search
  // runs while the list is built. Such steps are written as lambdas instead.
  return [this, target] { return game_.Tap(target); };
}

Errands::Step Errands::Sees(const std::string& window) const
{
  return [this, window] { return game_.Sees(window); };
}

Errands::Step Errands::Rest(double seconds) const
{
  // A pause has no result of its own, so the step reports success and the next one follows.
  return [this, seconds] {
    game_.Rest(seconds);
    return testing::AssertionSuccess();
  };
}

Errands::Result Errands::Until(const std::function<bool()>& isSo, const std::string& what) const
{
  // The text goes along with the result, so that a failed wait says what didn't happen.
  return Result(game_.Until(isSo)) << what;
}

void Errands::Confirm() const
{
  // A dialog may or may not come up, so this does nothing without one, and the result of the tap
  // isn't looked at.
  const Ref<DialogBox> dialog = GlobalBubble::I->Dialog;
  if (dialog && dialog->object()->activeInScene()) game_.Tap(dialog->ConfirmBtn);
}

bool Errands::DidOnce(const std::string& what, const std::vector<Step>& steps)
{
  // The name is entered before the steps are played, so a failed try isn't repeated in the same
  // run either. For a known name `&&` stops before `Do`, and nothing is tapped. Errands therefore
  // need different names, or one would keep the other from being played.
  return done_.insert(what).second && player_.Did(what, player_.Do(steps));
}

// Presents and letters

bool Errands::TakePresent()
{
  const auto entry = ActivityProxy::Instance()->GetActivityData(ActivityType::Signin);
  if (!entry || !entry->signIn->isWaiting() || !HasRoom()) return false;
  const auto& days = entry->signIn->days;
  const auto today = std::ranges::find_if(days, [](const auto& one) { return one->bToday; });
  if (today == days.end()) return false;
  // The cells are counted from 1 and the days from 0: if the third day is today, its index is 2
  // and the cell is `children_3`.
  const std::string cell = "Sign in/DayGridList/children_" + std::to_string(today - days.begin() + 1);
  return DidOnce("present",
                 {Tap(screen + "TopRightAnchor/ActivityButton"), Sees("SignInPanel"), Tap(presents + cell),
                  [=, this] { return Until([=] { return !entry->signIn->isWaiting(); }, "no present"); }});
}

bool Errands::TakeOlivesPresent()
{
  auto* const events = ActivityManager::Instance();
  const auto visitor = events->GetNPC(GEType::Sign);
  if (!visitor || !events->SignHasBubble() || !HasRoom()) return false;
  // Looks for the first day that isn't signed: with days 1 to 3 signed it stops at 4. It never
  // goes past `SignDayCount`. The number stays fixed for the steps below, so the last one waits
  // for the same day whose button was tapped.
  int day = 1;
  while (day < ActivityManager::SignDayCount && events->IsSigned(day)) day++;
  // Days 1 to 5 can be tapped at once. From day 6 on the list has to be moved down first.
  constexpr int lastInView = 5;
  return DidOnce(
      "present of Olive",
      {Tap(visitor), Sees("ActivitySignPanel"),
       [=, this] { return day > lastInView ? game_.Tap(olive + "Down") : testing::AssertionSuccess(); },
       Tap(olive + "List/View/Grid/Day" + std::to_string(day) + "/button/state2/Take"),
       [=, this] { return Until([=] { return events->IsSigned(day); }, "no present"); }});
}

bool Errands::ReadLetter()
{
  auto* const letters = MailProxy::Instance();
  if (!letters->HasUnread() || !HasRoom()) return false;
  // This uses `Did` and not `DidOnce`, so `Run` comes back for the next letter while there are
  // unread ones and room.
  return player_.Did("letter read",
                     player_.Do({Tap(screen + "BottomRightAnchor/Grid/MailButton"), Sees("MailPanel"),
                                 Tap(post + "Tabs/children_2"), Rest(2), [=, this]() -> Result {
                                   // The list is read only now, with the window open and the
                                   // second tab chosen. If it is empty by then, there is nothing
                                   // to do, and that is no failure.
                                   if (letters->unReadList().empty()) return testing::AssertionSuccess();
                                   const MailPtr mail = letters->unReadList().front();
                                   // Taken before the letter is opened, as the wait at the end
                                   // needs a smaller number than this.
                                   const size_t unread = letters->m_DicUnreadMails.size();
                                   const bool hasThings = !mail->annexList.empty();
                                   // `Letter` searches the window while this inner list is built.
                                   // In the outer list it would run before the window is open and
                                   // find nothing.
                                   const Result result =
                                       player_.Do({Tap(Letter(*mail)), Sees("MailReadPanel"), Rest(1),
                                                   Tap(letter + (hasThings ? "Main" : "Back")), Rest(2)});
                                   // Comes before the result is checked, so a dialog is closed
                                   // even if a step failed.
                                   Confirm();
                                   if (!result) return result;
                                   // It may have been another one with the same title.
                                   return Until([=] { return letters->m_DicUnreadMails.size() < unread; },
                                                "the letter is still unread");
                                 }}));
}

// The little stall

bool Errands::BuyAtStall()
{
  auto& all = FlowerLittleShopProxy::Instance()->shopData->goodsList();
  // Only the first offer is considered. Twice the savings must be there, so with savings of 500
  // nothing is bought below 1000 coins.
  if (all.empty() || all[0].isSold() || Sight::Coins() < 2 * player_.Saving() || !HasRoom()) return false;
  return DidOnce("purchase at the stall",
                 {Tap(stall), Sees("FlowerLittleShopUI"), Rest(1), [this] {
                    return game_.Pay(Cell(&FlowerLittleShopSubBuyUI::m_GridSlots, 0)->Find("btn_slot"));
                  }});
}

// Sends Basil for something, or takes what he has brought.
bool Errands::MeetPartner()
{
  const auto basil = FlowerLittleShopProxy::Instance()->partnerData;
  const bool isBack = basil->canAccept(), canGo = basil->canSearchItem() && basil->canUse();
  // Either he has something to hand over or he can be sent, and he mustn't be walking. The coins
  // are asked for in both cases, as his goods are taken through `Pay` too.
  if ((!isBack && !canGo) || basil->isWalking() || Sight::Coins() < player_.Saving() || !HasRoom())
    return false;
  const std::vector<Step> open{Tap(stall), Sees("FlowerLittleShopUI"), Tap(goods + "Partner"),
                               Sees("FlowerLittleShopHireUI"), Rest(1)};
  // Two names, so that one run can take his goods and then send him off again.
  return DidOnce(isBack ? "goods of Basil" : "way of Basil",
                 {[=, this] { return player_.Do(open); },
                  [=, this]() -> Result {
                    if (isBack) return game_.Pay(Cell(&FlowerLittleShopSubPartnerUI::m_GridItems, 0));
                    const std::string choice = top + "FlowerLittleShopSelectItemUI/Frame/";
                    return player_.Do({Tap(partner + "Start"), Sees("FlowerLittleShopSelectItemUI"),
                                       Rest(0.5), Tap(choice + "List/View/Grid/0"), Tap(choice + "Start")});
                  }});
}

// The fair, rankings and the newspaper

bool Errands::GoToFair()
{
  auto* const party = PartyProxy::Instance();
  const PartyState state = party->curPartyState();
  const std::vector<Step> open{Tap(screen + "TopRightAnchor/Party"), Sees("PartyPanel"), Rest(1)};
  // Compares with the state copied at the start of the errand, so it must be a later one that ends
  // the wait.
  const auto changes = [=, this] {
    return Until([=] { return party->curPartyState() != state; }, "the fair doesn't go on");
  };
  if (state == PartyState::ValentimesDayReceive || state == PartyState::ValentimesDayPreview) {
    // Not limited to once a run: when this leads to another state, `Run` calls again and the
    // errand can go on from there.
    return player_.Did("opening of the fair", player_.Do({[=, this] { return player_.Do(open); },
                                                          Tap(fair + "Presents/Ok"), changes}));
  }
  if (state != PartyState::CurrentStage || !HasRoom()) return false;
  return DidOnce("fair", {[=, this] { return player_.Do(open); },
                          [=, this]() -> Result {
                            for (Object* const task : Scene::Find(fair + "Stage/Tasks/grids")->children()) {
                              const auto take = task->Find("Take");
                              if (!take || !take->activeInScene()) continue;
                              // Counted anew for each task, so each wait is for the task just
                              // tapped: with 2 finished it ends at 3. Without the wait, the next
                              // tap could come before this one has had its effect.
                              const size_t count = party->curActivityParty->finishTaskIds.size();
                              if (const Result result = game_.Tap(take); !result) return result;
                              const Result result =
                                  Until([=] { return party->curActivityParty->finishTaskIds.size() > count; },
                                        "the task isn't taken");
                              if (!result) return result;
                            }
                            return testing::AssertionSuccess();
                          },
                          [=, this]() -> Result {
                            for (const char* next : {"Stage/Card/Gift/Next", "Stage/Card/Late/Next"}) {
                              const auto button = Scene::Find(fair + next);
                              // The stage is left only when all tasks are finished and enough
                              // people have joined. Otherwise the step succeeds without a tap, and
                              // a later run tries again.
                              if (!button || !button->activeInScene() || !party->isFinishAllTask()) continue;
                              if (party->joinPeople() < party->joinPeopleMax()) continue;
                              const int phase = party->curPhase();
                              if (const Result result = game_.Tap(button); !result) return result;
                              // Returns after the first button, so the fair moves on by one tap in
                              // a run at most.
                              return Until([=] { return party->curPhase() > phase; }, "no next stage");
                            }
                            return testing::AssertionSuccess();
                          }});
}

bool Errands::TakeRankReward()
{
  if (!RankListProxy::Instance()->HaveReward || !HasRoom()) return false;
  // A point on the screen instead of a path, so it depends on the layout of the panel.
  const Vec2 first(1056, 488);
  return player_.Did("reward of a ranking", player_.Do({Tap(hall), Sees("RankBuildingPanel"), Rest(2),
                                                        Tap(ranking + "BookmarkContainer/children_5"),
                                                        Rest(1), Tap(first), Rest(2)}));
}

bool Errands::ReadNewspaper()
{
  // There is no condition to end this errand, so `DidOnce` alone keeps it to one reading a run.
  return DidOnce("newspaper", {Tap(kiosk), Sees("RankJournalUI"), Rest(2),
                               [this] {
                                 const auto next = Scene::Find(paper + "Buttons/Next");
                                 // Without a visible button for the next page the paper counts as
                                 // read.
                                 return next && next->activeInScene() ? game_.Tap(next)
                                                                      : testing::AssertionSuccess();
                               },
                               Rest(2)});
}

// The collection and the handbook

bool Errands::Collect()
{
  using Holder = CollectorProxy;
  auto* const holder = Holder::Instance();
  holder->ProcessingData();
  for (const auto* suit : Holder::Suits(Holder::CollectionSuit)) {
    if (Florist::Level() < suit->level) continue;
    for (const int thing : suit->collections) {
      const auto* request = Holder::RequestOf(thing);
      const auto* row = ConfigManager::Find(&Module_item_defConfig::itemDefId, thing);
      // Skips things without a request, those already collected and those that the level hasn't
      // unlocked.
      if (!request || holder->IsCollected(thing) || Florist::Level() < row->unlockLv) continue;
      const int wanted = EntityBehaviourUtil::ItemDefId(request->entityId);
      // With 10 asked for and 7 counted, 3 are missing. `Spare` must be greater than that, so
      // handing in needs at least 4. Requests for pieces are never handed in here and have to be
      // complete already.
      const int missing = request->count - holder->CountFor(*request, thing);
      const bool canHandIn = !Holder::IsForPieces(*request) && player_.supplies().Spare(wanted) > missing;
      if ((missing > 0 && !canHandIn) || !HasRoom()) continue;
      const std::string button = details + "Open/HandIn";
      std::vector<Step> steps{Tap(screen + "BottomLeftAnchor/Collector"),
                              Sees("CollectorPanel"),
                              Rest(0.5),
                              Tap(top + "CollectorPanel/Frame/Tabs/" + std::to_string(suit->suitId)),
                              Rest(0.5),
                              Tap(top + "CollectorPanel/Frame/View/Grid/" + std::to_string(thing)),
                              Sees("CollectorItemDetailPanel"),
                              Rest(0.5)};
      if (missing > 0) {
        // Two taps on the button hand the things in. The wait is needed because the same button,
        // tapped once more below, leads to the success window only when the count is reached.
        steps.insert(steps.end(), {Tap(button), Tap(button), [=, this] {
                                     return Until(
                                         [=] { return holder->CountFor(*request, thing) >= request->count; },
                                         "it wasn't handed in");
                                   }});
      }
      steps.insert(steps.end(), {Tap(button), Sees("CollectorSuccessPanel"), Rest(1),
                                 Tap(top + "CollectorSuccessPanel/Frame/Take"), Rest(1)});
      // Ends after one thing, as the windows and counts have changed. `Run` calls again for the
      // next, and the `false` below ends that.
      return player_.Did("collection", player_.Do(steps));
    }
  }
  return false;
}

// Hands in a flower on the pages that are open first.
bool Errands::FillHandbook()
{
  return DidOnce(
      "handbook",
      {Tap(screen + "BottomLeftAnchor/Handbook"), Sees("HandbookPanel"), Rest(1), [this]() -> Result {
         // The choice is made inside a step because it depends on which cells the open window
         // shows.
         auto* const holder = CollectorProxy::Instance();
         for (const auto* suit : CollectorProxy::Suits(CollectorProxy::HandbookSeries)) {
           if (Florist::Level() < suit->level) continue;
           for (const int flower : suit->collections) {
             constexpr int many = 12;
             // At least 12 must be to spare, so the handbook doesn't take flowers that are needed
             // elsewhere.
             if (holder->IsHandBookCollected(flower) || player_.supplies().Spare(flower) < many) continue;
             if (const Result result = game_.Tap(top + "HandbookPanel/Tabs/" + std::to_string(suit->suitId));
                 !result)
               return result;
             game_.Rest(1);
             const auto cell =
                 Utility::FindGameObject(Scene::Find(top + "HandbookPanel"), std::to_string(flower));
             if (!cell || !cell->activeInScene()) continue;  // on another page
             // The progress before the taps; the last step waits until it has grown.
             const int before = holder->GetHandBookProgressCount(flower);
             return player_.Do({Tap(cell), Sees("HandbookItemDetailPanel"), Tap(page + "Open/HandIn"),
                                Rest(0.3), Tap(page + "Open/HandIn"), [=, this] {
                                  return Until(
                                      [=] { return holder->GetHandBookProgressCount(flower) > before; },
                                      "it wasn't handed in");
                                }});
           }
         }
         // No flower fits or none is in view, which is no failure.
         return testing::AssertionSuccess();
       }});
}

// Buys gems once, and coins when there are many gems.
bool Errands::BuyInStore()
{
  constexpr int many = 120;
  // With 119 gems the store isn't opened. From 120 on, the first item among the coins is bought,
  // once a run.
  if (Sight::Gems() < many) return false;
  return DidOnce(
      "purchase in the store",
      {Tap(screen + "TopLeftAnchor/Coins/More"), [this] { return game_.Pay(store + "Coins/Grid/item1/Buy"); },
       Sees("RechargeResultPanel"), Tap(top + "RechargeResultPanel/Frame/Ok"), Rest(1)});
}
