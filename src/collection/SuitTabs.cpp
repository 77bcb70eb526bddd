/*
 * Builds a tab for each suit of a type by cloning a template, and keeps a list that pairs the suit
 * with the inner object of its tab. Open fills this list and then sends its first choice through
 * the same method as a click, so the callback can run before Open returns. The other methods work
 * on the list, which Clear empties together with the clones.
 */
#include "collection/SuitTabs.h"

#include <algorithm>

#include "config/TextOf.h"
#include "engine/messages/Tell.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "platform/widgets/EventListener.h"
#include "ui/parts/CellUtility.h"

REFLECT(SuitTabs, Component, tabGrid, tabItemTemp)

void SuitTabs::Open(CollectorProxy::SuitType type, int first, const Delegate<void(const Suit&)>& onChosen)
{
  Clear();
  onChosen_ = onChosen;
  for (const Suit* suit : CollectorProxy::Suits(type)) Add(*suit);
  ShowTips();
  tabGrid->Reposition();
  // When no suit is within the player's level, nothing is chosen and the callback doesn't run.
  if (const Suit* suit = FirstChoice(first)) OnTabItemClick(suit->suitId);
}

void SuitTabs::Add(const Suit& suit)
{
  const auto tab = tabItemTemp->Clone(tabGrid->object());
  tab->SetActive(true);
  tab->name = std::to_string(suit.suitId);
  EventListener::Get(*tab)->onClick = {this, [this, id = suit.suitId](Object*) { OnTabItemClick(id); }};
  const auto parts = tab->Find("Special");
  Show(parts->Find("Choose"), false);
  CellUtility::SetPicture(parts, "Icon", suit.tagResource);
  CellUtility::SetText(parts, "Txt", TextOf(suit.name));
  // Only the address of the suit is kept, so the suits must outlive the tabs.
  tabs_.push_back({&suit, parts});
}

// Chooses only suits that the player's level has opened, as others would leave the window empty.
const SuitTabs::Suit* SuitTabs::FirstChoice(int wanted) const
{
  const int level = UserDataManager::Instance()->UserLevel();
  const Suit* choice = nullptr;
  int best = -1;
  for (const Tab& tab : tabs_) {
    const bool isReady = CollectorProxy::Instance()->IsContainSuit(tab.suit->suitId);
    // With 7 wanted, suits 3, 5 and 7 open and only 5 ready to claim, the worths are 0, 1 and 2,
    // and 7 wins. If 7 is still locked, 5 wins. On a tie the earlier tab stays.
    const int worth = tab.suit->suitId == wanted ? 2 : isReady ? 1 : 0;
    if (level < tab.suit->level || worth <= best) continue;
    best = worth;
    choice = tab.suit;
  }
  return choice;
}

void SuitTabs::OnTabItemClick(int suitId)
{
  const auto chosen = std::ranges::find_if(tabs_, [&](const Tab& tab) { return tab.suit->suitId == suitId; });
  if (chosen == tabs_.end()) return;
  const Suit& suit = *chosen->suit;
  // A locked tab only tells the level it needs; the mark stays on the suit chosen before.
  if (UserDataManager::Instance()->UserLevel() < suit.level)
    return Tell::Message("extensions_unlockLevel", {suit.level});
  for (const Tab& tab : tabs_) Show(tab.parts->Find("Choose"), tab.suit == &suit);
  onChosen_(suit);
}

void SuitTabs::ShowTips()
{
  for (const Tab& tab : tabs_)
    Show(tab.parts->Find("TipImg"), CollectorProxy::Instance()->IsContainSuit(tab.suit->suitId));
}

void SuitTabs::Clear()
{
  // The list holds the "Special" child, so its parent is the clone that Add made.
  for (const Tab& tab : tabs_) tab.parts->parent()->Destroy();
  tabs_.clear();
}
